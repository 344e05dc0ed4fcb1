import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the screen around is the one in view; always true outside the screens. */
export function useInView(): boolean {
  const navigation = useContext(NavigationContext);
  const watch = useCallback(
    (changed: () => void) => {
      const stop = [navigation?.addListener('focus', changed), navigation?.addListener('blur', changed)];
      return () => {
        for (const end of stop) end?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(watch, () => navigation?.isFocused() ?? true);
}
