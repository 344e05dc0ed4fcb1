/*
 * Reads the device's position through expo-location, which is loaded when a method is called. Both
 * methods request the foreground permission themselves, so current() doesn't depend on an earlier
 * permission().
 */
import type { PositionService } from './position';

export const position: PositionService = {
  async permission() {
    const service = await import('expo-location');
    const { granted, canAskAgain } = await service.requestForegroundPermissionsAsync();
    // A refusal is 'blocked' only when the system won't ask again.
    return granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';
  },

  async current() {
    const service = await import('expo-location');
    const { granted } = await service.requestForegroundPermissionsAsync();
    if (!granted) throw new Error('The position may not be used');
    const { coords } = await service.getCurrentPositionAsync({ accuracy: service.Accuracy.High });
    return { latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy };
  },
};
