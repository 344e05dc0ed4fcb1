/*
 * Presents a course before and during study: banner, totals, progress, units with their release
 * dates, and further texts. The outer component loads the course and handles loading, failure and
 * a course that does not exist; Overview takes over once there is one. From enrolment, progress
 * and units, Overview derives a single footer button: mark as complete, study or enrol. Marking as
 * complete opens the rating dialog, and its outcome is passed to a result dialog.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Load, useLoad } from '@/api';
import { isOneOf, plainText, show, toast } from '@/basics';
import {
  Button,
  colors,
  corners,
  Donut,
  EmptyState,
  hasPicture,
  Icon,
  Loaded,
  Picture,
  ResultDialog,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { type CourseContents, isEnrolled } from '../content';
import { totalsOf } from '../learningTime';
import { getStudiedCourse } from '../player/requests';
import { RatingDialog } from '../RatingDialog';
import { UnitCard } from '../UnitCard';
import { namesFor } from './namesFor';
import { overviewProgress, releaseDates } from './overview';

/**
 * Toasts for the two cases in which the feedback gets no proper reply; a refusal with a message
 * goes to the result dialog instead.
 */
const feedbackWords = {
  offline: toast('Could not submit feedback please check your internet connectivity.'),
  failed: toast('Something went wrong while submitting feedback'),
};

/** A course for somebody who may take it, or is taking it: what it holds, when that comes, and how far one is. */
export default function LearningCoursePreview() {
  const { courseId } = useParams<'LearningCoursePreviewScreen'>();
  // Enrolling and studying take place on other screens opened from here, and both affect what this
  // one shows.
  const load = useLoad({ ...getStudiedCourse(useAccount(), courseId), onReturn: true });
  // Overview brings its own Screen with a footer, so it is returned before the plain Screen below.
  // That one also serves a loaded course whose exists is false.
  if (load.value?.exists) return <Overview load={load} course={load.value} />;
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load}>
        {() => (
          <EmptyState text="No information is available for this course, please contact faculty for information." />
        )}
      </Loaded>
    </Screen>
  );
}

/**
 * load is passed on just for pulling to refresh; the content comes from course, which has been
 * found to exist.
 */
interface OverviewProps {
  load: Load<CourseContents>;
  course: CourseContents;
}

/**
 * Only counts above one take the s: 3 gives "3 Files", 1 gives "1 File" and 0 gives "0 File".
 */
const counted = (count: number, one: string) => `${count} ${one}${count > 1 ? 's' : ''}`;

function Overview({ load, course }: OverviewProps) {
  const { courseId } = useParams<'LearningCoursePreviewScreen'>();
  const account = useAccount();
  const [rating, setRating] = useState(false);
  // Shared by success and refusal of the feedback; undefined keeps the dialog closed.
  const [result, setResult] = useState<{ failed: boolean; message: string }>();

  const enrolled = isEnrolled(course);
  const progress = overviewProgress(course);
  const dates = releaseDates(course);
  const { time, files, tests } = totalsOf(course.units);
  const hasUnits = course.units.length > 0;
  // Needs exactly 100: at 99 the learner still gets the study button. Once the status is
  // Completed, that button returns, so a finished course can be opened again.
  const completes = enrolled && progress === 100 && !isOneOf(course.learnerStatus, 'Completed');
  // Kept as button properties because it has two places: the footer normally, or the heading of
  // the content while the footer offers completion.
  const study = {
    label: course.learnerProgress.length > 0 ? 'Continue learning' : 'Start learning',
    onPress: () => void go(namesFor(account).study, { courseId }),
  };
  // The institute's name goes along because the enrolment screen uses it to decide whether to ask
  // the registration questions.
  const enrol = () =>
    void go(namesFor(account).enrol, { courseId, courseInstituteName: course.instituteName });
  // Stands beside the content for those not enrolled, and explains what is needed instead of
  // navigating.
  const notYet = {
    label: 'Start Learning',
    onPress: () => show(toast('Please enroll to the course to view contents.')),
  };

  // Stays null for a course without units unless it can be completed, so nobody is invited to
  // enrol in or study an empty course.
  let next = null;
  // Comes first, since a learner who can complete the course usually meets the next condition too
  // and would get the study button.
  if (completes) next = <Button full label="Mark as complete" onPress={() => setRating(true)} />;
  else if (hasUnits && enrolled) next = <Button full {...study} />;
  else if (hasUnits) next = <Button full label="Enroll now" onPress={enrol} />;

  // The heading has a button only when the footer doesn't offer study to an enrolled learner. At
  // 60% the footer says "Continue learning" and the heading has none; at 100%, not yet completed,
  // the footer marks and the heading studies. Release dates are looked up by the key that UnitCard
  // hands to renderNote.
  return (
    <>
      <Screen refreshing={load.refreshing} onRefresh={load.refresh} footer={next}>
        <Banner course={course} />
        <View style={styles.title}>
          <View style={styles.words}>
            <Text kind="title" role="heading">
              {course.courseTitle}
            </Text>
            <Text tone="quiet">{[time, counted(files, 'File'), counted(tests, 'Test')].join(' | ')}</Text>
          </View>
          {enrolled && <Progress value={progress} />}
        </View>
        <TextSection title="Description" text={course.courseDescription} />
        {hasUnits ? (
          <Section
            title="Course Content"
            action={(!enrolled || completes) && <Button kind="plain" {...(enrolled ? study : notYet)} />}
          >
            {course.units.map((unit, at) => (
              <UnitCard
                key={unit.unitId}
                unit={unit}
                place={at + 1}
                renderNote={(key) => <AvailableFrom day={dates[key]} />}
              />
            ))}
          </Section>
        ) : (
          <EmptyState text="Content has not been added to this course, please contact faculty for information." />
        )}
        <TextSection title="Requirement" text={course.courseRequirement} />
        <TextSection title="What you'll learn" text={course.userLearning} />
        <TextSection title="Certificate" text={course.certificateJson} />
      </Screen>
      <RatingDialog
        open={rating}
        onClose={() => setRating(false)}
        courseId={courseId}
        learnerUid={course.learnerUid}
        title="Add Feedback"
        placeholder="Feedback for course.."
        maxLength={200}
        words={feedbackWords}
        onDone={({ message = '' }) => setResult({ failed: false, message })}
        onRefused={(message) => setResult({ failed: true, message })}
      />
      <ResultDialog
        open={result !== undefined}
        failed={result?.failed}
        text={result?.message}
        closeAfter={2000}
        onClose={() => setResult(undefined)}
      />
    </>
  );
}

/**
 * The order of the children is the layering: the picture fills the box behind, and the shade drawn
 * over it keeps the white name readable.
 */
const Banner = ({ course }: Pick<OverviewProps, 'course'>) => (
  <View style={styles.banner}>
    {hasPicture(course.instituteBannerImage) && (
      <View style={StyleSheet.absoluteFill}>
        <Picture source={course.instituteBannerImage} width="100%" height="100%" />
      </View>
    )}
    <View style={styles.shade}>
      <Text center style={styles.institute}>
        {plainText(course.instituteName)}
      </Text>
    </View>
  </View>
);

/**
 * The two slices add up to 100, so 30 draws 30 green and 70 grey. The label lies over the ring
 * with font scaling off, as larger text could outgrow the fixed circle.
 */
const Progress = ({ value }: { value: number }) => (
  <View role="img" aria-label={`${value}% completed`} style={styles.progress}>
    <Donut
      size={64}
      slices={[
        { value, color: colors.green },
        { value: 100 - value, color: colors.line },
      ]}
    />
    <View style={[StyleSheet.absoluteFill, styles.percent]}>
      <Text kind="note" allowFontScaling={false} style={{ fontWeight: '600' }}>
        {`${value}%`}
      </Text>
    </View>
  </View>
);

/**
 * Returns false for an empty text, so neither a heading without content nor a bare string is
 * rendered.
 */
const TextSection = ({ title, text }: { title: string; text: string }) =>
  !!text && (
    <Section title={title}>
      <Text>{text}</Text>
    </Section>
  );

/**
 * Parts without an entry in dates pass undefined here and get no note.
 */
const AvailableFrom = ({ day }: { day?: string }) =>
  !!day && (
    <View style={styles.day}>
      <Icon name="calendar-alt" size={13} color={colors.quiet} />
      <Text kind="note" tone="quiet">{`Available from ${day}`}</Text>
    </View>
  );

/**
 * progress has the same 64 as the Donut, so that the overlay filling it centres the percentage in
 * the ring.
 */
const styles = StyleSheet.create({
  // Where there is no picture, its colour shines through the shade.
  banner: { borderRadius: corners.card, overflow: 'hidden', backgroundColor: colors.blue },
  shade: { minHeight: 88, justifyContent: 'center', padding: space.page, backgroundColor: colors.shade },
  institute: { fontSize: 18, lineHeight: 26, fontWeight: '700', color: colors.white },
  title: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
  progress: { width: 64, height: 64 },
  percent: { alignItems: 'center', justifyContent: 'center' },
  day: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
