import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { sharedValue } from '@/basics';

const changes = sharedValue(0);

/** Says that something else lies beneath the finger from now on. */
export const viewChanged = () => changes.set(changes.now() + 1);

/** Nobody reads and presses something new sooner. */
const shortest = 300;

/**
 * Takes the second tap of a double tap, which was meant for what lay there before. Mounted once at the root;
 * dialogs carry their own.
 */
export function TapShield() {
  const change = useSyncExternalStore(changes.watch, changes.now);
  const [past, setPast] = useState(change);
  useEffect(() => {
    const timer = setTimeout(() => setPast(change), shortest);
    return () => clearTimeout(timer);
  }, [change]);
  return change === past ? null : <View aria-hidden style={[StyleSheet.absoluteFill, { zIndex: 1001 }]} />;
}
