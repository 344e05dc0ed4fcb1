import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { colors } from '@/components';

const width = 160;

/** A bar that moves as long as something is under way. */
export function Progress() {
  const [position] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const run = Animated.loop(
      Animated.timing(position, { toValue: 1, duration: 1200, useNativeDriver: true }),
    );
    run.start();
    return () => run.stop();
  }, [position]);
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [-width / 2, width] });
  return (
    <View accessibilityRole="progressbar" accessibilityLabel="Loading" style={styles.track}>
      <Animated.View style={[styles.bar, { transform: [{ translateX }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { width, height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: colors.blueTint },
  bar: { width: width / 2, height: 4, borderRadius: 2, backgroundColor: colors.blue },
});
