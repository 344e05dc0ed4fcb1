import { View } from 'react-native';
import { colors } from '../theme';
import { Text } from './Text';

/** How many new things wait behind a button; the button's own name says the number too. */
export function Badge({
  count,
  zero,
}: {
  count: number /** Says in green that nothing waits. */;
  zero?: boolean;
}) {
  if (!(count > 0) && !zero) return null;
  return (
    <View
      aria-hidden
      style={{
        minWidth: 20,
        paddingHorizontal: 5,
        borderRadius: 10,
        alignItems: 'center',
        backgroundColor: count > 0 ? colors.red : colors.green,
      }}
    >
      <Text
        maxFontSizeMultiplier={1.2}
        style={{ color: colors.white, fontSize: 12, lineHeight: 20, fontWeight: '700' }}
      >
        {count}
      </Text>
    </View>
  );
}
