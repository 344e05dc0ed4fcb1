import { StyleSheet, View } from 'react-native';
import { ProgressBar } from '../page/ProgressBar';
import { Text } from '../text/Text';
import { space } from '../theme';
import { percentText, shareOf } from './shares';

export interface ShareBarProps {
  /** The number and what it counts, such as "230 Male Students". */
  text: string;
  value: unknown;
  /** The whole of which the value is a part. */
  of: unknown;
  color: string;
}

/** One line of a bar chart: what it counts, its share, and the bar below. */
export function ShareBar({ text, value, of, color }: ShareBarProps) {
  const share = shareOf(value, of);
  return (
    <View style={styles.all}>
      <View style={styles.words}>
        <Text style={styles.text}>{text}</Text>
        <Text tone="quiet" style={styles.share}>
          {percentText(share)}
        </Text>
      </View>
      <ProgressBar value={share} color={color} label={text} />
    </View>
  );
}

const styles = StyleSheet.create({
  all: { gap: space.tiny },
  words: { flexDirection: 'row', alignItems: 'baseline', gap: space.medium },
  text: { flex: 1, fontVariant: ['tabular-nums'] },
  share: { fontVariant: ['tabular-nums'] },
});
