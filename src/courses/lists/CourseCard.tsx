import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, corners, Icon, Picture, Status, space, Text, touchSize } from '@/components';
import type { CourseCardRecord } from './card';
import { ShareCourse } from './ShareCourse';

const isShown = (file: string) => /\.(png|jpe?g)$/.test(file);

interface Props {
  course: CourseCardRecord;
  onPress: () => void;
  /** What this list says of its courses, below the name. */
  children: ReactNode;
}

/** A course in the lists of staff, which can be shared from there. */
export function CourseCard({ course, onPress, children }: Props) {
  const [sharing, setSharing] = useState(false);
  const { name, rating, thumbnailFile } = course;
  return (
    <View>
      <Card onPress={onPress}>
        <View style={styles.head}>
          <Picture
            source={isShown(thumbnailFile) ? thumbnailFile : ''}
            fallback={<Icon name="chalkboard-teacher" size={22} color={colors.blue} />}
            size={56}
            radius={corners.control}
          />
          <View style={styles.words}>
            <Text kind="strong">{name}</Text>
            <Status tone={rating > 0 ? 'amber' : undefined} icon="star" word={rating.toFixed(1)} />
          </View>
        </View>
        {children}
      </Card>
      <Pressable
        role="button"
        aria-label={`Share ${name}`}
        onPress={() => setSharing(true)}
        style={styles.share}
      >
        <Icon name="share-alt" size={18} color={colors.blue} />
      </Pressable>
      {sharing && <ShareCourse course={course} onClose={() => setSharing(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: space.medium },
  // Ends before the button in the corner, which stands beside the card's own and not in it.
  words: { flex: 1, gap: space.tiny, paddingRight: touchSize - space.page },
  share: {
    position: 'absolute',
    top: space.tiny,
    right: space.tiny,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
