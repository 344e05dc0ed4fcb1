import { Pressable, StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  Button,
  Card,
  colors,
  corners,
  ErrorState,
  Figure,
  Grid,
  Icon,
  type IconName,
  Screen,
  space,
  Text,
  touchSize,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseStatus } from './myCourses';
import { type CourseCounts, getCourseCounts } from './requests';

interface Count {
  count: keyof CourseCounts;
  label: string;
  open: () => void;
}

const mine = (count: keyof CourseCounts, label: string, type: CourseStatus): Count => ({
  count,
  label,
  open: () => void go('CourseListScreen', { type }),
});
const learnt = (
  count: keyof CourseCounts,
  label: string,
  type: 'completed' | 'in-progress' | 'not-yet-started',
): Count => ({ count, label, open: () => void go('LearningCourseListScreen', { type }) });

const offered: (Count & { icon: IconName })[] = [
  {
    count: 'globalCoursesCount',
    label: 'Global Courses',
    icon: 'globe',
    open: () => void go('LearningCourseListScreen', { level: 'global' }),
  },
  {
    count: 'totalInstituteLevelCourses',
    label: 'My Institute Courses',
    icon: 'landmark',
    open: () => void go('LearningCourseListScreen', { onlyInstitute: true }),
  },
];

const groups: { title: string; total: Omit<Count, 'label'>; counts: Count[] }[] = [
  {
    title: 'My Courses',
    total: { count: 'myCoursesCount', open: () => void go('CourseListScreen') },
    counts: [
      mine('inProgressCoursesCount', 'In progress', 'in-progress'),
      mine('requestedForApprovalCoursesCount', 'Approval pending', 'requested-for-approval'),
      mine('requestedForChangeCoursesCount', 'Requested for change', 'requested-for-change'),
      mine('approvedCoursesCount', 'Approved', 'approved'),
    ],
  },
  {
    title: 'My Learning',
    total: {
      count: 'myLearningCoursesCount',
      open: () => void go('LearningCourseListScreen', { totalAssignedCourse: true }),
    },
    counts: [
      learnt('myCompletedCourses', 'Completed', 'completed'),
      learnt('myInProgressCourses', 'In progress', 'in-progress'),
      learnt('myNotYetStartedCourses', 'Not yet started', 'not-yet-started'),
    ],
  },
];

/** Where staff find the courses that they write and those that they take. */
export default function Dashboard() {
  const load = useLoad(getCourseCounts(useAccount()));
  const figure = (count: keyof CourseCounts, tone?: 'blue') => (
    <Figure value={load.value?.[count]} failed={load.failed} tone={tone} />
  );
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Grid>
        {offered.map(({ count, label, icon, open }) => (
          <Card key={label} onPress={open} style={{ flex: 1 }}>
            <Icon name={icon} color={colors.blue} />
            {figure(count, 'blue')}
            <Text tone="quiet">{label}</Text>
          </Card>
        ))}
      </Grid>
      {groups.map(({ title, total, counts }) => (
        <Card key={title}>
          <Pressable role="button" onPress={total.open} style={styles.head}>
            <Text kind="heading" style={{ flex: 1 }}>
              {title}
            </Text>
            <Text tone="quiet">Total</Text>
            {figure(total.count)}
            <Icon name="chevron-right" size={14} color={colors.quiet} />
          </Pressable>
          <View style={styles.counts}>
            {counts.map(({ count, label, open }) => (
              <Pressable
                key={label}
                role="button"
                onPress={open}
                style={[styles.count, { flexBasis: counts.length > 3 ? '40%' : '25%' }]}
              >
                {figure(count)}
                <Text kind="note" tone="quiet" center>
                  {label}
                </Text>
              </Pressable>
            ))}
          </View>
        </Card>
      ))}
      {load.failed && !load.value && <ErrorState onRetry={load.refresh} />}
      <Button kind="plain" full label="View FAQ's" onPress={() => void go('FAQScreen')} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.small },
  counts: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  count: {
    flexGrow: 1,
    minHeight: 72,
    alignItems: 'center',
    justifyContent: 'center',
    padding: space.small,
    borderRadius: corners.control,
    backgroundColor: colors.ground,
  },
});
