import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getSyllabusOfSession } from '../requests';
import { LectureDetails, type OpenedLecture } from './LectureDetails';

/** The details of a lecture out of a day's list; the syllabus is asked for only when the lecture names topics. */
export function SessionDetails({ session, ...opened }: OpenedLecture & { onJoined: () => void }) {
  const account = useLearner();
  const topics = session && [...session.topicsInProgress, ...session.topicsCompleted];
  const syllabus = useLoad({
    ...getSyllabusOfSession(account, session),
    when: !!topics?.length,
  });
  return (
    <LectureDetails {...opened} session={session} title={session?.subjectName ?? ''} syllabus={syllabus} />
  );
}
