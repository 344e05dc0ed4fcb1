export interface Device {
  isAndroid: boolean;
  isIos: boolean;
  /** Or a touch pad, in a browser. */
  hasMouse: boolean;
  exitApp(): void;
  /** Milliseconds that only ever grow, whatever the user does to the clock. */
  monotonicNow(): number;
}

export const device: Device = {
  isAndroid: false,
  isIos: false,
  hasMouse: typeof matchMedia !== 'undefined' && matchMedia('(any-pointer: fine)').matches,
  exitApp() {
    if (typeof document !== 'undefined') window.close();
  },
  monotonicNow: () => performance.now(),
};
