import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { Filters, List, Screen, SearchField, space } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseRow } from './CourseCards';
import { getMyCourses, type StudyStatus } from './courseLists';

const statuses: { label: string; value: StudyStatus }[] = [
  { label: 'All', value: '' },
  { label: 'Completed', value: 'completed' },
  { label: 'In-Progress', value: 'in-progress' },
];

/** The courses that the learner has, and the way into each. */
export default function MyCourses() {
  const [status, setStatus] = useState<StudyStatus>('');
  const [name, setName] = useState('');
  const courses = usePagedList(getMyCourses(useAccount(), status, name));
  return (
    <Screen ownScroll>
      <List
        {...courses}
        refresh={() => (status ? setStatus('') : void courses.refresh())}
        emptyText="Courses Not Found."
        header={
          <View style={{ gap: space.small }}>
            <SearchField placeholder="Search by course name" value={name} onChange={setName} />
            <Filters
              label="Status"
              options={statuses}
              value={status}
              onChange={setStatus}
              onAgain={() => setStatus('')}
            />
          </View>
        }
        renderRow={(course) => (
          <CourseRow
            course={course}
            onPress={() => void go('MyCourseDetails', { courseId: course.course_id })}
          />
        )}
      />
    </Screen>
  );
}
