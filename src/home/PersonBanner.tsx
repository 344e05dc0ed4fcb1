import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Picture, space, Text } from '@/components';
import background from '@/images/copyBG.png';
import person from '@/images/userdp.png';
import { photo, useStored } from '@/storage';

interface Props {
  name: string;
  /** What stands under the name. */
  lines: (string | undefined)[];
  /** Address of the photo; the signed-in user's own unless given. */
  picture?: string;
  /** Opens the profile from the photo. */
  onProfile: () => void;
  children?: ReactNode;
}

/** Who is signed in, at the top of a home. */
export function PersonBanner({ name, lines, picture, onProfile, children }: Props) {
  const ownPhoto = photo(useStored());
  return (
    <View style={styles.banner}>
      <Image source={background} style={styles.background} />
      <Pressable role="button" aria-label="My Profile" onPress={onProfile}>
        <Picture source={picture ?? ownPhoto} fallback={person} size={80} radius={40} />
      </Pressable>
      <View style={styles.words}>
        <Text kind="title" style={styles.white}>
          {name}
        </Text>
        {lines.filter(Boolean).map((line, at) => (
          <Text key={at} style={styles.white}>
            {line}
          </Text>
        ))}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.page,
    padding: space.page,
    borderRadius: corners.card,
    overflow: 'hidden',
    backgroundColor: colors.blue,
  },
  /** In its own proportion; where the banner is wider, its ground goes on. */
  background: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: 'auto',
    height: 'auto',
    aspectRatio: 3,
  },
  // With large letters they go below the photo.
  words: { flex: 1, minWidth: 120 },
  white: { color: colors.white },
});
