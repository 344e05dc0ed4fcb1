import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { colors, corners, space, Text, touchSize } from '@/components';

const length = 6;

interface Props {
  value: string;
  onChange: (code: string) => void;
  /** The last code was wrong. */
  failed: boolean;
  onSubmit: () => void;
}

/** A box for each character of a code. One field lies over them, so that a copied code can be pasted whole. */
export function CodeBoxes({ value, onChange, failed, onSubmit }: Props) {
  const [focused, setFocused] = useState(false);
  const next = Math.min(value.length, length - 1);
  /** What is typed behind a wrong code begins the next one. */
  const change = (typed: string) => {
    const text = typed.replace(/\s/g, '');
    onChange((failed && text.slice(length)) || text.slice(0, length));
  };
  return (
    <View style={styles.row}>
      {Array.from({ length }, (_, at) => (
        <View
          key={at}
          aria-hidden
          style={[styles.box, failed && styles.failed, focused && at === next && styles.next]}
        >
          <Text kind="title">{value[at] ?? ''}</Text>
        </View>
      ))}
      <TextInput
        aria-label="OTP"
        value={value}
        onChangeText={change}
        onSubmitEditing={onSubmit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoFocus
        keyboardType="number-pad"
        autoComplete="one-time-code"
        caretHidden
        style={styles.input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.small },
  box: {
    flex: 1,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: corners.control,
    backgroundColor: colors.ground,
  },
  failed: { borderColor: colors.red },
  next: { borderColor: colors.blue, backgroundColor: colors.card },
  input: {
    position: 'absolute',
    inset: 0,
    // iPhones zoom into fields with smaller letters.
    fontSize: 16,
    color: 'transparent',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
