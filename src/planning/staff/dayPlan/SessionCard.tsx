import { Menu, openLink } from '@/components';
import { go } from '@/navigation';
import { IconButton } from '../../shared/IconButton';
import { LectureCard } from '../../shared/LectureCard';
import { completionMark, isCanceled, kindLine } from '../../shared/progress';
import type { useEditGate } from '../changes/useEditGate';
import type { useSessionChanges } from '../changes/useSessionChanges';
import { absentStudents } from '../model/attendance';
import { type PlanningSession, timesOf } from '../model/sessions';

interface Props {
  session: PlanningSession;
  /** This device has marks of its attendance that the portal doesn't. */
  unsaved: boolean;
  edit: ReturnType<typeof useEditGate>['sessionRulesAndRedirect'];
  changes: ReturnType<typeof useSessionChanges>;
  transfer: (session: PlanningSession) => void;
}

/** One session of the teacher's day, with what can be done about it. */
export function SessionCard({ session, unsaved, edit, changes, transfer }: Props) {
  const { course, attendance, meetingLink, completionStatus } = session;
  const { subjectType, subjectName, subjectChoice, semesterName, batchName, streamName } = course;
  const semester = batchName ? `${semesterName} (${batchName})` : semesterName;
  const times = timesOf(session);
  const attend = () => edit(session, 'UpdateAttendence');
  const menu = [
    {
      label: 'Update Lecture Details',
      icon: 'edit',
      onPress: () => edit(session, 'UpdateSessionScreen'),
    },
    { label: 'Update Attendance', icon: 'user-check', onPress: attend },
    { label: 'Attendance QR', icon: 'qrcode', onPress: () => edit(session, 'AttendanceQrScreen') },
    { label: 'Transfer Session', icon: 'exchange-alt', onPress: () => transfer(session) },
    ...(completionStatus === 'completed'
      ? []
      : [
          {
            label: 'Cancel Session',
            icon: 'times-circle',
            danger: true,
            onPress: () => changes.cancel(session),
          },
        ]),
    { label: 'Link Session to Zoom', icon: 'video', onPress: () => changes.link(session) },
    { label: 'Delete Session', icon: 'trash-alt', danger: true, onPress: () => changes.remove(session) },
  ];

  return (
    <LectureCard
      open={() => void go('LectureList', { items: course, sessionId: session.sessionId })}
      heading={times}
      title={subjectType && subjectName}
      facts={{
        topics: session.topics,
        group: [subjectType && semester, streamName].filter(Boolean).join(' | '),
        attendance: absentStudents(attendance),
        kind: kindLine(subjectChoice, subjectType, session.sessionType),
      }}
      marks={unsaved ? [{ word: 'Marks not saved yet', tone: 'amber', icon: 'exclamation-circle' }] : []}
      state={completionMark(session)}
      actions={isCanceled(session) ? [] : [{ label: 'Attendance', icon: 'user-check', onPress: attend }]}
      end={
        <>
          {!!meetingLink && (
            <IconButton label="Open online meeting" icon="video" onPress={() => void openLink(meetingLink)} />
          )}
          <Menu label={`More, ${subjectName}, ${times}`} items={menu} />
        </>
      }
    />
  );
}
