import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { Button, EmptyState, List, Screen, Status, space, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseCard } from '../lists/CourseCard';
import { toneOf } from '../UnitStatus';
import { MyCourseFilters } from './MyCourseFilters';
import { clearedFilter, countFilters, getMyCourses, startFilter } from './myCourses';

/** The courses that a member of staff writes, and the way to those that wait for a decision. */
export default function CourseList() {
  const account = useAccount();
  const opened = useParams<'CourseListScreen'>();
  const [filter, setFilter] = useState(() => startFilter(account, opened));
  const [filtering, setFiltering] = useState(false);
  const courses = usePagedList(getMyCourses(account, filter));
  const filters = countFilters(filter);
  const create = () => void go('CreateCourse');
  const ways = [
    {
      icon: 'filter',
      label: filters > 0 ? `Filters (${filters})` : 'Filters',
      onPress: () => setFiltering(true),
    },
    {
      icon: 'clipboard-check',
      label: 'Course Approval',
      onPress: () => void go('CourseApprovalTopNavigatorScreen'),
    },
    {
      icon: 'user-friends',
      label: 'Collaboration Requests',
      onPress: () => void go('CollaborationRequestReceivedScreen'),
    },
  ] as const;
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
          <View style={styles.line}>
            {ways.map((way) => (
              <View key={way.icon} style={styles.way}>
                <Button full kind="tint" {...way} />
              </View>
            ))}
          </View>
        }
        renderRow={(course) => {
          const { courseId, role, status, totalUnits, totalSubunits } = course;
          return (
            <CourseCard
              course={course}
              onPress={() => void go('CourseContentScreen', { courseId, courseRole: role })}
            >
              <View>
                <Text tone="quiet">{`Learners: ${course.enrolledUsers}`}</Text>
                <Text tone="quiet">{`Units: ${totalUnits}  Subunits: ${totalSubunits}`}</Text>
                <Text>{`Course Id: ${course.courseTextId}`}</Text>
              </View>
              <View style={styles.line}>
                {!!status && <Status word={status} tone={toneOf(status)} />}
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
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  way: { flexGrow: 1 },
});
