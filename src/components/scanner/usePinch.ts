import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

function distance({ nativeEvent }: GestureResponderEvent) {
  const [one, other] = nativeEvent.touches;
  return one && other ? Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) : 0;
}

/**
 * Handlers for a view on which two fingers change a value. `change` is given the value with which they began
 * and the factor by which they have moved apart.
 */
export function usePinch(value: number, change: (began: number, factor: number) => void) {
  const start = useRef<{ value: number; distance: number }>(undefined);
  const end = () => {
    start.current = undefined;
  };
  return {
    onMoveShouldSetResponderCapture: (event: GestureResponderEvent) => distance(event) > 0,
    onResponderMove(event: GestureResponderEvent) {
      const now = distance(event);
      if (!now) return end();
      start.current ??= { value, distance: now };
      change(start.current.value, now / start.current.distance);
    },
    onResponderRelease: end,
    onResponderTerminate: end,
  };
}
