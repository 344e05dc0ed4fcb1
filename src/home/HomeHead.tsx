import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/components/Icon';
import { Picture } from '@/components/Picture';
import { Text } from '@/components/Text';
import { colors, corners, space } from '@/components/theme';
import background from '@/images/copyBG.png';
import defaultLogo from '@/images/instiIC.png';

/** At the top of a home: the institute. */
export function InstituteLine({ name, logo }: { name?: string; logo?: string }) {
  return (
    <View style={styles.institute}>
      <Picture source={logo} fallback={defaultLogo} size={40} radius={20} />
      <Text kind="heading" tone="quiet" style={styles.shrink}>
        {name}
      </Text>
    </View>
  );
}

interface BannerProps {
  picture: ReactNode;
  title: string;
  lines: (string | undefined)[];
  label: string;
  onPress: () => void;
  children?: ReactNode;
}

/** Below it, in blue: for whom the application works. */
export function PersonBanner({ picture, title, lines, label, onPress, children }: BannerProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={({ pressed }) => [styles.banner, pressed && { opacity: 0.8 }]}
    >
      <Image source={background} resizeMode="cover" style={styles.background} />
      {picture}
      <View style={styles.words}>
        <Text kind="title" style={styles.white}>
          {title}
        </Text>
        {lines.filter(Boolean).map((line) => (
          <Text key={line} style={styles.white}>
            {line}
          </Text>
        ))}
        {children}
      </View>
      <Icon name="chevron-right" size={16} color={colors.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  institute: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.medium },
  shrink: { flexShrink: 1 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.page,
    minHeight: 112,
    padding: space.page,
    borderRadius: corners.card,
    overflow: 'hidden',
    backgroundColor: colors.blue,
  },
  background: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  words: { flex: 1, gap: space.tiny },
  white: { color: colors.white },
});
