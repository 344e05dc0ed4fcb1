import { useInstituteTime } from '@/api';
import { textIn } from '@/basics';
import { Dialog, Row, Text } from '@/components';
import { barredText, elapsedMinutes, hasStarted, isStrict, type OnlineExamItem } from './exams';
import { negativeMarking } from './scoring';

interface Props {
  /** Nothing: the details are closed. */
  exam?: OnlineExamItem;
  onClose: () => void;
  onStart: (exam: OnlineExamItem) => void;
}

/** What a learner should know before an exam, and the way into it, or why there is none. */
export function ExamDetails({ exam, onClose, onStart }: Props) {
  const now = useInstituteTime();
  const barred = exam && barredText(exam, now);
  return (
    <Dialog
      open={exam !== undefined}
      onClose={onClose}
      title="Exam Details"
      action={exam && barred === undefined ? { label: 'Start', onPress: () => onStart(exam) } : undefined}
      cancel={{ label: 'Cancel', onPress: onClose }}
    >
      {exam && <Rows exam={exam} now={now} />}
      {!!barred && <Text tone="red">{barred}</Text>}
    </Dialog>
  );
}

function Rows({ exam, now }: { exam: OnlineExamItem; now: Date }) {
  const { duration, startTime, endTime } = exam;
  const elapsed = elapsedMinutes(exam, now);
  const isRunning = isStrict(exam) && !hasStarted(exam) && elapsed >= 0;
  return (
    <>
      <Row label="Title " value={exam.examName} />
      <Row label="Syllabus" value={exam.examSyllabus} />
      <Row label="Duration " value={`${duration} Minutes`} />
      {isRunning && (
        <Row label="Available time" value={`${Math.max(0, Number(duration) - elapsed)} Minutes`} />
      )}
      <Row label="Marks " value={textIn(exam.examMarks)} />
      <Row label="Negative Marking" value={negativeMarking[exam.negativeMarking]?.label} />
      <Row label="Date" value={exam.examStartDate} />
      <Row
        label="Access Time"
        value={`${textIn(startTime).toUpperCase()} TO ${textIn(endTime).toUpperCase()}`}
      />
    </>
  );
}
