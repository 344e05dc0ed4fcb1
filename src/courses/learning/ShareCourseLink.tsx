import { Pressable, StyleSheet } from 'react-native';
import { appConfig, shareLink } from '@/basics';
import { colors, Icon, space, touchSize } from '@/components';
import type { CourseContents } from '../content';

/** Hands the course's public address to another application. */
export const ShareCourseLink = ({ course }: { course?: CourseContents }) => (
  <Pressable
    role="button"
    aria-label="Share this course"
    onPress={() => shareLink(course?.courseURLNew || appConfig.URL)}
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
