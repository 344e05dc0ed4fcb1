/*
 * Shows the syllabus of a course as cards, each with a topic and its subtopics. The reply keeps
 * the topics by id and their order in a separate list, and the rows are made by walking that
 * order. The same view serves as a tab and, through the default export, as a screen that takes its
 * course from the route.
 */
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Card, colors, EmptyState, Icon, List, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Topic } from '../../shared/syllabus';
import type { AssignedCourse } from '../model/courses';
import { getSubjectSyllabus } from '../requests';

export default function ViewSyllabusScreen() {
  return <CourseSyllabusView course={useParams<'ViewSyllabusScreen'>().item} />;
}

/** The topics of a course in the order in which they are taught. */
export function CourseSyllabusView({ course }: { course: AssignedCourse }) {
  const syllabus = useLoad(getSubjectSyllabus(useAccount(), course));
  // Both defaults give an empty list until there is a value. The order is needed because an object
  // puts number-like keys in ascending order, whatever the institute chose. An id without a topic
  // is skipped: order 7, 9 with only topic 9 gives one row.
  const { topics = {}, order = [] } = syllabus.value ?? {};
  return (
    <Screen ownScroll>
      <List
        rows={order.flatMap((id) => (topics[id] ? [{ id, ...topics[id] }] : []))}
        keyOf={({ id }) => id}
        renderRow={(topic) => <TopicCard topic={topic} />}
        loading={syllabus.loading}
        failed={syllabus.failed}
        refreshing={syllabus.refreshing}
        refresh={() => void syllabus.refresh()}
        empty={<EmptyState icon="book-open" text="Syllabus is not available for this subject." />}
      />
    </Screen>
  );
}

/**
 * Subtopics have no order list of their own and come as Object.entries gives them, so number-like
 * ids run upwards. A topic without subtopics shows just its own lines.
 */
const TopicCard = ({ topic }: { topic: Topic }) => (
  <Card>
    <TopicLines topic={topic} />
    {Object.entries(topic.subTopicData ?? {}).map(([id, subTopic]) => (
      <View key={id} style={styles.subTopic}>
        <TopicLines topic={subTopic} />
      </View>
    ))}
  </Card>
);

/** 2 hours and 5 minutes are "2H:05M". */
const durationOf = ({ hours, minutes }: Topic) =>
  `${Number(hours) || 0}H:${String(Number(minutes) || 0).padStart(2, '0')}M`;

/**
 * Used for topics and subtopics alike. The outcomes appear only when both texts are there, so no
 * separator is left hanging. Hours and minutes that are missing or not numbers count as 0: no
 * hours and 5 minutes read "0H:05M".
 */
const TopicLines = ({ topic }: { topic: Topic }) => (
  <View style={{ gap: space.tiny }}>
    <Text kind="strong">{topic.topic}</Text>
    {!!topic.linkedCOText && !!topic.linkedUOText && (
      <Text tone="quiet">{`${topic.linkedCOText} | ${topic.linkedUOText}`}</Text>
    )}
    <View style={styles.duration}>
      <Icon name="clock" size={14} color={colors.quiet} />
      <Text tone="quiet">{durationOf(topic)}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  subTopic: {
    marginTop: space.tiny,
    paddingLeft: space.medium,
    borderLeftWidth: 2,
    borderColor: colors.line,
  },
  duration: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
