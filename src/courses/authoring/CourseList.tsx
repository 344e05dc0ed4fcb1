import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import {
  Button,
  Card,
  colors,
  EmptyState,
  Grid,
  Icon,
  type IconName,
  List,
  Screen,
  Status,
  space,
  Text,
  type Tone,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseCard } from '../lists/CourseCard';
import { MyCourseFilters } from './MyCourseFilters';
import { clearedFilter, countFilters, getIsAdmin, getMyCourses, startFilter } from './myCourses';

const tones: Record<string, Tone> = {
  approved: 'green',
  'requested-for-approval': 'amber',
  'requested-for-change': 'red',
};

const Way = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Card onPress={onPress} style={styles.way}>
    <Icon name={icon} size={18} color={colors.blue} />
    <Text kind="strong" style={{ flex: 1 }}>
      {label}
    </Text>
  </Card>
);

/** The courses that a member of staff writes, and the way to those that wait for a decision. */
export default function CourseList() {
  const account = useAccount();
  const opened = useParams<'CourseListScreen'>();
  const isAdmin = useLoad(getIsAdmin(account));
  const [filter, setFilter] = useState(() => startFilter(account, opened));
  const [filtering, setFiltering] = useState(false);
  const courses = usePagedList(getMyCourses(account, filter));
  const filters = countFilters(filter);
  const create = () => void go('CreateCourse');
  return (
    <Screen ownScroll footer={<Button full icon="plus" label="Create Course" onPress={create} />}>
      <List
        {...courses}
        empty={
          filters > 0 ? (
            <EmptyState icon="filter" text="No course available as per applied filters." />
          ) : (
            <EmptyState icon="chalkboard-teacher" text="You have not created any course yet." />
          )
        }
        header={
          <View style={{ gap: space.medium }}>
            <Grid>
              <Way
                icon="clipboard-check"
                label="Course Approval"
                onPress={() => void go('CourseApprovalTopNavigatorScreen', { isAdmin: isAdmin.value ?? '' })}
              />
              <Way
                icon="user-friends"
                label="Collaboration Requests"
                onPress={() => void go('CollaborationRequestReceivedScreen')}
              />
            </Grid>
            <Button
              kind="tint"
              icon="filter"
              label={filters > 0 ? `Filters (${filters})` : 'Filters'}
              onPress={() => setFiltering(true)}
            />
          </View>
        }
        renderRow={(course) => {
          const { courseId, role, status, totalUnits, totalSubunits } = course;
          return (
            <CourseCard
              course={course}
              onPress={() => void go('CourseContentScreen', { courseId, courseRole: role })}
            >
              <Text tone="quiet">{`Learners: ${course.enrolledUsers}`}</Text>
              <Text tone="quiet">{`Units: ${totalUnits}  Subunits: ${totalSubunits}`}</Text>
              <Text>{`Course Id: ${course.courseTextId}`}</Text>
              <View style={styles.states}>
                {!!status && <Status word={status} tone={tones[status.toLowerCase()]} />}
                {course.courseCollaborated && <Status word="In collaboration" tone="blue" icon="user" />}
              </View>
            </CourseCard>
          );
        }}
      />
      {filtering && (
        <MyCourseFilters
          value={filter}
          cleared={clearedFilter(account, opened)}
          onChange={setFilter}
          onClose={() => setFiltering(false)}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  way: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  states: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
});
