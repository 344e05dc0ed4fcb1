import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getSyllabusOfSession } from '../requests';
import { type PlanningSession, subjectTitle } from '../sessions';
import { LectureDetails, type OpenedLecture } from './LectureDetails';
import { readSyllabus } from './syllabus';

/** The details of a lecture out of a day's list; the syllabus is asked for only when the lecture names topics. */
export function SessionDetails({ session, ...opened }: OpenedLecture & { onJoined: () => void }) {
  const learner = useLearner();
  const { inprogressTopicIdArray = [], completedTopicIdArray = [] } = session ?? {};
  const { subjectId, batchId, groupId, sessionSid } = session ?? {};
  const syllabus = useLoad({
    name: 'getSubjectSyllabus',
    input: { ...learner, subjectId, batchId, groupId, sessionSid },
    when: inprogressTopicIdArray.length + completedTopicIdArray.length > 0,
    ask: () => getSyllabusOfSession(learner, session as PlanningSession),
    read: readSyllabus,
  });
  return <LectureDetails {...opened} session={session} title={subjectTitle(session)} syllabus={syllabus} />;
}
