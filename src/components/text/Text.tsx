import { Text as NativeText, type TextProps as NativeTextProps, StyleSheet } from 'react-native';
import { type Tone, type TypeKind, toneOf, type } from '../theme';

export interface TextProps extends NativeTextProps {
  kind?: TypeKind;
  tone?: Tone;
  center?: boolean;
}

/** A word that is longer than its line breaks, as it does on phones, instead of pushing out what stands beside it. */
function breaks(style: NativeTextProps['style']) {
  const { flex, flexShrink } = StyleSheet.flatten(style) ?? {};
  return (flex !== undefined || flexShrink !== undefined) && { minWidth: 0 };
}

export function Text({ kind = 'text', tone = 'plain', center, style, ...rest }: TextProps) {
  return (
    <NativeText
      {...rest}
      style={[
        type[kind],
        { color: toneOf(tone).text },
        center && { textAlign: 'center' },
        breaks(style),
        style,
      ]}
    />
  );
}
