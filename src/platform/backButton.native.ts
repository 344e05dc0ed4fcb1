import { BackHandler } from 'react-native';

export function onBack(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/** The navigation container hears the phone's back button by itself. */
export function listenForBack(_otherwise: () => boolean) {}
