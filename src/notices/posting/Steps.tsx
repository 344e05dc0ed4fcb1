import { StyleSheet, View } from 'react-native';
import { colors, space, Text } from '@/components';

/** How far one has come on a way of a few steps. */
export const Steps = ({ names, reached }: { names: string[]; reached: number }) => (
  <View style={styles.all}>
    {names.map((name, at) => (
      <View key={name} style={styles.step}>
        <View style={[styles.badge, at < reached && { backgroundColor: colors.blue }]}>
          <Text kind="strong" style={{ color: at < reached ? colors.white : colors.blue }}>
            {at + 1}
          </Text>
        </View>
        <Text kind={at === reached - 1 ? 'strong' : 'text'}>{name}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  all: { flexDirection: 'row' },
  step: { flex: 1, alignItems: 'center', gap: space.tiny },
  badge: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: colors.blueMark,
  },
});
