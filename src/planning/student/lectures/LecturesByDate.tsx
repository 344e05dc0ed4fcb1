import { useState } from 'react';
import { Image } from 'react-native';
import { useInstituteTime, useLoad, useReturn } from '@/api';
import { writeDay } from '@/basics';
import { Button, EmptyState, Screen } from '@/components';
import picture from '@/images/academicPlaning/Teacherstudent.png';
import { go } from '@/navigation';
import { kindLine } from '../../shared/progress';
import { WeekStrip } from '../../shared/WeekStrip';
import { SessionDetails } from '../details/SessionDetails';
import { useLearner } from '../learner';
import { getSessionsOfDay } from '../requests';
import type { LearnerSession } from '../sessions';
import { classTime } from '../times';
import { useAttendanceDisplay } from '../useAttendanceDisplay';
import { viewers } from '../viewers';
import { LectureList } from './LectureList';
import { useDefaultSemester } from './useDefaultSemester';

function textsOf(session: LearnerSession) {
  const { start, end, subjectType, semesterName = '', batchName } = session;
  return {
    heading: classTime(start, end),
    title: subjectType && session.subjectName,
    facts: {
      group: subjectType && (batchName ? `${semesterName} (${batchName})` : semesterName),
      person: session.teacherName,
      kind: kindLine(session.subjectChoice, subjectType, session.sessionType),
    },
  };
}

/** The lectures of one day, of the learner or of a parent's child. */
export default function LecturesByDate() {
  const account = useLearner();
  const viewer = viewers[account.kind];
  const today = writeDay(useInstituteTime());
  const [picked, setPicked] = useState<string>();
  const day = picked ?? today;
  useReturn(() => {
    if (!viewer.keepsDay) setPicked(undefined);
  });

  const { semester, noSemester, refresh: refreshSemester } = useDefaultSemester();
  const { displayed, refresh: refreshDisplay } = useAttendanceDisplay(semester, noSemester);
  const needsSemester = account.kind === 'learner' && !semester;
  const load = useLoad({
    ...getSessionsOfDay(account, day),
    when: !needsSemester,
    onReturn: viewer.keepsDay || picked === undefined,
  });
  const refresh = () => Promise.all([load.refresh(), refreshSemester(), refreshDisplay()]);

  return (
    <Screen
      ownScroll
      footer={
        viewer.takesPart &&
        day === today && (
          <Button full icon="qrcode" label="Scan Attendance QR" onPress={() => void go('QRAttendence')} />
        )
      }
    >
      <WeekStrip day={day} today={today} onChange={setPicked} />
      <LectureList
        sessions={load.value ?? []}
        listOf={day}
        load={{ ...load, refresh }}
        card={(session) => ({
          ...textsOf(session),
          marks: viewer.marksOfDay(session, account, displayed),
        })}
        details={(opened) => <SessionDetails {...opened} onJoined={() => void load.refresh()} />}
        empty={
          <EmptyState
            picture={<Image source={picture} style={{ width: 216, height: 180 }} resizeMode="contain" />}
            text={needsSemester ? viewer.noSemester : 'No lectures are planned for this day.'}
            action={
              needsSemester ? { label: 'Settings', onPress: () => void go('StudentSettings') } : undefined
            }
          />
        }
      />
    </Screen>
  );
}
