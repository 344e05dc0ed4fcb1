import { Image, Pressable, StyleSheet, View } from 'react-native';
import { go } from '@/app/navigation';
import { Icon } from '@/components/Icon';
import { Section } from '@/components/Section';
import { Text } from '@/components/Text';
import { colors, corners, space, tones } from '@/components/theme';
import { events, labelOf, type ModuleTile, modulesData } from './moduleTiles';
import { Strip } from './Strip';
import type { HomeData } from './useHomeData';

export function ModuleStrip({ placement }: Pick<HomeData, 'placement'>) {
  const known = placement.value !== undefined;
  const waiting = !known && !placement.failed;
  return (
    <Section title="Modules">
      <Strip
        items={modulesData(waiting || known)}
        render={(module) => (waiting && module === events ? <Place /> : <Tile {...module} />)}
      />
    </Section>
  );
}

/** Keeps the place of a tile that may come. */
const Place = () => (
  <View style={styles.tile}>
    <View style={[styles.icon, { backgroundColor: colors.line }]} />
  </View>
);

function Tile(module: ModuleTile) {
  const { screenName, iconName, picture, tone } = module;
  const { text, tint } = tones[tone];
  return (
    <Pressable
      role="button"
      aria-label={labelOf(module)}
      onPress={() => void go(screenName)}
      style={({ pressed }) => [styles.tile, pressed && { opacity: 0.7 }]}
    >
      <View style={[styles.icon, { backgroundColor: tint }]}>
        {picture ? (
          <Image source={picture} resizeMode="contain" style={styles.picture} />
        ) : (
          <Icon name={iconName} size={22} color={text} />
        )}
      </View>
      <Text center>{labelOf(module)}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { width: 92, alignItems: 'center', gap: space.small },
  icon: {
    width: 60,
    height: 60,
    borderRadius: corners.card,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 24, height: 24 },
});
