import { StyleSheet, View } from 'react-native';
import { space, Text } from '@/components';

interface Props {
  text: string;
  /** "Static": earned once. "Dynamic": each time. */
  type: string;
  points?: string | number;
}

/** What earns credits. */
export const CreditRule = ({ text, type, points }: Props) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <Text kind="note" tone="quiet">
        {type}
      </Text>
      <Text>{text}</Text>
    </View>
    {points !== undefined && <Text kind="strong">{points}</Text>}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, minWidth: 0 },
});
