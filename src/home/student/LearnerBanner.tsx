import { Pressable, StyleSheet, View } from 'react-native';
import { go } from '@/app/navigation';
import { decodedName } from '@/components/base64';
import { Icon } from '@/components/Icon';
import { Text } from '@/components/Text';
import { colors, corners, space, touchSize } from '@/components/theme';
import { academicYearLabel, filled, useStored } from '@/storage';
import { PersonBanner } from '../PersonBanner';

export function LearnerBanner() {
  const stored = useStored();
  const { firstName, lastName, studentTextId } = stored.studentData ?? {};
  const name = `${decodedName(firstName)} ${decodedName(lastName)}`.trim();
  const year = academicYearLabel(stored);
  return (
    <PersonBanner
      name={name.charAt(0).toUpperCase() + name.slice(1)}
      lines={[studentTextId]}
      onProfile={() => void go('StudentPersonlize')}
    >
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
    </PersonBanner>
  );
}

const styles = StyleSheet.create({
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
