import { Image, StyleSheet, View } from 'react-native';
import { colors, corners, Picture, space, Text } from '@/components';
import background from '@/images/copyBG.png';
import institute from '@/images/instiIC.png';
import person from '@/images/userdp.png';
import { photo, useStored } from '@/storage';

/** The institute, and who is signed in there. */
export function MemberBanner() {
  const stored = useStored();
  const { salutation, firstName, lastName, designation, instituteName, instituteLogo } =
    stored.facultyData ?? {};
  return (
    <>
      <View style={styles.institute}>
        <Picture source={instituteLogo} fallback={institute} size={40} radius={20} />
        <Text kind="heading" tone="quiet" style={styles.instituteName}>
          {instituteName}
        </Text>
      </View>
      <View style={styles.banner}>
        <Image source={background} resizeMode="cover" style={styles.background} />
        <Picture source={photo(stored)} fallback={person} size={80} radius={40} />
        <View style={styles.words}>
          <Text kind="title" style={styles.white}>
            {[salutation, firstName, lastName].filter(Boolean).join(' ')}
          </Text>
          <Text style={styles.white}>{designation}</Text>
          <Text style={styles.white}>{stored.facultyStreamDetails?.streamName}</Text>
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  institute: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.medium },
  instituteName: { flexShrink: 1 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.page,
    padding: space.page,
    borderRadius: corners.card,
    overflow: 'hidden',
    backgroundColor: colors.blue,
  },
  background: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  words: { flex: 1 },
  white: { color: colors.white },
});
