import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Picture } from '@/components/Picture';
import { Text } from '@/components/Text';
import { colors, corners, space } from '@/components/theme';
import background from '@/images/copyBG.png';
import defaultLogo from '@/images/instiIC.png';

/** The institute, at the top of a home. */
export function InstituteStrip({ name, logo }: { name?: string; logo?: string }) {
  return (
    <View style={styles.institute}>
      <Picture source={logo} fallback={defaultLogo} size={40} radius={20} />
      <Text kind="heading" tone="quiet" style={styles.name}>
        {name}
      </Text>
    </View>
  );
}

/** The blue ground on which a home names its person. */
export function BlueBand({ children }: { children: ReactNode }) {
  return (
    <View style={styles.band}>
      <Image source={background} resizeMode="cover" style={styles.background} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  institute: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.medium },
  name: { flexShrink: 1 },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.page,
    padding: space.page,
    borderRadius: corners.card,
    overflow: 'hidden',
    backgroundColor: colors.blue,
  },
  background: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
});
