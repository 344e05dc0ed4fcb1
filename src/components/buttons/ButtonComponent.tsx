import type { ReactNode } from 'react';
import { type ColorValue, type DimensionValue, Pressable, StyleSheet, View } from 'react-native';
import { Spinner } from '../page/Spinner';
import { Text } from '../text/Text';
import { colors, corners, space, touchSize } from '../theme';

export interface ButtonComponentProps {
  label?: string;
  onPress?: () => void;
  disabled?: boolean;
  loading?: boolean;
  labelColor?: ColorValue;
  fontSize?: number;
  lineHeight?: number;
  btnColor?: ColorValue;
  borderColor?: ColorValue;
  borderRadius?: number;
  padding?: number;
  paddingHorizontal?: number;
  paddingLeft?: number;
  width?: DimensionValue;
  /** Drawn at the right end of the button, the caption at its left. */
  icon?: ReactNode;
  /** Drawn just before the caption. */
  mark?: ReactNode;
  /** Drawn just after the caption. */
  endMark?: ReactNode;
}

/** The button that is set through single values. New screens use `Button`. */
export function ButtonComponent(props: ButtonComponentProps) {
  const { label, onPress, disabled, loading, labelColor, icon, mark, endMark } = props;
  const side = props.paddingHorizontal || props.padding;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={!!loading}
      aria-disabled={!!disabled || !!loading}
      disabled={!!disabled || !!loading}
      onPress={() => onPress?.()}
      style={({ pressed }) => [
        styles.button,
        {
          backgroundColor: props.btnColor,
          borderColor: props.borderColor || 'transparent',
          borderRadius: props.borderRadius || corners.control,
          padding: props.padding || undefined,
          paddingHorizontal: side || undefined,
          paddingLeft: props.paddingLeft || side || undefined,
          width: props.width || undefined,
          justifyContent: icon && !loading ? 'space-between' : 'center',
        },
        pressed && { opacity: 0.8 },
        disabled && !loading && { opacity: 0.5 },
      ]}
    >
      {loading ? (
        <Spinner color={labelColor || colors.white} />
      ) : (
        <>
          <View style={styles.caption}>
            {mark}
            <Text
              kind="strong"
              center
              style={[
                styles.label,
                !!labelColor && { color: labelColor },
                !!props.fontSize && { fontSize: props.fontSize, lineHeight: props.fontSize * 1.4 },
                !!props.lineHeight && { lineHeight: props.lineHeight },
              ]}
            >
              {label}
            </Text>
            {endMark}
          </View>
          {icon}
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', borderWidth: 1 },
  caption: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    flexShrink: 1,
    // Seen only where the words take two lines.
    paddingVertical: space.small,
  },
  label: { flexShrink: 1 },
});
