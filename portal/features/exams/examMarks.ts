/*
 * Answers the result analysis request from a fixed table of marks. The table is built once, when
 * the module loads; the handler filters it by learner and subject through marksIn and renames the
 * fields for the reply. Marks stay strings all the way, because a row may hold 'Absent' in place
 * of a number.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { sameId } from '#portal/lists';

interface Marks {
  learnerId: string;
  subjectId: string;
  exam: string;
  marks: string;
  outOf: string;
}

const marks = (learnerId: string, subjectId: string, exams: [exam: string, marks: string, outOf: string][]) =>
  exams.map(([exam, marks, outOf]): Marks => ({ learnerId, subjectId, exam, marks, outOf }));

/** Marks of exams that were written on paper. */
const allMarks = [
  ...marks('4117', '7002', [['Term-end examination', '61', '80']]),
  ...marks('4117', '7101', [
    ['First internal test', '18', '25'],
    ['Second internal test: normal forms, transactions and recovery', '21.5', '25'],
    ['Term-end examination', 'Absent', '80'],
  ]),
  ...marks('4117', '7102', [['Practical examination', '42', '50']]),
  ...marks('4302', '7300', [['Workshop journal', '17', '20']]),
  ...marks('4302', '7301', [
    ['First internal test', '14', '25'],
    ['Drawing sheets', '19', '20'],
  ]),
  ...marks('7045', '7801', [['Annual examination', '71', '100']]),
  ...marks('7045', '7901', [['Unit test 1', '19', '20']]),
];

/**
 * Takes raw payload values, as both ids are compared through sameId. A pair without marks gives an
 * empty array.
 */
export const marksIn = (learner: unknown, subject: unknown) =>
  allMarks.filter(({ learnerId, subjectId }) => sameId(learnerId, learner) && sameId(subjectId, subject));

/**
 * The data is an object keyed from 1, not an array: learner 4117 with subject 7101 gets the keys
 * 1, 2 and 3 in table order.
 */
export const examMarks: Handlers = {
  'api-app/resultAnalysis/resultAnalysis.php': {
    getResultAnalysisStudentAssignedExamDetails: own(
      'studentId',
      ({ payload }) =>
        ok({
          data: Object.fromEntries(
            marksIn(payload.studentId, payload.subject_id).map(({ exam, marks, outOf }, place) => [
              place + 1,
              { examname: exam, assignedMarks: marks, totalmarks: outOf },
            ]),
          ),
        }),
      'parents',
    ),
  },
};
