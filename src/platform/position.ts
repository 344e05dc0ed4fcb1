export interface Position {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy: number | null;
}

export type PositionPermission = 'granted' | 'denied' | 'blocked';

export interface PositionService {
  /** Asks for the permission where it isn't settled yet; `blocked` can only be changed in the device's settings. */
  permission(): Promise<PositionPermission>;
  /** Asks for the permission when needed; fails when refused or when the device finds no position. */
  current(): Promise<Position>;
}

/** For tests: where the device is, and whether it may say so. */
const standIn = { here: undefined as Position | undefined, permission: 'granted' as PositionPermission };

export const position: PositionService & { standIn: typeof standIn } = {
  standIn,

  // A browser asks by itself when the position is wanted.
  permission: async () => standIn.permission,

  current: () =>
    new Promise((resolve, reject) => {
      if (standIn.here) return resolve(standIn.here);
      if (typeof navigator === 'undefined' || !navigator.geolocation) {
        reject(new Error('This device has no position service'));
        return;
      }
      navigator.geolocation.getCurrentPosition(
        ({ coords }) =>
          resolve({ latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy }),
        (problem) => reject(new Error(problem.message)),
        { enableHighAccuracy: true, timeout: 30_000 },
      );
    }),
};
