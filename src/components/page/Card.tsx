import type { ReactNode } from 'react';
import {
  type ColorValue,
  type DimensionValue,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, corners, space, touchSize } from '../theme';

export interface CardProps {
  children?: ReactNode;
  /** Makes the whole card one button, which screen readers call by all its words. */
  onPress?: () => void;
  /** Such as starting to choose several. */
  onLongPress?: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function Card({ children, onPress, onLongPress, disabled, style }: CardProps) {
  if (!onPress) return <View style={[styles.card, style]}>{children}</View>;
  return (
    <Pressable
      role="button"
      aria-disabled={!!disabled}
      disabled={!!disabled}
      onPress={() => onPress()}
      onLongPress={onLongPress}
      style={({ pressed }) => [styles.card, styles.pressable, pressed && { opacity: 0.8 }, style]}
    >
      {children}
    </Pressable>
  );
}

export interface CardViewProps {
  children?: ReactNode;
  onPress?: () => void;
  label?: string;
  disabled?: boolean;
  height?: DimensionValue;
  width?: DimensionValue;
  padding?: number;
  paddingHorizontal?: number;
  borderColor?: ColorValue;
  backgroundColor?: ColorValue;
  borderRadius?: number;
  marginRight?: number;
  marginLeft?: number;
  marginTop?: number;
}

/** The card that is set through single values. New screens use `Card`. */
export function CardView(props: CardViewProps) {
  const { children, onPress, label, disabled, paddingHorizontal, ...box } = props;
  const { marginLeft = 0, marginTop = 0, padding } = props;
  const style: ViewStyle = {
    ...box,
    marginLeft,
    marginTop,
    paddingHorizontal: paddingHorizontal || padding,
    borderWidth: 1,
  };
  if (!onPress) return <View style={style}>{children}</View>;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={!!disabled}
      disabled={!!disabled}
      onPress={() => onPress()}
      style={[{ minHeight: touchSize }, style]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    backgroundColor: colors.card,
    borderColor: colors.line,
    borderWidth: 1,
    borderRadius: corners.card,
    padding: space.page,
    gap: space.small,
  },
  pressable: { minHeight: touchSize },
});
