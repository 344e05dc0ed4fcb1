import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';

/** Runs an action each time the screen comes back into view, but not when it first opens. */
export function useReturn(action: () => void) {
  const navigation = useContext(NavigationContext);
  const latest = useRef(action);
  useEffect(() => {
    latest.current = action;
  });
  useEffect(() => {
    let away = false;
    const offBlur = navigation?.addListener('blur', () => {
      away = true;
    });
    const offFocus = navigation?.addListener('focus', () => {
      if (away) latest.current();
      away = false;
    });
    return () => {
      offBlur?.();
      offFocus?.();
    };
  }, [navigation]);
}
