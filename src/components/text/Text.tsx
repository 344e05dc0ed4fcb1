import { Text as NativeText, type TextProps as NativeTextProps } from 'react-native';
import { type Tone, type TypeKind, tones, type } from '../theme';

export interface TextProps extends NativeTextProps {
  kind?: TypeKind;
  tone?: Tone;
  center?: boolean;
}

export function Text({ kind = 'text', tone = 'plain', center, style, ...rest }: TextProps) {
  return (
    <NativeText
      {...rest}
      style={[type[kind], { color: tones[tone].text }, center && { textAlign: 'center' }, style]}
    />
  );
}
