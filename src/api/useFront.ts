import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** Runs an action each time the application comes back to the front, but not when it starts. */
export function useFront(action: () => void) {
  const run = useEffectEvent(action);
  useEffect(() => {
    let last = AppState.currentState;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && last !== 'active') run();
      last = state;
    });
    return () => subscription.remove();
  }, []);
}
