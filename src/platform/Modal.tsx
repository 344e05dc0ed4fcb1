import { type ModalProps, Modal as NativeModal } from 'react-native';

/** Goes at once: while it fades out, a browser would still hold the focus in it. */
export const Modal = (modal: ModalProps) => (
  <NativeModal {...modal} animationType={modal.visible ? modal.animationType : 'none'} />
);
