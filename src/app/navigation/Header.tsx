import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '@/components/Icon';
import { Text } from '@/components/Text';
import { colors, space, touchSize } from '@/components/theme';

interface Props {
  title: string;
  canGoBack: boolean;
  right?: ReactNode;
}

export function Header({ title, canGoBack, right }: Props) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      {canGoBack && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Back"
          onPress={navigation.goBack}
          style={styles.back}
        >
          <Icon name="arrow-left" size={18} color={colors.ink} />
        </Pressable>
      )}
      <Text kind="title" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: space.page,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  back: {
    width: touchSize,
    height: touchSize,
    marginLeft: -space.page,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { flex: 1, paddingVertical: space.small },
});
