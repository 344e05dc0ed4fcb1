/** Keeps the device from falling asleep until the function that it gives is called. */
export function keepScreenOn(): () => void {
  // Some browsers don't have it, and all refuse it in the background.
  const lock = globalThis.navigator?.wakeLock?.request('screen').catch(() => undefined);
  return () => void lock?.then((given) => given?.release());
}
