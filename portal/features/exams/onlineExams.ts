/*
 * Serves a learner's way through an online exam: the list, the questions, the start, saving and
 * submitting, and the look back at the answers. Each handler finds its exams in onlineExamPapers
 * and reaches the learner's record through attemptOf, and that record carries the state from one
 * request to the next. Saving replaces the stored answers until a final submission closes the
 * attempt. Only after that can the answers be reviewed, and only in exams that show them.
 */
import { type Handlers, ok, open, refused } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { dayAndTime, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { type ExamAttempt, type ExamQuestion, type OnlineExam, onlineExamPapers } from './examPapers';

/**
 * Turns the 24-hour time into a 12-hour one. The remainder is 0 at midnight and at noon, which
 * must read 12: 0:05 gives '12:05 am', 12:30 gives '12:30 pm' and 15:07 gives '3:07 pm'.
 */
const clock = (date: Date) => {
  const [hours = 0, minutes = 0] = time(date).split(':').map(Number);
  return `${hours % 12 || 12}:${String(minutes).padStart(2, '0')} ${hours < 12 ? 'am' : 'pm'}`;
};

/**
 * Returns the stored record itself, so callers change the attempt by assigning to its fields. The
 * first access creates an empty record, even when the exam is merely listed; an attempt therefore
 * counts as started or handed in by its fields, not by its existence. String lets 4117 and '4117'
 * reach the same record.
 */
const attemptOf = (exam: OnlineExam, learnerId: unknown): ExamAttempt => {
  exam.attempts[String(learnerId)] ??= {};
  return exam.attempts[String(learnerId)] as ExamAttempt;
};

/** Why nobody may start the exam now; nothing when it is open. */
function closedText({ opens, closes }: OnlineExam, now: Date) {
  // Both comparisons are strict, so the exam is open at the very moment of opening and of closing.
  if (now < opens) return `The exam starts on ${readableDay(opens)} at ${clock(opens)}.`;
  return now > closes ? `The exam ended on ${readableDay(closes)} at ${clock(closes)}.` : '';
}

/**
 * Flattens an exam and one learner's attempt into the strings and flags of the reply. Whether a
 * start is allowed follows from the dates alone; that the exam is handed in already shows in
 * completionStatus.
 */
function examRecord(world: World, exam: OnlineExam, learnerId: unknown) {
  const attempt = attemptOf(exam, learnerId);
  const closed = closedText(exam, world.now());
  // A subject that the curriculum lacks gives an empty list of teachers instead of an error.
  const teachers = byId(curriculum(world).subjects, exam.subjectId)?.teacherIds ?? [];
  return {
    examId: exam.id,
    examName: exam.name,
    examSyllabus: exam.syllabus,
    subjectFaculties: teachers.flatMap((id) => {
      // Ids without a member of the faculty are dropped, since flatMap adds nothing for an empty
      // array.
      const teacher = byId(world.faculty, id);
      return teacher ? [{ FacultyName: fullName(teacher) }] : [];
    }),
    completionStatus: attempt.handedIn ? '1' : '0',
    viewStudentMarksAllowed: exam.showsMarks ? 'on' : 'off',
    viewStudentPerformanceAllowed: exam.showsAnswers ? 'on' : 'off',
    obtainedScore: String(attempt.score ?? ''),
    examMarks: String(exam.marks),
    duration: String(exam.duration),
    negativeMarking: exam.negative,
    examStartDate: readableDay(exam.opens),
    startTime: clock(exam.opens),
    endTime: clock(exam.closes),
    startTimeUnFormatted: time(exam.opens),
    studentExamStartTime: attempt.startedAt ? dayAndTime(attempt.startedAt) : '0000-00-00 00:00:00',
    displayQuestionNumber: String(exam.questions.length),
    strictMode: exam.strict ? 'on' : 'off',
    allowStartExam: !closed,
    accessErrorMessage: closed,
    mobileAccess: exam.onlyOnComputers ? '1' : '0',
  };
}

const address = (world: World, picture?: string) => (picture ? world.url(`pictures/exams/${picture}`) : '');

const questionRecord = (world: World, { kind, text, picture, marks, options }: ExamQuestion) => ({
  question: { qType: kind, qText: text, qImage: address(world, picture) },
  marks,
  shuffle_answers: kind === 'SINGLE-CHOICE' ? '1' : '0',
  answers: options.map((option) => ({
    aUID: option.id,
    aText: option.text,
    aImage: address(world, option.picture),
    aStatus: option.right ? 'T' : 'F',
  })),
});

/**
 * Joins a question with the saved answer to it. A question missing from the saved answers has no
 * marked options and gets '0.00', like a wrong one.
 */
function reviewedQuestion(world: World, question: ExamQuestion, { performance = [] }: ExamAttempt) {
  const given = performance.find(({ q }) => q === question.id);
  const right = question.options.filter((option) => option.right).map(({ id }) => id);
  // The saved answer to a ONE-WORD question is the typed text, but the reply lists option ids. A
  // right word is therefore replaced by the id of the accepted option, and a wrong one leaves the
  // list empty: in exam 3105 'sql' for question 240 comes back as option 241.
  const typed = given?.s === 'c' ? right : [];
  return {
    question: {
      queText: question.text,
      queImage: address(world, question.picture),
      queType: question.kind,
      question_type_for_display: question.kind.replace('-', ' ').toLowerCase(),
    },
    answer: question.options.map((option) => ({
      ansId: option.id,
      ansText: option.text,
      ansImage: address(world, option.picture),
      status: option.right ? 'T' : 'F',
    })),
    learner_marked_answers: question.kind === 'ONE-WORD' ? typed : (given?.a ?? []),
    question_marks: question.marks,
    obtained_marks: given?.s === 'c' ? question.marks : '0.00',
  };
}

const examOf = (world: World, id: unknown) => byId(onlineExamPapers(world), id);
/**
 * Ids that look like whole numbers are enumerated in ascending order, whatever the order of the
 * list. Where the order of the questions matters, the reply carries it separately as the array
 * shuffleQid.
 */
const keyed = <T extends { id: string }>(list: T[], record: (item: T) => object) =>
  Object.fromEntries(list.map((item) => [item.id, record(item)]));

/** Exams that learners sit in the application. An auto-save fills an attempt, the first submission closes it. */
export const onlineExams: Handlers = {
  'api-app/instructor/onlineExam.php': {
    getStudentGroupAndBatchwiseOnlineExams: open(({ payload, world }) => {
      // Filters by subject only, so exams that are over or not open yet are listed too.
      const exams = onlineExamPapers(world).filter(({ subjectId }) => sameId(subjectId, payload.courseId));
      return ok({ data: keyed(exams, (exam) => examRecord(world, exam, payload.studentId)) });
    }),
    getStudentAssignedOnlineExamQuestionList: open(({ payload, world }) => {
      const exam = examOf(world, payload.examId);
      if (!exam) return refused('There is no such exam.');
      // Performance is undefined until the first save. The reply then has an empty userSelection
      // and isAutoSaved 'false', and after a save it returns the answers so that the learner can
      // go on.
      const { performance, remainingTime = '' } = attemptOf(exam, payload.studentId);
      return ok({
        data: keyed(exam.questions, (question) => questionRecord(world, question)),
        shuffleQid: exam.questions.map(({ id }) => id),
        configurationFlag: exam.configuration ? 'enable' : 'disable',
        configuration: exam.configuration ?? [],
        userSelection: performance ? JSON.stringify(performance) : '',
        isAutoSaved: String(performance !== undefined),
        remainingTime,
      });
    }),
    updateStudentOnlineExamStartTime: open(({ payload, world }) => {
      const exam = examOf(world, payload.examId);
      if (!exam) return refused('There is no such exam.');
      // Keeps the first start time, so opening the exam again does not restart the clock.
      attemptOf(exam, payload.studentId).startedAt ??= world.now();
      return ok();
    }),
    submitOnlineExam: open(({ payload, world }) => {
      const exam = examOf(world, payload.examId);
      if (!exam) return refused('There is no such exam.');
      const attempt = attemptOf(exam, payload.studentId);
      if (attempt.handedIn) return refused('You have already submitted this exam.');
      // The answers arrive as JSON text. Parsing comes before the other assignments, so text that
      // cannot be parsed throws while the attempt is still as it was.
      attempt.performance = JSON.parse(payload.performance);
      attempt.score = payload.score;
      attempt.remainingTime = payload.remainingTime;
      // With any other submissionType this was just a save, and the next request may overwrite it.
      if (payload.submissionType === 'submit') attempt.handedIn = world.now();
      return ok({ message: 'Your exam has been submitted successfully.' });
    }),
    getOnlineExamLearnerPerformance: open(({ payload, world }) => {
      // This request spells its keys examid and learnerid, unlike the others with examId and
      // studentId.
      const exam = examOf(world, payload.examid);
      const attempt = exam && attemptOf(exam, payload.learnerid);
      // An unknown exam, an attempt that is not handed in and an exam that hides its answers all
      // get the same refusal.
      if (!attempt?.handedIn || !exam?.showsAnswers) return refused('The answers are not open yet.');
      return ok({
        data: keyed(exam.questions, (question) => reviewedQuestion(world, question, attempt)),
        total_obtained_score: String(attempt.score),
      });
    }),
  },
};
