import type { ReactNode } from 'react';
import { type ColorValue, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { pressedState } from '../buttons/pressedState';
import { Text } from '../text/Text';
import { touchSize } from '../theme';

export interface ChipsProps {
  title?: string;
  defaultValue?: string;
  isSelected?: boolean;
  onPress?: () => void;
  disabled?: boolean;
  icon?: ReactNode;
  border?: ViewStyle;
  backgroundColor?: ColorValue;
  color?: ColorValue;
}

export function Chips({
  title,
  defaultValue,
  isSelected,
  onPress,
  disabled,
  icon,
  border,
  backgroundColor = '#fff',
  color = '#000',
}: ChipsProps) {
  const caption = title || defaultValue;
  return (
    <Pressable
      role="button"
      aria-label={caption}
      {...pressedState(!!isSelected)}
      aria-disabled={!!disabled}
      disabled={!!disabled}
      onPress={() => onPress?.()}
      style={styles.touch}
    >
      <View style={[styles.chip, border, { backgroundColor: isSelected ? '#2979FF' : backgroundColor }]}>
        <Text style={[styles.caption, { color: isSelected ? '#FFF' : color }]}>{caption}</Text>
        {icon}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // The pill is lower than a finger needs; the room around it belongs to it.
  touch: { minHeight: touchSize, justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 15,
    paddingVertical: 5,
    marginHorizontal: 2,
    borderRadius: 20,
  },
  caption: { fontSize: 14, lineHeight: 20, flexShrink: 1 },
});
