import { useState } from 'react';
import { useLoad } from '@/api';
import { sameId } from '@/basics';
import { EmptyState, List, ProgressDialog, Screen } from '@/components';
import { useParams } from '@/navigation';
import type { Id } from '@/storage';
import { kindLine } from '../../shared/progress';
import { useLearner } from '../learner';
import { LectureList } from '../lectures/LectureList';
import { attendanceMarks } from '../marks';
import { getSessionsOfSubject, getSubjects } from '../requests';
import { SemesterTab } from '../subjects/SemesterTab';
import { batchIdOf } from '../subjects/subjects';
import { useResync } from '../subjects/useResync';
import { useSemester } from '../subjects/useSemester';
import { longDay } from '../times';
import { useAttendanceDisplay } from '../useAttendanceDisplay';
import { viewers } from '../viewers';
import { HistoryHeader } from './HistoryHeader';
import { matches, noFilter } from './lectureFilter';
import { SubjectLectureDetails } from './SubjectLectureDetails';

/** Every lecture of one subject; the semester and the subject can be changed in place. */
export default function LectureHistory() {
  const { itemValue, selectedSemister } = useParams<'SessionListScreen'>();
  const account = useLearner();
  const viewer = viewers[account.kind];
  const { semester, selectSemister, ...strip } = useSemester(selectedSemister);
  const [subjectId, setSubjectId] = useState<Id>(itemValue.subjectid);
  const [filter, setFilter] = useState(noFilter);

  const subjects = useLoad(getSubjects(account, semester));
  // The subject with which the screen was opened stands in until its semester's list is there.
  const own = String(itemValue.groupid) === String(semester?.groupid) ? [itemValue] : [];
  const known = subjects.value ?? own;
  const subject = known.find(({ subjectid }) => sameId(subjectid, subjectId)) ?? known[0];

  const sessions = useLoad(getSessionsOfSubject(account, subject));
  const { displayed, refresh: refreshDisplay } = useAttendanceDisplay(semester);
  const refresh = () =>
    Promise.all([subjects.failed && subjects.refresh(), sessions.refresh(), refreshDisplay()]);
  const resync = useResync(subject ? [subject] : [], (one) => String(batchIdOf(one) ?? 0), refresh);

  const openSubject = (id: Id) => {
    setSubjectId(id);
    setFilter(noFilter);
  };

  return (
    <Screen ownScroll>
      <SemesterTab
        {...strip}
        semester={semester}
        selectSemister={(chosen) => {
          selectSemister(chosen);
          openSubject(itemValue.subjectid);
        }}
      />
      {subject ? (
        <LectureList
          subjectId={subject.subjectid}
          sessions={(sessions.value ?? []).filter((session) => matches(session, filter))}
          listOf={semester?.groupid}
          load={{ ...sessions, refresh }}
          card={(session) => ({
            heading: viewer.timeInHistory(session),
            title: longDay(session.date),
            facts: {
              person: session.teacherName,
              kind: kindLine(subject.subject_choice, subject.subject_type, session.sessionType),
            },
            marks: attendanceMarks(session, displayed),
          })}
          details={(opened) => (
            <SubjectLectureDetails
              {...opened}
              subject={subject}
              sessions={sessions.value ?? []}
              onJoined={() => void sessions.refresh()}
            />
          )}
          header={
            <HistoryHeader
              subjects={{ ...subjects, value: known }}
              subject={subject}
              onSubject={openSubject}
              filter={filter}
              onFilter={setFilter}
              picksDay={viewer.takesPart}
              onResync={viewer.takesPart && resync.offered ? resync.resyncAttendance : undefined}
            />
          }
          empty={
            <EmptyState
              icon="calendar-alt"
              title="Lectures are not scheduled yet"
              text="Once the lectures are added. You can see all sessions, Revisions, Tutorials regarding to your daily schedule"
            />
          }
        />
      ) : (
        <List
          rows={[]}
          renderRow={() => null}
          keyOf={String}
          loading={strip.loading || subjects.loading}
          failed={strip.failed || subjects.failed}
          retry={() => void (semester ? subjects : strip).refresh()}
          empty={<EmptyState icon="calendar-alt" {...viewer.noSubjects} />}
        />
      )}
      <ProgressDialog open={resync.syncing} text="Sync in progress..." />
    </Screen>
  );
}
