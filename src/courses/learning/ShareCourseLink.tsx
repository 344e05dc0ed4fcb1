import { Pressable, StyleSheet } from 'react-native';
import { appConfig } from '@/basics';
import { colors, Icon, space, touchSize } from '@/components';
import { links } from '@/platform/links';
import type { CourseContents } from '../content';

/** Hands the course's public address to another application. */
export const ShareCourseLink = ({ course }: { course?: CourseContents }) => (
  <Pressable
    role="button"
    aria-label="Share this course"
    onPress={() => void links.share(course?.courseURLNew || appConfig.URL).catch(() => {})}
    style={styles.button}
  >
    <Icon name="share-alt" size={20} color={colors.blue} />
  </Pressable>
);

const styles = StyleSheet.create({
  // Its room for the finger reaches to the card's edge.
  button: {
    width: touchSize,
    height: touchSize,
    marginRight: -space.medium,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
