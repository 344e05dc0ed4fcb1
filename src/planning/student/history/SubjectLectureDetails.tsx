import { useLoad } from '@/api';
import { LectureDetails, type OpenedLecture } from '../details/LectureDetails';
import { proposedSyllabus } from '../details/syllabus';
import { useLearner } from '../learner';
import { getSyllabus } from '../requests';
import type { LearnerSession } from '../sessions';
import type { LearnerSubject } from '../subjects/subjects';

interface Props extends OpenedLecture {
  subject: LearnerSubject;
  /** All lectures of the subject: the syllabus is spread over them. */
  sessions: LearnerSession[];
  onJoined: () => void;
}

/** The details of a lecture out of a subject's history. */
export function SubjectLectureDetails({ subject, sessions, ...opened }: Props) {
  const account = useLearner();
  const syllabus = useLoad({ ...getSyllabus(account, subject), when: opened.session !== undefined });
  const proposed = syllabus.value && proposedSyllabus(sessions, syllabus.value);
  return (
    <LectureDetails
      {...opened}
      title={subject.subject_name}
      syllabus={syllabus}
      proposed={proposed?.[String(opened.session?.sessionId)]}
    />
  );
}
