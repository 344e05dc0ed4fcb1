import { Pressable, StyleSheet, View } from 'react-native';
import { CheckMark, colors, corners, RadioMark, space, Text, touchSize } from '@/components';

interface Props {
  title: string;
  lines: string[];
  chosen: boolean;
  disabled?: boolean;
  /** One of them can be chosen, not several. */
  radio?: boolean;
  onPress: () => void;
}

/** One of a list to choose from: a store, or a numbered thing to be issued, received or taken back. */
export const ItemRow = ({ title, lines, chosen, disabled = false, radio, onPress }: Props) => (
  <Pressable
    role={radio ? 'radio' : 'checkbox'}
    aria-label={[title, ...lines].filter(Boolean).join(', ')}
    aria-checked={chosen}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [styles.row, chosen && styles.chosen, (pressed || disabled) && { opacity: 0.5 }]}
  >
    {radio ? <RadioMark on={chosen} /> : <CheckMark on={chosen} />}
    <View style={{ flex: 1 }}>
      <Text kind="strong">{title}</Text>
      {lines.filter(Boolean).map((line) => (
        <Text key={line} tone="quiet">
          {line}
        </Text>
      ))}
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.medium,
    borderWidth: 1,
    borderRadius: corners.control,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  chosen: { borderColor: colors.blue },
});
