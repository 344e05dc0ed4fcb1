import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** Runs an action each time the application comes back to the front, but not when it starts; `leave` when it goes. */
export function useFront(action: () => void, leave?: () => void) {
  const run = useEffectEvent(action);
  const runLeave = useEffectEvent(() => leave?.());
  useEffect(() => {
    let last = AppState.currentState;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && last !== 'active') run();
      if (state !== 'active') runLeave();
      last = state;
    });
    return () => subscription.remove();
  }, []);
}
