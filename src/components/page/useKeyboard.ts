import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { device } from '@/platform/device';
import { useInsets } from './useInsets';

const hidden = { keyboardVisible: false, keyboardHeight: 0 };

/** Whether the keyboard is open, and how much of the window it covers. */
export function useKeyboard() {
  const { bottom } = useInsets();
  const [keyboard, setKeyboard] = useState(hidden);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', (event) =>
      setKeyboard({ keyboardVisible: true, keyboardHeight: event.endCoordinates.height }),
    );
    const gone = Keyboard.addListener('keyboardDidHide', () => setKeyboard(hidden));
    return () => {
      shown.remove();
      gone.remove();
    };
  }, []);
  // Android leaves out the part that lies on its own bar.
  if (!device.isAndroid || !keyboard.keyboardVisible) return keyboard;
  return { ...keyboard, keyboardHeight: keyboard.keyboardHeight + bottom };
}

export const useKeyboardStatus = () => useKeyboard().keyboardVisible;
