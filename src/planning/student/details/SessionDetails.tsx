import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getSyllabusOfSession } from '../requests';
import { subjectTitle } from '../sessions';
import { LectureDetails, type OpenedLecture } from './LectureDetails';

/** The details of a lecture out of a day's list; the syllabus is asked for only when the lecture names topics. */
export function SessionDetails({ session, ...opened }: OpenedLecture & { onJoined: () => void }) {
  const account = useLearner();
  const { inprogressTopicIdArray = [], completedTopicIdArray = [] } = session ?? {};
  const syllabus = useLoad({
    ...getSyllabusOfSession(account, session),
    when: inprogressTopicIdArray.length + completedTopicIdArray.length > 0,
  });
  return <LectureDetails {...opened} session={session} title={subjectTitle(session)} syllabus={syllabus} />;
}
