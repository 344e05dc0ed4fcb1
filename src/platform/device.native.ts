import { BackHandler, Platform } from 'react-native';
import type { Device } from './device';

export const device: Device = {
  isAndroid: Platform.OS === 'android',
  isIos: Platform.OS === 'ios',
  hasMouse: false,
  /** An iPhone lets no application end itself. */
  exitApp: () => BackHandler.exitApp(),
  monotonicNow: () => performance.now(),
};
