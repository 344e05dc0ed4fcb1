import { useState } from 'react';
import { Image, View } from 'react-native';
import { useInstituteTime, useLoad, useReturn } from '@/api';
import { formatDate, sameId, show, toast, writeDay } from '@/basics';
import { EmptyState, List, ProgressDialog, Screen, space } from '@/components';
import picture from '@/images/academicPlaning/Teacherstudent.png';
import { FacultyAcademicYearSelection } from '@/institute';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { isCanceled } from '../../shared/progress';
import { WeekStrip } from '../../shared/WeekStrip';
import { useUnsavedSessions } from '../attendance/unsavedMarks';
import { useEditGate } from '../changes/useEditGate';
import { useSessionChanges } from '../changes/useSessionChanges';
import type { SessionKind } from '../model/sessionRules';
import type { PlanningSession } from '../model/sessions';
import { AddLecture } from '../newSession/AddLecture';
import { getCompleteListOfCourses } from '../newSession/requests';
import { getTimeTable } from '../requests';
import { TransferSession } from '../transfers/TransferSession';
import { SessionCard } from './SessionCard';
import { UnsavedMarks } from './UnsavedMarks';

const noSessions = (day: string, today: boolean) =>
  `No Sessions Created for ${formatDate(day, today ? 'D-MMMM YYYY' : 'D-MMMM-YYYY')}\nYou can create new sessions from orvastine web portal or android application from your Faculty Account.`;

/** A teacher's sessions of one day, in whatever streams: today's each time that one comes back. */
export function FacultyAcademicPlanning() {
  const today = writeDay(useInstituteTime());
  const [picked, setPicked] = useState<string>();
  const day = picked ?? today;
  const account = useAccount();
  const sessions = useLoad({ ...getTimeTable(account, day), onReturn: picked === undefined });
  const showToday = () => setPicked(undefined);
  useReturn(showToday);

  const { sessionRulesAndRedirect, loadingRule } = useEditGate('dayPlan');
  const changes = useSessionChanges('dayPlan');
  const unsaved = useUnsavedSessions();

  const [offered, setOffered] = useState<PlanningSession>();
  const transfer = (session: PlanningSession) =>
    isCanceled(session) ? show(toast("You can't transfer, Session is caneclled")) : setOffered(session);

  const add = (sessionType: SessionKind) => {
    void getCompleteListOfCourses(account);
    void go('SubjectSelection', { items: { sessionType } });
  };

  return (
    <Screen ownScroll footer={<AddLecture onChoose={add} />}>
      <WeekStrip day={day} today={today} onChange={setPicked} />
      <List
        key={day}
        rows={sessions.value ?? []}
        keyOf={({ sessionId }) => String(sessionId)}
        renderRow={(session) => (
          <SessionCard
            session={session}
            unsaved={unsaved.sessions.some(({ sessionId }) => sameId(sessionId, session.sessionId))}
            edit={sessionRulesAndRedirect}
            changes={changes}
            transfer={transfer}
          />
        )}
        header={
          <View style={{ gap: space.medium }}>
            <View style={{ flexDirection: 'row' }}>
              <FacultyAcademicYearSelection pill />
            </View>
            <UnsavedMarks
              sessions={unsaved.sessions.filter(({ date }) => date !== day)}
              onOpen={setPicked}
              onForget={unsaved.forget}
            />
          </View>
        }
        loading={sessions.loading}
        failed={sessions.failed}
        retry={() => void sessions.refresh()}
        refreshing={sessions.refreshing}
        refresh={() => (picked === undefined ? void sessions.refresh() : showToday())}
        empty={
          <EmptyState
            picture={<Image source={picture} style={{ width: 216, height: 180 }} resizeMode="contain" />}
            text={noSessions(day, picked === undefined)}
          />
        }
      />
      {offered && <TransferSession session={offered} onClose={() => setOffered(undefined)} />}
      <ProgressDialog open={loadingRule || changes.running} text="Please wait..." />
    </Screen>
  );
}
