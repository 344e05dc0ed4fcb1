import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { space } from '../theme';
import { useNarrow } from './useNarrow';

export interface RowProps {
  label: string;
  /** A text, or a piece such as `Amount` or `Status`. Nothing shows as "-". */
  value?: ReactNode;
}

/** A value at the end of its label's line, or below it where both don't fit. */
export function Row({ label, value }: RowProps) {
  const narrow = useNarrow();
  const plain = value === undefined || value === null || value === '' ? '-' : value;
  const isText = typeof plain === 'string' || typeof plain === 'number';
  const isAmount = isText && /^(- )?₹/.test(String(plain));
  const isLabelShort = isText && label.length < 16;
  /** An e-mail address, or a number of many digits: better below its label than broken. */
  const isWord = isText && !isAmount && /^\S{16,}$/.test(String(plain));
  const isWhole = isAmount || (!isLabelShort && String(plain).length < 16);
  return (
    <View style={narrow ? styles.stack : [styles.row, isWord && styles.wraps]}>
      <Text tone="quiet" style={isLabelShort ? styles.shortLabel : styles.label}>
        {label}
      </Text>
      {isText ? (
        <Text
          kind="strong"
          style={narrow ? styles.value : [isWhole ? styles.piece : styles.value, styles.end]}
        >
          {plain}
        </Text>
      ) : (
        <View style={!narrow && styles.piece}>{plain}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'baseline', gap: space.page },
  wraps: { flexWrap: 'wrap', rowGap: 0 },
  stack: { alignItems: 'flex-start' },
  // A few words keep their line, so that the value gets all the rest.
  shortLabel: { flexShrink: 0 },
  label: { flexShrink: 1, minWidth: '30%' },
  // A long address breaks instead of leaving the card.
  value: { flexShrink: 1, minWidth: 0, maxWidth: '100%' },
  end: { textAlign: 'right' },
  // An amount, or a few words beside a long label, never breaks; the label does.
  piece: { flexShrink: 0, maxWidth: '70%' },
});
