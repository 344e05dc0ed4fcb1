/*
 * Draws a calendar picture with a day beside it; the day comes as finished text and is not parsed
 * or formatted here.
 */
import { Image, StyleSheet, View } from 'react-native';
import { space, Text } from '@/components';
import calendar from '@/images/cal.png';

/** A day, marked with a small calendar. */
export const DateLine = ({ day }: { day: string }) => (
  <View style={styles.line}>
    <Image source={calendar} style={styles.picture} />
    <Text tone="quiet" style={styles.day}>
      {day}
    </Text>
  </View>
);

/**
 * The text takes the remaining width, so a long one wraps beside the picture.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  picture: { width: 28, height: 28 },
  day: { flex: 1 },
});
