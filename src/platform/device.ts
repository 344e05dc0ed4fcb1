export interface Device {
  isAndroid: boolean;
  isIos: boolean;
  exitApp(): void;
  /** Milliseconds that only ever grow, whatever the user does to the clock. */
  monotonicNow(): number;
}

export const device: Device = {
  isAndroid: false,
  isIos: false,
  exitApp() {
    if (typeof document !== 'undefined') window.close();
  },
  monotonicNow: () => performance.now(),
};
