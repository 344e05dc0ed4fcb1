import { View } from 'react-native';
import { colors } from '../theme';
import { Text } from './Text';

interface Props {
  count: number;
  /** Says in green that nothing waits. */
  zero?: boolean;
}

/** How many new things wait behind a button. */
export function Badge({ count, zero }: Props) {
  if (!(count > 0) && !zero) return null;
  return (
    <View
      role="img"
      aria-label={`${count} unread`}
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
