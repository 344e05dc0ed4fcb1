import { type ReactElement, useState } from 'react';
import { useInstituteTime } from '@/api';
import { List } from '@/components';
import type { Id } from '@/storage';
import { LectureCard, type LectureCardProps } from '../../shared/LectureCard';
import type { OpenedLecture } from '../details/LectureDetails';
import { useLearner } from '../learner';
import { StudentPoll } from '../polls/StudentPoll';
import { isRunning, type LearnerSession } from '../sessions';
import { viewers } from '../viewers';

interface Props {
  /** When all lectures are of one subject. */
  subjectId?: Id;
  sessions: LearnerSession[];
  /** The day or the semester of the lectures: each starts at the top. */
  listOf?: Id;
  load: {
    loading: boolean;
    failed: boolean;
    refreshing: boolean;
    refresh: () => unknown;
  };
  card: (session: LearnerSession) => Omit<LectureCardProps, 'actions' | 'running'>;
  details: (opened: OpenedLecture) => ReactElement;
  header?: ReactElement;
  empty: ReactElement;
}

/** Lectures one below the other, with what each of them opens. */
export function LectureList({ subjectId, sessions, listOf, load, card, details, header, empty }: Props) {
  const { takesPart } = viewers[useLearner().kind];
  const now = useInstituteTime();
  const [opened, setOpened] = useState<LearnerSession>();
  const [open, setOpen] = useState(false);
  const [polled, setPolled] = useState<LearnerSession>();

  const actions = (session: LearnerSession) => {
    const hasLinks = session.onlineClass !== undefined || session.recordings.length > 0;
    const details = {
      label: 'Details',
      icon: hasLinks ? 'video' : 'info-circle',
      onPress: () => {
        setOpened(session);
        setOpen(true);
      },
    };
    const polls = { label: 'Polls', icon: 'poll', onPress: () => setPolled(session) };
    return takesPart ? [polls, details] : [details];
  };

  return (
    <>
      <List
        key={listOf}
        rows={sessions}
        keyOf={({ sessionId }) => String(sessionId)}
        renderRow={(session) => {
          const running = isRunning(session, now);
          return <LectureCard {...card(session)} running={running} actions={actions(session)} />;
        }}
        header={header}
        empty={empty}
        loading={load.loading}
        failed={load.failed}
        refreshing={load.refreshing}
        refresh={load.refresh}
      />
      {details({ session: opened, open, onClose: () => setOpen(false) })}
      {polled && (
        <StudentPoll
          sessionId={polled.sessionId}
          subjectId={subjectId ?? polled.subjectId}
          sid={polled.streamId}
          groupId={polled.semesterId}
          batchId={polled.batchId}
          onClose={() => setPolled(undefined)}
        />
      )}
    </>
  );
}
