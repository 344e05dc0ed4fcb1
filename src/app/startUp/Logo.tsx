import type { ReactNode } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { colors, space } from '@/components';
import logo from '@/images/logo.png';
import { Progress } from './Progress';

/** What is in view while the application starts: its logo, or what is known of the institute. */
export function Logo({ children }: { children?: ReactNode }) {
  const width = Math.min(useWindowDimensions().width, 560) - 150;
  return (
    <View style={styles.page}>
      {children ?? (
        <Image
          source={logo}
          accessibilityLabel="orvastine"
          resizeMode="contain"
          style={{ width, height: width / 2 }}
        />
      )}
      <Progress />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.page,
    padding: space.large,
    backgroundColor: colors.card,
  },
});
