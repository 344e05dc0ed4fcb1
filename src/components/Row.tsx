import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { space } from './theme';

export interface RowProps {
  label: string;
  /** A text, or a piece such as `Amount` or `Status`. Nothing shows as "-". */
  value?: ReactNode;
}

export function Row({ label, value }: RowProps) {
  const plain = value === undefined || value === null || value === '' ? '-' : value;
  return (
    <View style={styles.row}>
      <Text tone="quiet" style={label.length < 16 ? styles.shortLabel : styles.label}>
        {label}
      </Text>
      {typeof plain === 'string' || typeof plain === 'number' ? (
        <Text kind="strong" style={styles.value}>
          {plain}
        </Text>
      ) : (
        plain
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'baseline', gap: space.page },
  // A few words keep their line, so that the value gets all the rest.
  shortLabel: { flexShrink: 0 },
  label: { flexShrink: 1, minWidth: '30%' },
  // A long address breaks instead of leaving the card.
  value: { flexShrink: 1, minWidth: 0, textAlign: 'right' },
});
