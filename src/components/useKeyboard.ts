/*
 * Follows the on-screen keyboard and gives its height, 0 while hidden; each use of the hook adds
 * its own listeners and removes them on unmount.
 */
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/**
 * Hiding twice sets this same object, so the state doesn't change.
 */
const hidden = { keyboardVisible: false, keyboardHeight: 0 };

export function useKeyboard() {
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
  return keyboard;
}

export const useKeyboardStatus = () => useKeyboard().keyboardVisible;
