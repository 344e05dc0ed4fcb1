import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Load, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Card,
  colors,
  corners,
  EmptyState,
  HtmlDocument,
  Icon,
  Loaded,
  openLink,
  Picture,
  ProgressBar,
  Screen,
  Section,
  space,
  Tabs,
  Text,
  touchSize,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { percentText } from '../percentText';
import { type CourseItem, itemsOf } from '../player/items';
import { completionOf, isCompleted } from '../player/standing';
import { RatingDialog } from '../RatingDialog';
import { QuestionThreads } from './QuestionThreads';
import { getMyCourse, type MyCourse, studyWords } from './requests';
import { ShareCourseLink } from './ShareCourseLink';

type CourseLoad = Load<MyCourse>;

/** One course of the learner: what is in it, how far it has come, its certificate and its questions. */
export default function MyCourseDetails() {
  const { courseId } = useParams<'MyCourseDetails'>();
  const load = useLoad(getMyCourse(useAccount(), courseId));
  const course = load.value;
  if (!course?.exists)
    return (
      <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
        <Loaded load={load}>{() => <EmptyState text="This course is no longer available." />}</Loaded>
      </Screen>
    );
  return (
    <>
      <Head course={course} />
      <Tabs
        tabs={[
          { name: 'Content', label: 'Content', render: () => <Contents load={load} course={course} /> },
          {
            name: 'About Course',
            label: 'About Course',
            render: () => <About load={load} course={course} />,
          },
          { name: 'Certificate', label: 'Certificate', render: () => <Certificate course={course} /> },
          { name: 'Q&A', label: 'Q&A', render: () => <QuestionThreads courseId={courseId} /> },
        ]}
      />
      <Rating course={course} courseId={courseId} />
    </>
  );
}

function Head({ course }: { course: CourseContents }) {
  const completion = completionOf(course);
  return (
    <View style={styles.head}>
      <View style={styles.title}>
        <Picture source={course.courseThumbnail} width={72} height={54} radius={corners.status} />
        <Text kind="heading" role="heading" style={styles.fill}>
          {course.courseTitle}
        </Text>
        <ShareCourseLink course={course} />
      </View>
      <View style={styles.progress}>
        <Text kind="note" tone="quiet">
          Your Progress
        </Text>
        <Text kind="note" tone={completion >= 100 ? 'green' : 'plain'}>
          {`${percentText(completion)}% Completed`}
        </Text>
      </View>
      <ProgressBar
        value={completion / 100}
        tone={completion >= 100 ? 'green' : 'blue'}
        label="Your Progress"
      />
    </View>
  );
}

const icons = {
  'VIDEO-FILE': 'play-circle',
  'AUDIO-FILE': 'headphones',
  FILE: 'file-alt',
  URL: 'link',
  TEST: 'clipboard-check',
} as const;

function noteOf({ kind, minutes = 0, test }: CourseItem) {
  if (kind === 'VIDEO-FILE' || kind === 'AUDIO-FILE') return `${kind} - ${minutes} mins`;
  if (kind === 'TEST') return `${kind} - ${test?.questions.length ?? 0} questions`;
  return kind;
}

interface TabProps {
  load: CourseLoad;
  course: CourseContents;
}

function Contents({ load, course }: TabProps) {
  const { courseId } = useParams<'MyCourseDetails'>();
  const items = itemsOf(course.units, { linksFor: 'learner', ownItems: false });
  const units = course.units.filter(({ subUnits }) => subUnits.length > 0);
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      {units.length === 0 && <EmptyState text="Nothing has been added to this course yet." />}
      {units.map((unit) => (
        <Section key={unit.unitId} title={unit.unitName}>
          {items
            .filter(({ unitId }) => unitId === unit.unitId)
            .map((item) => (
              <ItemRow
                key={item.id}
                item={item}
                completed={isCompleted(course, item)}
                onPress={() => void go('CourseStudy', { courseId, itemId: item.id })}
              />
            ))}
        </Section>
      ))}
    </Screen>
  );
}

interface ItemRowProps {
  item: CourseItem;
  completed: boolean;
  onPress: () => void;
}

const ItemRow = ({ item, completed, onPress }: ItemRowProps) => (
  <Card style={styles.item}>
    <Pressable role="button" onPress={() => onPress()} style={styles.itemButton}>
      <Icon
        name={completed ? 'check-circle' : (icons[item.kind as keyof typeof icons] ?? 'file')}
        label={completed ? 'Completed' : undefined}
        size={22}
        color={completed ? colors.green : colors.quiet}
      />
      <View style={styles.fill}>
        <Text kind="strong">{item.name}</Text>
        {item.kind in icons && (
          <Text kind="note" tone="quiet">
            {noteOf(item)}
          </Text>
        )}
      </View>
    </Pressable>
    {item.kind === 'URL' && (
      <Pressable role="link" onPress={() => void openLink(item.address)} style={styles.link}>
        <Text kind="note" tone="blue" numberOfLines={2} style={{ textDecorationLine: 'underline' }}>
          {item.address}
        </Text>
      </Pressable>
    )}
  </Card>
);

const About = ({ load, course }: TabProps) => (
  <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
    <Card>
      <Text>{course.courseDescription}</Text>
    </Card>
  </Screen>
);

const Certificate = ({ course }: Pick<TabProps, 'course'>) => (
  <View style={styles.fill}>
    <Text tone="quiet" style={styles.certificateNote}>
      To receive the certificate, complete all content and tests with a minimum passing score of 75%.
    </Text>
    {!!course.certificate && (
      <HtmlDocument html={course.certificate} name={`${course.courseTitle} certificate`} />
    )}
  </View>
);

/** Opens by itself once everything is completed and nothing has been said about the course. */
function Rating({ course, courseId }: { course: CourseContents; courseId: string }) {
  const count = course.units.flatMap(({ subUnits }) => subUnits).length;
  const asks = course.userRating === 0 && count > 0 && course.learnerProgress.length === count;
  const [closed, setClosed] = useState(false);
  return (
    <RatingDialog
      open={asks && !closed}
      onClose={() => setClosed(true)}
      courseId={courseId}
      learnerUid={course.learnerUid}
      title="Submit Course Feedback"
      placeholder="Feedback for course"
      words={studyWords}
      onDone={() => show(toast('Thank you for your valued feedback.'))}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  head: { gap: space.small, padding: space.page, paddingBottom: space.medium, backgroundColor: colors.card },
  title: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  progress: { flexDirection: 'row', justifyContent: 'space-between' },
  item: { padding: 0, gap: 0 },
  itemButton: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.page,
  },
  link: {
    minHeight: touchSize,
    justifyContent: 'center',
    // Below the words of the item, not below its icon.
    paddingLeft: 56,
    paddingRight: space.page,
    marginTop: -space.medium,
  },
  certificateNote: { padding: space.page },
});
