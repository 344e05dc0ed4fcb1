/*
 * Tells a mentor about one learner: attendance, marks, loans, courses, events, feedback, fees,
 * interviews and registration. Apart from the layout of the registration form, each answer passes
 * through `ofMentee`, which finds the learner named in the payload and refuses anyone but the
 * mentor. Reports by subject go on through `bySubject` to `report`, which nests them by year,
 * stream and group and calls back for the innermost part. Most replies are objects keyed by id,
 * and the nested ones add arrays of ids to carry the order.
 */
import { allAssignments } from '#portal/features/assignments/assignmentSets';
import { allCourses, enrolmentOf, learningStatus } from '#portal/features/courses/courseData';
import { allEvents, participantOf } from '#portal/features/events/eventData';
import { marksIn } from '#portal/features/exams/examMarks';
import { onlineExamPapers } from '#portal/features/exams/examPapers';
import { inRupees, structuresOf } from '#portal/features/fees/feeData';
import { copyWith, library, series } from '#portal/features/library/libraryData';
import { type Asked, type Handler, type Handlers, ok, only, type Reply, refused } from '#portal/handlers';
import { type Subject, subjectsOf } from '#portal/institute/courses';
import type { Learner } from '#portal/institute/people';
import { attendanceCounts } from '#portal/institute/teachingSessions';
import { byId, listed, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import type { World } from '#portal/world';

const notTheirs = 'Only the mentor of this learner can see this.';

/** For the mentor of the learner whom the payload names under `field`. */
const ofMentee = (field: string, answer: (learner: Learner, asked: Asked) => Reply): Handler =>
  only('faculty', (asked) => {
    // An unknown learner has no mentor to compare, so the reply is the same refusal as for another
    // mentor's learner.
    const learner = byId(asked.world.learners, asked.payload[field]);
    return learner?.mentorId === asked.account.id ? answer(learner, asked) : refused(notTheirs);
  });

/**
 * Of two rows with one id the later stays. Objects list whole-number keys in rising order whatever
 * the order of the rows, so callers that care about order send an array of ids too.
 */
const keyed = <T>(rows: T[], id: (row: T) => string, write: (row: T) => object) =>
  Object.fromEntries(rows.map((row) => [id(row), write(row)]));

interface Semester {
  yearId: string;
  groupId: string;
}

/** A learner's semesters by year and department, the latest year first, each with what `write` tells of it. */
function report(
  learner: Learner,
  { world, payload }: Asked,
  write: (semester: Semester) => object,
  order = 'sortedIdArray',
) {
  // An empty or absent filter takes in all of the learner's years or groups.
  const { selectedAcaYear: yearId, selectedGid: groupId } = payload;
  // The latest year comes first only as long as `learner.years` runs from the oldest. The
  // learner's own list isn't reordered.
  const years = learner.years.filter((year) => !yearId || sameId(year.yearId, yearId)).toReversed();
  const academicyearobject = keyed(
    years,
    (year) => year.yearId,
    (year) => {
      // Groups follow the order of the world's list, not of the learner's ids. A year that the
      // filter leaves without groups still appears, with empty lists.
      const groups = world.groups.filter(
        ({ id }) => year.groupIds.includes(id) && (!groupId || sameId(id, groupId)),
      );
      // Going through the streams, not the groups, lists a stream once even if several of the
      // groups belong to it.
      const streams = world.streams.filter(({ id }) => groups.some(({ streamId }) => streamId === id));
      return {
        academicyear: byId(world.years, year.yearId)?.label,
        sortedStreamArray: streams.map(({ id }) => id),
        streamObject: keyed(
          streams,
          ({ id }) => id,
          (stream) => ({
            streamName: stream.name,
            sortedGroupArray: groups.filter(({ streamId }) => streamId === stream.id).map(({ id }) => id),
            groupObject: keyed(
              groups,
              ({ id }) => id,
              ({ id, name }) => ({ groupName: name, ...write({ yearId: year.yearId, groupId: id }) }),
            ),
          }),
        ),
      };
    },
  );
  // `order` names the key that holds the year ids: `sortedarray` for attendance, the default for
  // the rest.
  return ok({ data: { [order]: years.map((year) => year.yearId), academicyearobject } });
}

/**
 * Rounds to two decimals: 2 of 3 gives 6667 / 100 = 66.67. A whole of 0 gives 0 and not NaN.
 */
const percent = (part: number, whole: number) =>
  whole > 0 ? String(Math.round((part / whole) * 10_000) / 100) : '0';

/** A report of what there is in each subject. */
const bySubject = (write: (subject: Subject, learner: Learner, world: World) => object, order?: string) =>
  ofMentee('studentid', (learner, asked) =>
    report(
      learner,
      asked,
      ({ yearId, groupId }) => ({
        subjects: keyed(
          subjectsOf(asked.world, learner, yearId).filter((subject) => subject.groupId === groupId),
          ({ id }) => id,
          (subject) => ({ subjectId: subject.id, ...write(subject, learner, asked.world) }),
        ),
      }),
      order,
    ),
  );

/**
 * Marks arrive as text, from online and offline exams alike. An empty mark, as for an exam handed
 * in but without a score, must not turn into 0 percent: Number('') is 0, so '-' takes its place,
 * gives NaN and leaves the percentage empty. A word instead of a mark does the same. A real '0'
 * isn't empty and gives 0, and 18 of 25 gives 72.
 */
const examsOf = (
  subject: Subject,
  exams: { id: string; title: string; date: string; total: string; obtained: string }[],
) => ({
  CourseCode: subject.code,
  CourseName: subject.name,
  SortedExamIdArray: exams.map(({ id }) => id),
  Exams: keyed(
    exams,
    ({ id }) => id,
    ({ title, date, total, obtained }) => ({
      ExamTitle: title,
      ExamDate: date,
      TotalScore: total,
      ObtainedMarks: obtained,
      Percentage: Number.isNaN(Number(obtained || '-')) ? '' : percent(Number(obtained), Number(total)),
    }),
  ),
});

/**
 * Sent for group 503 alone. The handler spreads the array into an object, so the forms go out
 * under the keys 0 and 1.
 */
const feedbackForms = [
  {
    FeedbackTitle: 'Teaching in this semester',
    FeedbackType: 'Course',
    FeedbackDetails: '',
    Status: 'Submitted',
  },
  {
    FeedbackTitle: 'Laboratories and workshops',
    FeedbackType: 'Activity',
    FeedbackDetails: 'Equipment, safety and the time at each bench',
    Status: 'Pending',
  },
];

/**
 * Keyed by the `aca_yr` of the payload and used for learner 4117 alone.
 */
const interviews: Record<string, object> = {
  12: {
    OpeningName: 'Software Engineer (Trainee)',
    OrganizationName: 'Deccan Data Systems',
    Location: 'Pune',
    Type: 'Job',
    applicantStatus: 'Placed',
    Rounds: {
      1: { RoundName: 'Aptitude test', RoundDate: '04 Nov 2026' },
      2: { RoundName: 'Interview', RoundDate: ' 11 Nov 2026 ' },
    },
  },
  11: {
    OpeningName: 'Summer internship',
    OrganizationName: 'Konkan Robotics',
    Location: 'Ratnagiri',
    Type: 'Internship',
    applicantStatus: 'Rejected',
    Rounds: { 1: { RoundName: 'Interview', RoundDate: '12 Mar 2026' } },
  },
};

const component = (id: string, componentText: string, componentType = 'text') => ({
  id,
  componentType,
  configuration: { componentText },
});

/**
 * The component ids link the form to the answers: `registrationOf` files the first name under d101
 * and so on, so the two must change together.
 */
const registrationForm = {
  1: {
    configuredComponents: {
      1: component('d101', 'First Name'),
      2: component('d102', 'Last Name'),
      3: component('d104', 'Gender'),
      4: component('d105', 'Date of Birth'),
      5: component('d106', 'Mobile Number'),
      6: component('d107', 'E-mail'),
    },
  },
  2: {
    configuredComponents: {
      1: component('c1947', 'Languages'),
      2: component('c1948', 'Bank Account'),
      3: component('d120', 'Photograph', 'attachment'),
    },
  },
  3: { configuredComponents: [] },
};

/** What the registration form holds about a learner; the institute's search for learners answers with it. */
export function registrationOf(asked: Asked): Reply {
  // Builds the handler on the spot, so this search passes the same mentor check as the other
  // reports though its payload has another shape.
  const answer = ofMentee('studentId', (learner, { world }) => {
    // The optional steps below allow for a learner without a current year.
    const year = learner.years.find(({ yearId }) => byId(world.years, yearId)?.current);
    // The default group wins, and without one the year's first group is taken.
    const group = byId(world.groups, year?.defaultGroupId ?? year?.groupIds[0]);
    const values = {
      d101: learner.firstName,
      d102: learner.lastName,
      d104: learner.gender,
      d105: learner.dateOfBirth,
      d106: learner.mobileNumber,
      d107: learner.email,
      c1947: ['Marathi', 'Hindi', 'English'],
      c1948: { studentBankDetails: { bank_name: 'Sahyadri Co-operative Bank', ifscCode: 'SHYD0000117' } },
      streamName: byId(world.streams, group?.streamId)?.name,
      groupName: group?.name,
      yearText: byId(world.years, year?.yearId)?.label,
      student_user_id: learner.textId,
      Registered_on: '14 Jul 2024',
    };
    return ok({ data: { displayData: { [learner.id]: values } } });
  });
  // The search sends a list of ids, but only the first is answered. The new payload holds just the
  // field that `ofMentee` reads here.
  const [studentId] = asked.payload.studentIdArray;
  return answer({ ...asked, payload: { studentId } }) as Reply;
}

/** A learner's record across the institute, for the mentor. */
export const learnerRecord: Handlers = {
  'api-app/academicPlanning/session.php': {
    getlearnerattendance: bySubject((subject, learner, world) => {
      // The total is the sum of these two counts: 18 present and 6 absent give 24 lectures and 75
      // percent.
      const { present, absent } = attendanceCounts(world, learner, subject.id);
      return {
        subjectName: subject.name,
        total_lectures: present + absent,
        Present: present,
        Absent: absent,
        Percentage: percent(present, present + absent),
      };
    }, 'sortedarray'),
  },
  'api-app/instructor/onlineExam.php': {
    getLearnerExamDetails: bySubject((subject, learner, world) =>
      examsOf(
        subject,
        onlineExamPapers(world)
          .filter((exam) => exam.subjectId === subject.id && exam.attempts[learner.id]?.handedIn)
          .map(({ id, name, opens, marks, attempts }) => ({
            id,
            title: name,
            date: readableDay(opens),
            total: String(marks),
            obtained: String(attempts[learner.id]?.score ?? ''),
          })),
      ),
    ),
  },
  'api-app/instructor/offlineExam.php': {
    getLearnerOfflineExamDetails: bySubject((subject, learner) =>
      examsOf(
        subject,
        marksIn(learner.id, subject.id).map(({ exam, marks, outOf }, at) => ({
          id: String(at + 1),
          title: exam,
          date: '',
          total: outOf,
          obtained: marks,
        })),
      ),
    ),
  },
  'api-app/assignment/assignmentDetails.php': {
    getLearnerAssignedAssignmentDetails: bySubject((subject, learner, world) => {
      // Takes in all assignments of the subject; one without work from this learner shows empty
      // marks.
      const sets = allAssignments(world).filter(({ subjectId }) => subjectId === subject.id);
      return {
        subjectName: subject.name,
        SortedAssignmentIdArray: sets.map(({ id }) => id),
        Assignment: keyed(
          sets,
          ({ id }) => id,
          ({ title, from, marks, work }) => {
            const done = work[learner.id];
            // Marks are held back until the work is evaluated. The empty string also keeps out the
            // `percentage` key, as spreading it adds nothing.
            const obtained = done?.evaluation ? done.marks : '';
            return {
              AssignmentTitle: title,
              AssignmentDate: readableDay(from),
              TotalScore: marks,
              ObtainedMarks: obtained,
              ...(obtained && { percentage: percent(Number(obtained), marks) }),
            };
          },
        ),
      };
    }),
  },
  'api-app/library/instructor.php': {
    getLearnerIssuedResources: ofMentee('studentid', (learner, { payload, world }) => {
      // Running and returned loans alike, of either institute, as a loan is tied to a person.
      const loans = library(world).loans.filter(({ userId }) => userId === learner.id);
      // Gives the first rows in stored order. With the loans as first set up, learner 4117 has 14,
      // so a limit of 10 ends with loan 614. `limitPerPage` must be there, since `slice` gives no
      // rows for NaN.
      const rows = loans.slice(0, Number(payload.limitPerPage)).map((loan) => {
        // A loan knows just its copy; the copy brings its title, whose series id gives the text,
        // such as SIT/BK for 3. Fines are shown whole: loan 601 has 50, though 20 of it is
        // collected.
        const copy = copyWith(world, loan.copyId);
        return {
          id: loan.id,
          title: copy?.title.title,
          author: copy?.title.author,
          accession_series: byId(series, copy?.title.seriesId)?.seriestext,
          accessionnumber: copy?.accession,
          category_name: copy?.title.type,
          policyName: 'Students',
          issued_date: readableDay(loan.issued),
          due_date: readableDay(loan.due),
          return_date: loan.returned ? readableDay(loan.returned) : '',
          damaged_fine: 0,
          late_fine: loan.fine,
          total_fine: loan.fine,
        };
      });
      return ok(listed(rows, 'id'));
    }),
  },
  'api-app/lms/lmsReports.php': {
    getLearnerLMSDetails: ofMentee('studentid', (learner, { world }) =>
      ok({
        data: Object.fromEntries(
          allCourses(world).flatMap((course) => {
            // An empty list drops a course without enrolment. `flatMap` flattens one level, so the
            // pair for `Object.fromEntries` sits in a further array.
            const enrolment = enrolmentOf(course, learner.id);
            if (!enrolment) return [];
            return [
              [
                course.id,
                { CourseName: course.title, status: learningStatus(course, enrolment), readableDate: '' },
              ],
            ];
          }),
        ),
      }),
    ),
  },
  'api-app/instructor/events.php': {
    getLearnerEvents: ofMentee('studentid', (learner, { world }) => {
      const attended = allEvents(world).filter((event) => {
        // Taking part isn't enough: the learner needs a certificate or at least one recorded
        // presence, as a size of 0 counts as false.
        const participant = participantOf(event, learner.id);
        return participant?.certificate || participant?.present.size;
      });
      const rows = attended.map(({ id, title, type, category, start }) => ({
        id,
        eventName: title,
        eventType: type,
        eventCategory: category,
        StartDate: `${readableDay(start)} `,
      }));
      return ok(listed(rows, 'id'));
    }),
  },
  'api-app/feedback/feedback.php': {
    getLearnerAssignedFeedback: ofMentee('studentid', (learner, asked) =>
      report(learner, asked, ({ groupId }) => ({ Feedback: groupId === '503' ? { ...feedbackForms } : {} })),
    ),
  },
  'api-app/fees/fees.php': {
    getIndividualStudentFeeSummaryReportDataForTNP: ofMentee('student_id', (learner, { world }) =>
      ok({
        data: Object.fromEntries(
          learner.years.map(({ yearId }) => [
            yearId,
            keyed(
              structuresOf(world, { learnerId: learner.id, yearId }),
              ({ id }) => id,
              ({ name, heads }) => ({
                templateName: name,
                feeHeadList: heads.map((head) => ({
                  type: head.type,
                  feeHeadName: head.name,
                  headAmount: inRupees(head.amount),
                  concession: 0,
                  amountPaid: inRupees(head.paid),
                })),
              }),
            ),
          ]),
        ),
      }),
    ),
  },
  'api-app/tnp/trainingAndPlacement.php': {
    tnp_getCandidateProfile: ofMentee('student_id', (learner, { payload }) => {
      // Other learners and years get an empty `InterviewData`; a match goes out under the key 1.
      const interview = learner.id === '4117' ? interviews[payload.aca_yr] : undefined;
      return ok({ data: { [learner.id]: { InterviewData: interview ? { 1: interview } : {} } } });
    }),
  },
  'api-app/admission/customRegistrationFields.php': {
    admissionGetRegistrationFormComponents: only('faculty', () => ok({ data: registrationForm })),
  },
};
