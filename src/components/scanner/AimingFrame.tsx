import { StyleSheet, View } from 'react-native';
import { colors } from '../theme';
import { square } from './kinds';

const corners = [
  { top: 0, left: 0, borderTopWidth: 5, borderLeftWidth: 5 },
  { top: 0, right: 0, borderTopWidth: 5, borderRightWidth: 5 },
  { bottom: 0, left: 0, borderBottomWidth: 5, borderLeftWidth: 5 },
  { bottom: 0, right: 0, borderBottomWidth: 5, borderRightWidth: 5 },
];

/** Shows where to hold the code. Touches go through it. */
export const AimingFrame = ({
  cornersOnly,
  frame = square,
}: {
  cornersOnly: boolean;
  frame?: typeof square;
}) => (
  <View style={styles.room}>
    <View style={[styles.frame, frame, !cornersOnly && styles.square]}>
      {cornersOnly && corners.map((corner, at) => <View key={at} style={[styles.corner, corner]} />)}
    </View>
  </View>
);

const styles = StyleSheet.create({
  room: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  frame: { opacity: 0.7 },
  square: { borderWidth: 2, borderRadius: 10, borderColor: colors.white },
  corner: { position: 'absolute', width: 50, height: 50, borderColor: colors.white },
});
