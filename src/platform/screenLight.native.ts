/**
 * Keeps the screen on through expo-keep-awake, with a name of its own for each call, so that one
 * caller's release doesn't end another's hold.
 */
let held = 0;

export function keepScreenOn() {
  held += 1;
  const name = `held ${held}`;
  const asked = import('expo-keep-awake').then(async (light) => {
    await light.activateKeepAwakeAsync(name);
    return light;
  });
  asked.catch(() => {});
  // Chained to the activation, so even an early release comes after it.
  return () => void asked.then((light) => light.deactivateKeepAwake(name)).catch(() => {});
}
