import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, type IconName, space, Text, type Tone, tones } from '@/components';

interface Props {
  label: string;
  iconName: IconName;
  /** Drawn in place of the icon. */
  picture?: ImageSourcePropType;
  tone: Tone;
  onPress: () => void;
}

/** A shortcut to a module in the strip of a home. */
export const ModuleTile = ({ label, iconName, picture, tone, onPress }: Props) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={({ pressed }) => [styles.tile, pressed && { opacity: 0.7 }]}
  >
    <View style={[styles.icon, { backgroundColor: tones[tone].tint }]}>
      {picture ? (
        <Image source={picture} resizeMode="contain" style={styles.picture} />
      ) : (
        <Icon name={iconName} size={22} color={tones[tone].text} />
      )}
    </View>
    <Text center>{label}</Text>
  </Pressable>
);

/** Keeps the place of a tile that may come. */
export const TilePlace = () => (
  <View style={styles.tile}>
    <View style={[styles.icon, { backgroundColor: colors.line }]} />
  </View>
);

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
