import { Pressable, StyleSheet, View } from 'react-native';
import { Button, colors, Icon, Picture, Spinner, space, Text } from '@/components';
import person from '@/images/userdp.png';
import { filled, photo, useStored } from '@/storage';
import { fullName, type Profile, type ProfileKind } from './profile';
import { usePhotoChange } from './usePhotoChange';

/** Who the profile belongs to, with the photo as the button that changes it. */
export function ProfileHead({ kind, profile }: { kind: ProfileKind; profile: Profile }) {
  const stored = useStored();
  const { picked, asking, sending, editProfilePhoto, updateProfileImage } = usePhotoChange(kind.photo);
  const address = photo(stored, profile.photo);
  return (
    <View style={styles.head}>
      <Pressable
        role="button"
        aria-busy={asking || sending}
        disabled={asking || sending}
        onPress={editProfilePhoto}
        style={styles.photo}
      >
        <View>
          <Picture source={picked?.uri ?? address} fallback={person} size={112} radius={56} />
          <View style={styles.badge}>
            {asking || sending ? <Spinner /> : <Icon name="pencil-alt" size={14} color={colors.blue} />}
          </View>
        </View>
        <Text tone="blue">{sending ? kind.photo.uploadingText : 'Change photo'}</Text>
      </Pressable>
      {picked && !sending && (
        <View>
          <Button kind="tint" label="Update Profile Image" onPress={updateProfileImage} />
        </View>
      )}
      <Text kind="title" role="heading" center style={styles.line}>
        {fullName(profile)}
      </Text>
      {kind
        .about(profile, stored)
        .filter(filled)
        .map((line) => (
          <Text key={line} tone="quiet" center style={styles.line}>
            {line}
          </Text>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: space.tiny },
  line: { maxWidth: '100%' },
  photo: { alignItems: 'center', gap: space.tiny, marginBottom: space.tiny },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: colors.ground,
    backgroundColor: colors.blueTint,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
