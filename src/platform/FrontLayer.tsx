import type { ReactNode } from 'react';
import { Modal } from 'react-native';

/** Stands above the dialogs that are open; those stay as they are. The back button does nothing here. */
export const FrontLayer = ({ children }: { children: ReactNode }) => (
  <Modal statusBarTranslucent navigationBarTranslucent onRequestClose={() => {}}>
    {children}
  </Modal>
);
