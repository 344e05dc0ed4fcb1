import { Image, Pressable, StyleSheet, View } from 'react-native';
import { go } from '@/app/navigation';
import { decodedName } from '@/components/base64';
import { Icon } from '@/components/Icon';
import { Picture } from '@/components/Picture';
import { Text } from '@/components/Text';
import { colors, corners, space, touchSize } from '@/components/theme';
import background from '@/images/copyBG.png';
import person from '@/images/userdp.png';
import { academicYearLabel, filled, photo, useStored } from '@/storage';

export function LearnerBanner() {
  const stored = useStored();
  const { firstName, lastName, studentTextId } = stored.studentData ?? {};
  const name = `${decodedName(firstName)} ${decodedName(lastName)}`.trim();
  const year = academicYearLabel(stored);
  return (
    <View style={styles.banner}>
      <Image source={background} resizeMode="cover" style={styles.background} />
      <Pressable role="button" aria-label="My Profile" onPress={() => void go('StudentPersonlize')}>
        <Picture source={photo(stored)} fallback={person} size={80} radius={40} />
      </Pressable>
      <View style={styles.words}>
        <Text kind="title" style={styles.white}>
          {name.charAt(0).toUpperCase() + name.slice(1)}
        </Text>
        <Text style={styles.white}>{studentTextId}</Text>
        {filled(year) && (
          <Pressable
            role="button"
            aria-label={`Academic year ${year}`}
            onPress={() => void go('StudentSettings')}
            style={styles.year}
          >
            <View style={styles.chip}>
              <Text kind="strong" tone="blue">
                {year}
              </Text>
              <Icon name="chevron-right" size={12} color={colors.blue} />
            </View>
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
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
  year: { minHeight: touchSize, justifyContent: 'center', alignSelf: 'flex-start' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    paddingHorizontal: space.medium,
    paddingVertical: space.tiny,
    borderRadius: corners.status,
    backgroundColor: colors.card,
  },
});
