import { useRef, useState } from 'react';
import { Animated, PanResponder, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ImageContainer } from './ImageContainer';

interface Props {
  source: string;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

const most = 5;
const closer = 2.5;
const doubleTap = 300;

interface Place {
  scale: number;
  x: number;
  y: number;
}
const whole: Place = { scale: 1, x: 0, y: 0 };

/** No further than the picture's edge. */
function within({ scale, x, y }: Place, { width, height }: { width: number; height: number }): Place {
  const size = Math.min(most, Math.max(1, scale));
  const limit = (value: number, side: number) => {
    const room = (side * (size - 1)) / 2;
    return Math.min(room, Math.max(-room, value));
  };
  return { scale: size, x: limit(x, width), y: limit(y, height) };
}

/** A picture that two fingers or a double tap bring closer, and one finger moves. */
export function ZoomPicture({ source, label, style }: Props) {
  const [drawn] = useState(() => ({
    scale: new Animated.Value(1),
    x: new Animated.Value(0),
    y: new Animated.Value(0),
  }));
  const box = useRef({ width: 0, height: 0 });
  const now = useRef(whole);
  const start = useRef<{ place: Place; apart: number }>({ place: whole, apart: 0 });
  const lastTap = useRef(0);

  const move = (to: Place) => {
    now.current = within(to, box.current);
    for (const name of ['scale', 'x', 'y'] as const) drawn[name].setValue(now.current[name]);
  };

  const fingers = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant: () => {
      start.current = { place: now.current, apart: 0 };
    },
    onPanResponderMove: ({ nativeEvent }, { dx, dy }) => {
      const [one, other] = nativeEvent.touches ?? [];
      const apart = one && other ? Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) : 0;
      // A finger that comes or goes begins a new movement from here.
      if (apart > 0 !== start.current.apart > 0) {
        start.current = { place: { ...now.current, x: now.current.x - dx, y: now.current.y - dy }, apart };
      }
      const { place } = start.current;
      const factor = apart ? apart / start.current.apart : 1;
      move({ scale: place.scale * factor, x: place.x + dx, y: place.y + dy });
    },
    onPanResponderRelease: (_, { dx, dy }) => {
      if (Math.hypot(dx, dy) > 8) return;
      const time = Date.now();
      if (time - lastTap.current < doubleTap)
        move(now.current.scale > 1 ? whole : { ...whole, scale: closer });
      lastTap.current = time;
    },
  });

  return (
    <View
      {...fingers.panHandlers}
      style={[styles.frame, style]}
      onLayout={({ nativeEvent }) => {
        box.current = nativeEvent.layout;
      }}
    >
      <Animated.View
        style={[
          styles.fill,
          { transform: [{ translateX: drawn.x }, { translateY: drawn.y }, { scale: drawn.scale }] },
        ]}
      >
        <ImageContainer source={source} label={label} resizeMode="contain" style={styles.fill} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  fill: { flex: 1, width: '100%', pointerEvents: 'none' },
});
