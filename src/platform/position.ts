export interface Position {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy: number | null;
}

export interface PositionService {
  /** Asks for the permission when needed; fails when refused or when the device finds no position. */
  current(): Promise<Position>;
}

export const position: PositionService = {
  current: () =>
    new Promise((resolve, reject) => {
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
