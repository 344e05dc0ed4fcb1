import { useState } from 'react';
import { View } from 'react-native';
import { snackbarWords, useLoad } from '@/api';
import { capitalised } from '@/basics';
import { EmptyState, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useLearner } from '../learner';
import { LectureList } from '../lectures/LectureList';
import { classMark } from '../marks';
import { getSessionsOfSubject } from '../requests';
import type { LearnerSession } from '../sessions';
import type { LearnerSubject } from '../subjects/subjects';
import { classTime, weekdayAndDay } from '../times';
import { useAttendanceDisplay } from '../useAttendanceDisplay';
import { ClassFilter, type ClassFilterValue, noClassFilter, passes } from './ClassFilter';
import { SubjectLectureDetails } from './SubjectLectureDetails';

/** The subject as the request for its lectures wants it: only practicals are taught in batches. */
function useOpenedSubject(): LearnerSubject {
  const { subject, streamid, groupid, subjectid, batchId } = useParams<'ParentsClassList'>();
  const batch = subject.subject_type?.toLowerCase() === 'theory' ? undefined : batchId;
  return {
    ...subject,
    streamid,
    groupid,
    subjectid,
    subjectGroupId: groupid,
    batchId: batch,
    uniqueBatchId: batch,
  };
}

function textsOf(session: LearnerSession, number: number) {
  const { start, end, sessionType, date, teacherName } = session;
  return {
    heading: `Class ${number}`,
    facts: {
      day: weekdayAndDay(date),
      time: classTime(start, end),
      person: teacherName,
      kind: `${capitalised(sessionType)} Class`,
    },
  };
}

/** The numbered classes of one subject of a parent's child. */
export default function ParentsClassList() {
  const account = useLearner();
  const subject = useOpenedSubject();
  const [filter, setFilter] = useState<ClassFilterValue>(noClassFilter);
  const load = useLoad({ ...getSessionsOfSubject(account, subject), words: snackbarWords });
  const { displayed, refresh: refreshDisplay } = useAttendanceDisplay(subject);
  const refresh = () => Promise.all([load.refresh(), refreshDisplay()]);
  const classes = load.value ?? [];

  return (
    <Screen ownScroll>
      <LectureList
        subjectId={subject.subjectid}
        sessions={classes.filter((session) => passes(session, filter))}
        load={{ ...load, refresh }}
        card={(session) => ({
          ...textsOf(session, classes.indexOf(session) + 1),
          marks: displayed ? [classMark(session.attendance)] : [],
        })}
        details={(opened) => (
          <SubjectLectureDetails
            {...opened}
            subject={subject}
            sessions={classes}
            onJoined={() => void load.refresh()}
          />
        )}
        header={
          <View style={{ gap: space.small }}>
            <Text kind="heading" role="heading">
              {subject.subject_name}
            </Text>
            {displayed === false && (
              <Text tone="quiet">
                Attendance display is temporarily restricted. Contact institute for details.
              </Text>
            )}
            <ClassFilter value={filter} onChange={setFilter} byAttendance={displayed === true} />
          </View>
        }
        empty={<EmptyState icon="calendar-alt" text="No classes found" />}
      />
    </Screen>
  );
}
