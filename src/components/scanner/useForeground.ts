import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

function watch(listener: () => void) {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

const inForeground = () => AppState.currentState !== 'background' && AppState.currentState !== 'inactive';

export const useForeground = () => useSyncExternalStore(watch, inForeground);
