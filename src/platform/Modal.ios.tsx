import { useEffect, useState } from 'react';
import { type ModalProps, Modal as NativeModal } from 'react-native';

const refused = new Set<() => void>();
const patience = 500;

/**
 * An iPhone ignores a modal that opens while another one, or a picker of its own, is still there or on its way
 * out. It is asked again until the modal stands.
 */
export function Modal({ visible, onShow, onDismiss, ...modal }: ModalProps) {
  const [attempt, setAttempt] = useState(0);
  const [stands, setStands] = useState(false);
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setStands(false);
    // The one before may still be on its way out.
    if (visible) setAttempt(attempt + 1);
  }

  useEffect(() => {
    if (!visible || stands) return;
    const again = () => setAttempt((count) => count + 1);
    refused.add(again);
    const timer = setInterval(again, patience);
    return () => {
      refused.delete(again);
      clearInterval(timer);
    };
  }, [visible, stands]);

  return (
    <NativeModal
      {...modal}
      key={attempt}
      visible={visible}
      onShow={(event) => {
        setStands(true);
        onShow?.(event);
      }}
      onDismiss={() => {
        onDismiss?.();
        for (const again of refused) again();
      }}
    />
  );
}
