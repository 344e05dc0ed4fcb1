import { AppState } from 'react-native';
import { device } from '@/platform/device';

/**
 * An iPhone starts the application for a push message too, also while it lies locked and gives no tokens out. Until the
 * user opens it, it reads, draws and asks nothing.
 */
export const opened = () =>
  new Promise<void>((resolve) => {
    if (!device.isIos || AppState.currentState !== 'background') return resolve();
    const subscription = AppState.addEventListener('change', () => {
      subscription.remove();
      resolve();
    });
  });
