/*
 * Turns the portal's answers into tables of plain strings, ready to be drawn. Reports by semester
 * go through `semestersOf`, which walks years, streams and groups, and give one table for each
 * group found; the other answers give a single table, mostly with numbered lines. Where an answer
 * brings a list of ids beside its records, that list decides what shows and in which order, and
 * the records are looked up by id. Gaps are filled here with dashes or blanks, so that the drawing
 * code needn't know the answers.
 */
import type { Reply } from '@/api';
import { addUp, idsIn, listIn, type Paise, textIn, toPaise, toRupees, wordIn } from '@/basics';
import { rupees } from '@/components';

/** A part of a learner's record as it shows. */
export interface Table {
  /** Stays in place while the table is scrolled sideways. */
  title?: string;
  /** None where only the text shows. */
  columns: string[];
  /**
   * Each row needs as many cells as there are columns, since widths go by position.
   */
  rows: string[][];
  /** In place of the rows. */
  empty?: string;
}

type Stored = Record<string, unknown>;

/**
 * Null records are dropped because the readers destructure each one, which would throw on null.
 */
const recordsOf = (records: unknown) => listIn<Stored | null>(records).filter((record) => record !== null);
/**
 * `||` and not `??`, so that an empty text becomes a dash as well.
 */
const orDash = (value: unknown) => textIn(value) || '-';
/** Marks of nothing are none. */
const marksOrDash = (value: unknown) => (Number(value) === 0 ? '-' : orDash(value));
const trimmed = (value: unknown) => textIn(value).trim();

interface Semester {
  title: string;
  groupName: string;
  /**
   * Attendance, exams and assignments read `subjects`; only feedback reads `Feedback`.
   */
  group: { subjects?: unknown; Feedback?: unknown };
}

/** Each semester of a report, by year and department. */
function semestersOf({ data }: Reply): Semester[] {
  // Reports name the order of years in two ways. A year that is in the object but not in this list
  // doesn't show.
  return idsIn(data?.sortedIdArray ?? data?.sortedarray).flatMap((yearId) => {
    const year = data?.academicyearobject?.[String(yearId)];
    return idsIn(year?.sortedStreamArray).flatMap((streamId) => {
      const stream = year?.streamObject?.[String(streamId)];
      return idsIn(stream?.sortedGroupArray).flatMap((groupId) => {
        // A listed group may have no record. The steps up to the title bear that, and the group is
        // then left out.
        const group = stream?.groupObject?.[String(groupId)];
        const groupName = trimmed(group?.groupName);
        const title = [year?.academicyear, stream?.streamName, groupName].map(textIn).join(' | ');
        return group ? [{ title, groupName, group }] : [];
      });
    });
  });
}

/** The mean of percentages with two decimals; what is no number doesn't count. */
export function averageOf(percentages: readonly unknown[]) {
  // In ten-thousandths, so that halves are exact.
  const parts = percentages
    .map((one) => Number.parseFloat(textIn(one)))
    .filter(Number.isFinite)
    .map((one) => Math.round(one * 10_000));
  // For "66.67" and "50" the parts are 666700 and 500000, their mean is 583350, and a hundredth of
  // it, 5833.5, rounds up to 5834, so the result is "58.34". Without any number it is undefined,
  // as a mean of nothing would be NaN.
  return parts.length > 0 ? (Math.round(addUp(parts) / parts.length / 100) / 100).toFixed(2) : undefined;
}

/**
 * A semester without subjects keeps its title but has no columns, so only the text shows below it.
 * The average stands in a last row, padded with blanks to the five columns.
 */
export const readAttendance = (reply: Reply): Table[] =>
  semestersOf(reply).map(({ title, group }) => {
    const subjects = recordsOf(group.subjects);
    if (subjects.length === 0)
      return { title, columns: [], rows: [], empty: 'No attendance data available for this group.' };
    // Taken from the raw percentages, before missing ones turn into dashes.
    const average = averageOf(subjects.map(({ Percentage }) => Percentage));
    return {
      title,
      columns: ['Subject', 'Attendance Linked Sessions', 'Present', 'Absent', 'Percentage'],
      rows: [
        ...subjects.map(({ subjectName, total_lectures, Present, Absent, Percentage }) =>
          [subjectName, total_lectures, Present, Absent, Percentage].map(orDash),
        ),
        ...(average === undefined ? [] : [['Average', '', '', '', average]]),
      ],
    };
  });

/**
 * An id without a record gives an empty object instead of being skipped, so the caller decides
 * whether that makes a row.
 */
const entriesOf = (order: unknown, entries: unknown) =>
  idsIn(order).map((id) => (entries as Record<string, Stored | undefined>)?.[String(id)] ?? {});

/**
 * `none` stands for a missing course code and fills the exam cells of a course without exams; the
 * online and offline readers differ in nothing else.
 */
const readExams =
  (none: string) =>
  (reply: Reply): Table[] =>
    semestersOf(reply).map(({ title, groupName, group }) => ({
      title,
      columns: ['Course Code', 'Course Name', 'Exam', 'Date', 'Marks', 'Obtained', '%'],
      rows: recordsOf(group.subjects).flatMap(({ CourseCode, CourseName, SortedExamIdArray, Exams }) => {
        const course = [textIn(CourseCode) || none, textIn(CourseName)];
        const exams = entriesOf(SortedExamIdArray, Exams).map((exam) =>
          [exam.ExamTitle, exam.ExamDate, exam.TotalScore, exam.ObtainedMarks, exam.Percentage].map(textIn),
        );
        // A course without exams still gets one row: two course cells and five fillers for the
        // seven columns. The text for an empty table therefore shows only when the semester has no
        // subjects.
        return (exams.length > 0 ? exams : [Array(5).fill(none)]).map((cells) => [...course, ...cells]);
      }),
      empty: `Exam Data is not available for any subject of ${groupName}.`,
    }));

export const readOnlineExams = readExams('');
export const readOfflineExams = readExams('-');

export const readAssignments = (reply: Reply): Table[] =>
  semestersOf(reply).map(({ title, groupName, group }) => ({
    title,
    columns: ['Subject', 'Assignment', 'Date', 'Total Score', 'Obtained Score', 'Percentage'],
    rows: recordsOf(group.subjects).flatMap(({ subjectName, SortedAssignmentIdArray, Assignment }) => {
      // A zero in these four shows as a dash, while the percentage isn't put to that test.
      const given = entriesOf(SortedAssignmentIdArray, Assignment).map((one) => [
        ...[one.AssignmentTitle, one.AssignmentDate, one.TotalScore, one.ObtainedMarks].map(marksOrDash),
        orDash(one.percentage),
      ]);
      // The subject is named in its first row only: with three assignments, the second and third
      // rows begin with a blank. A subject without any gets one row of dashes.
      return (given.length > 0 ? given : [Array(5).fill('-')]).map((cells, at) => [
        at === 0 ? textIn(subjectName) : '',
        ...cells,
      ]);
    }),
    empty: `Assignment Data is not available for any subject of ${groupName}.`,
  }));

/**
 * Feedback hangs on the semester itself, not on its subjects, so there is one row for each record.
 */
export const readFeedback = (reply: Reply): Table[] =>
  semestersOf(reply).map(({ title, groupName, group }) => ({
    title,
    columns: ['Title', 'Type', 'Details', 'Status'],
    rows: recordsOf(group.Feedback).map(({ FeedbackTitle, FeedbackType, FeedbackDetails, Status }) => [
      textIn(FeedbackTitle),
      textIn(FeedbackType),
      orDash(FeedbackDetails),
      textIn(Status),
    ]),
    empty: `Feedback Data is not available for any subject of ${groupName}.`,
  }));

const notAdded = 'Data not added yet.';

/** One table whose lines are counted. */
const counted = (columns: string[], rows: string[][], empty = notAdded): Table[] => [
  { columns: ['Sr. No.', ...columns], rows: rows.map((cells, at) => [String(at + 1), ...cells]), empty },
];

/** The same, of which nothing but the text shows while it has no lines. */
const countedIfAny = (columns: string[], rows: string[][], empty = notAdded): Table[] =>
  rows.length > 0 ? counted(columns, rows) : [{ columns: [], rows, empty }];

/**
 * Drops ids that have no record; they would otherwise become numbered lines without content.
 */
const inOrder = ({ data }: Reply, order: unknown) =>
  entriesOf(order, data).filter((one) => Object.keys(one).length);

/**
 * The order is under `SortedIdArray` here, with a capital, but under `sortedIdArray` for loans and
 * events.
 */
export const readMeetings = (reply: Reply) =>
  countedIfAny(
    ['Agenda', 'Date / Time', 'Mentor', 'Remark'],
    inOrder(reply, reply.SortedIdArray).map(({ agenda, date, mentor_name, remark }) =>
      [agenda, date, mentor_name, remark].map(orDash),
    ),
  );

/**
 * Uses `counted`, so the column heads stay visible even when nothing was issued.
 */
export const readLoans = (reply: Reply) =>
  counted(
    [
      'Title',
      'Author',
      'Accession Details',
      'Category',
      'Issued Under Policy',
      'Issue Date',
      'Due Date',
      'Return Date',
      'Damaged / Lost Fine',
      'Late Fine',
      'Total Fine',
    ],
    inOrder(reply, reply.sortedIdArray).map((loan) =>
      [
        loan.title,
        loan.author,
        `${textIn(loan.accession_series)} - ${textIn(loan.accessionnumber)}`,
        loan.category_name,
        loan.policyName,
        loan.issued_date,
        loan.due_date,
        loan.return_date,
        loan.damaged_fine,
        loan.late_fine,
        loan.total_fine,
      ].map(textIn),
    ),
  );

/**
 * No list of ids is read here: the courses keep the order in which `data` holds them.
 */
export const readCourses = ({ data }: Reply) =>
  counted(
    ['Course', 'Status', 'Completed on'],
    recordsOf(data).map(({ CourseName, status, readableDate }) => [
      textIn(CourseName),
      textIn(status),
      orDash(readableDate),
    ]),
  );

/**
 * The date is trimmed before the test, so one made of spaces also becomes a dash.
 */
export const readEvents = (reply: Reply) =>
  counted(
    ['Event Title', 'Event Type', 'Category', 'Date'],
    inOrder(reply, reply.sortedIdArray).map(({ eventName, eventType, eventCategory, StartDate }) => [
      textIn(eventName),
      textIn(eventType),
      textIn(eventCategory),
      trimmed(StartDate) || '-',
    ]),
  );

/**
 * Each record holds a list of interviews, and all of them are put into one table. The rounds share
 * a cell, one line each, as in "Aptitude | 3 May |". A status of "placed" puts a trophy before the
 * opening.
 */
export const readInterviews = ({ data }: Reply) =>
  countedIfAny(
    ['Opening', 'Organization', 'Location', 'Type', 'Round'],
    recordsOf(data)
      .flatMap(({ InterviewData }) => recordsOf(InterviewData))
      .map(({ OpeningName, OrganizationName, Location, Type, Rounds, applicantStatus }) => [
        `${wordIn(applicantStatus) === 'placed' ? '🏆 ' : ''}${textIn(OpeningName)}`,
        textIn(OrganizationName),
        textIn(Location),
        textIn(Type),
        recordsOf(Rounds)
          .map(({ RoundName, RoundDate }) => `${textIn(RoundName)} | ${trimmed(RoundDate)} |`)
          .join('\n'),
      ]),
    'No interview details found for the student.',
  );

/** The heads of all fee structures, wherever in the answer they stand. */
function feeHeadsIn(value: unknown): Stored[] {
  // Ends the descent at texts, numbers and null. Arrays are walked like objects, and once a
  // `feeHeadList` is found its records are taken without searching inside them.
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, member]) =>
    name === 'feeHeadList' ? recordsOf(member) : feeHeadsIn(member),
  );
}

/** An amount never breaks at the end of its line. */
const inOneLine = (paise: Paise) => rupees(toRupees(paise)).replaceAll(' ', '\u00a0');

/**
 * The whole reply is searched, not just `data`, because the lists may be nested anywhere.
 */
export const readFees = (reply: Reply): Table[] => [
  {
    columns: ['Type', 'Head', 'Total Amount', 'Concession', 'Paid Amount', 'Balance Amount'],
    rows: feeHeadsIn(reply).map(({ type, feeHeadName, headAmount, concession, amountPaid }) => {
      // Worked out in paise and turned into rupees only for display: a head of 5000 rupees with
      // 3000 paid leaves 2000.
      const balance = toPaise(headAmount) - toPaise(amountPaid);
      const amounts = [toPaise(headAmount), toPaise(concession), toPaise(amountPaid), balance];
      return [textIn(type), textIn(feeHeadName), ...amounts.map(inOneLine)];
    }),
    empty: notAdded,
  },
];
