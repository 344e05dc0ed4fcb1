import { View } from 'react-native';
import { colors, type Tone, type TypeKind, type } from '../theme';
import { Text } from './Text';

interface Props {
  /** Nothing while it isn't known. */
  value?: string | number;
  failed?: boolean;
  kind?: TypeKind;
  tone?: Tone;
  /** On a coloured ground. */
  light?: boolean;
}

/** What the portal tells: a grey bar keeps its place until it comes, a dash says that it couldn't be had. */
export function Figure({ value, failed, kind = 'amount', tone, light }: Props) {
  if (value !== undefined || failed) {
    return (
      <Text kind={kind} tone={tone} style={light && { color: colors.white }}>
        {value ?? '–'}
      </Text>
    );
  }
  const { lineHeight } = type[kind];
  return (
    <View role="progressbar" aria-label="Loading" style={{ height: lineHeight, justifyContent: 'center' }}>
      <View
        style={{
          width: lineHeight * 1.5,
          height: lineHeight / 2,
          borderRadius: 6,
          backgroundColor: colors.line,
        }}
      />
    </View>
  );
}
