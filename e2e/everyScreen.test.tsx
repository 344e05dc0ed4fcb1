/*
 * Opens the application's routes against a portal that leaves values out, and gathers reported
 * errors and words such as "undefined" on the screen. For each account kind a first pass with
 * whole answers finds the screens that work for it and ask the portal for something. Only these
 * are opened again, once for each kind of lack. The names that got through the first pass are
 * shared between the tests, and the last test compares them with the full list of routes, so it
 * depends on the runs before it.
 */
import { act, fireEvent } from '@testing-library/react-native';
import type { Lack } from '#portal/incomplete';
import { createPortal } from '#portal/portal';
import { routes } from '@/app/allRoutes';
import { questions } from '@/basics/confirm';
import { isOpen, type RouteName, type RouteParams, resetTo } from '@/navigation';
import { approvalsOf } from '@/planning/staff/leave/leaveApprovals';
import { leavesOf } from '@/planning/student/leave/leaveRecords';
import { crashReports } from '@/platform/crashReports';
import { type AccountKind, accountOf, store } from '@/storage';
import { openApp, screen, signInAs } from '@/testing/openApp';
import { pass } from '@/testing/press';

// `npm run screens` opens every screen with answers in which values are missing. A new screen is among them by itself;
// one that can't open without parameters needs a line here, where rows may be as incomplete as in the answers.
type Part<T> = T extends (infer Row)[]
  ? Part<Row>[]
  : T extends object
    ? { [Name in keyof T]?: Part<T[Name]> }
    : T;
/**
 * Screens whose parameters may be undefined turn into `never`, which vanishes from the union when
 * the type is indexed by `RouteName`. What remains are the names that can't be opened without
 * parameters.
 */
type NeedsParams = { [Name in RouteName]: undefined extends RouteParams[Name] ? never : Name }[RouteName];

/**
 * Shared by the screens that take a subject; all its other values are missing on purpose.
 */
const course = { subjectChoice: '' };
/**
 * Spread into the event screens that need a paid participation; each adds its own `participantId`.
 */
const workshop = { uniqueid: '907', instituteId: '21', isPaid: true, paymentStatus: 'success' };

/**
 * The keys are optional, so the compiler doesn't complain about a screen that has no line here: it
 * is opened with undefined as its parameters. A key that isn't in `NeedsParams` is refused,
 * though.
 */
const params: { [Name in NeedsParams]?: Part<RouteParams[Name]> } = {
  ApprovalHistoryScreen: { courseId: '2105', unitId: '3141' },
  AppUpdateScreen: {},
  AssignmentGrading: { setDetails: { assignment: {}, set: {} } },
  AttendanceQrScreen: { item: { course } },
  AssignCommittee: { grievanceDetails: {}, isEditing: 'true' },
  AttendanceLog: { selectedDate: '2027-01-01' },
  AverageAttendance: { subjectList: [{}] },
  BussPassDetails: { busPass: {} },
  BlockAppAccess: { userName: 'Asha' },
  certificateViewTab: { status: 'Approved', payment_status: 'success', transactionCount: '1' },
  CollaborationRequestSentScreen: { courseId: '2102' },
  CourseDetails: { courseId: '2101' },
  ConfigureCourseScreen: { courseId: '2104' },
  CourseContentScreen: { courseId: '2104' },
  CoursePreviewAdminScreen: { courseId: '2105' },
  CoursePreviewScreen: { courseId: '2102' },
  CourseQnAScreen: { courseId: '2102' },
  CourseSessionList: { items: course },
  CourseStudy: { courseId: '2101', itemId: '4106' },
  CourseSubUnitScreen: { courseId: '2104', unitId: '3131', kind: 'FILE', subUnitId: '4131' },
  CourseUnitScreen: { courseId: '2104', unitId: '3131' },
  CreateNewSession: { items: { course, sessionType: 'Session' } },
  customCertificateRequest: { certificate: {} },
  DisplayEventCertificate: { ...workshop, participantId: '2305' },
  editAssignees: { noticeId: '1' },
  editBasicDetails: { notice: {} },
  EditLeaveScreen: { leaveDetails: { Uniqueid: '8101' } },
  EventCertificate: { ...workshop, participantId: '2304' },
  EventCertificateViewTab: { ...workshop, participantId: '2304' },
  EventDetailsLearnersScreen: { eventId: '902' },
  EventListing: { screenName: 'RegisteredEventList' },
  EventTicket: { ...workshop, participantId: '2304' },
  EventRegister: { eventId: '901' },
  EventAttendeesList: { eventId: '905' },
  EventDetailsScreen: { eventId: '901' },
  EventNonTeachingAssigneeScreen: { eventId: '905' },
  EventParentAssigneeScreen: { eventId: '905' },
  EventsEditFormScreen: { eventId: '905' },
  EventStudentAssigneeScreen: { eventId: '905' },
  EventTeachingAssigneeScreen: { eventId: '905' },
  ExamFormScreen: {},
  ExamPerformanceScreen: { examId: 1 },
  EditRegularization: { regularizationDetails: { Uniqueid: '8801' } },
  FacultyEResourceViewScreen: { resourceData: { uniqueId: '3301' } },
  FacultyEventDetails: { eventId: '902' },
  FacultyEventListing: { screenName: 'CompletedEventList' },
  FacultyEventTicket: { ...workshop, participantId: '2305' },
  FacultyEventRegister: { eventId: '901' },
  FacultyResourceViewScreen: { resourceData: { uniqueId: '9100' }, instituteURL: 'sit' },
  FacultyScannedResourceList: { uniqueId: '71' },
  FacultyStudentDetailsScreen: { groupId: '501' },
  GatePassDetails: { requestDetails: {} },
  GatePassRequestApprove: { requestDetails: {} },
  GrievanceDetails: { grievanceDetails: {} },
  LearnersTopNavigatorScreen: { courseId: '2102' },
  LearningCourseEnrollLearnerScreen: { courseId: '2103' },
  LearningCourseEnrollScreen: { courseId: '2103' },
  LearningCoursePreviewLearnerScreen: { courseId: '2101' },
  LearningCoursePreviewScreen: { courseId: '2102' },
  LearningPreviewDisplayLearnerScreen: { courseId: '2101' },
  LearningPreviewDisplayScreen: { courseId: '2102' },
  LeaveRequestDetails: { requestDetails: leavesOf({ sorted_ids: [1], data: { 1: {} } })[0] },
  LeaveViewScreen: { leaveDetails: { Uniqueid: '8101' } },
  LectureList: { items: course },
  LinkUnitToSyllabusScreen: { courseId: '2102' },
  LiveStatus: { trip: {} },
  ParentGatePassRequestApprove: { requestDetails: {} },
  PassengerList: { trips: {} },
  TripDetails: { tripDetails: {} },
  ViewEGrievanceDetails: { grievanceDetails: {} },
  ViewLatestGrievanceDetails: { grievanceDetails: {} },
  MarkAttendance: { eventId: '902', slots: [{}] },
  MyCourseDetails: { courseId: '2101' },
  NoticeDetails: { noticeId: '1' },
  OfflineExamList: { itemValue: {} },
  OfflineExamListForParent: { itemValue: {} },
  ParentEventCertificate: { ...workshop, participantId: '2304' },
  ParentEventDetails: { type: 'all' },
  ParentEventDetailsScreen: { eventId: '904' },
  ParentEventListing: { screenName: 'CompletedEventList' },
  ParentFeeStructurePayment: { feeStructure: {} },
  ParentsClassList: { subject: {} },
  PaymentCancelledScreen: { response: {} },
  PaymentStatus: { response: { gateway_response: {} } },
  PaymentSuccessScreen: { response: {} },
  PerformanceTabNavigator: { itemValue: {} },
  PracticalSubjectScreen: { streamId: '51', semesterId: '501', semesterName: 'Semester 5' },
  PrepareTestSubunitScreen: { courseId: '2102', unitId: '3111', testId: '4112', title: 'Test' },
  PreviewDisplayScreen: { courseId: '2102' },
  RegistrationFormScreen: { courseId: '2102' },
  RegularizationApplyScreen: { screen: 'TeamRegularization' },
  RegularizationViewScreen: { regularizationDetails: { Uniqueid: '8801' } },
  ScannerScreen: { uniqueId: '71' },
  SessionDetails: { sessionDetails: [{}] },
  SessionListScreen: { itemValue: {}, selectedSemister: {} },
  StartOnlineExamScreen: { itemValue: {}, examId: 1 },
  StudentEResourceView: { resourceData: { uniqueId: '3301' } },
  StudentLeaveDetailScreen: { requestDetails: approvalsOf({ sorted_ids: [1], data: { 1: {} } })[0] },
  StudentResourceViewScreen: { resourceData: { uniqueId: '9100' }, instituteURL: 'sit' },
  SubjectSelection: { items: { sessionType: 'Session' } },
  SubjectWiseSessionList: { itemValue: {}, selectedSemister: {} },
  SubmitParentFeedback: { item: {}, account: {} },
  TeamLeaveView: { leaveDetails: { Uniqueid: '8103' } },
  TeamRegularizationViewScreen: { regularizationDetails: { Uniqueid: '8802' } },
  TransactionViewTab: { ...workshop, participantId: '2305' },
  TestQuestionScreen: {
    courseId: '2102',
    unitId: '3111',
    testId: '4112',
    kind: 'single',
    questionId: '5111',
  },
  TypeAViewAssignment: { item: {} },
  TypeBViewAssignment: { item: {} },
  TypeCViewAssignment: { item: {} },
  UpdateAttendence: { item: { course } },
  UpdateCompletionDetails: { sessionid: '1', stored: {} },
  UpdateProposedDetails: { sessionid: '1', stored: {} },
  UpdateSessionScreen: { item: { course } },
  viewcategory: { category: {} },
  ViewCourseOutcome: { item: course },
  viewnotice: { noticeId: '1' },
  ViewParentFeedback: { item: {}, account: {} },
  ViewSyllabusScreen: { item: course },
  ViewUnitOutcomeScreen: { item: course },
  viewUserDetails: { userDetails: {} },
};

/**
 * Each kind gets a test of its own, with a new portal and a new application.
 */
const kinds: AccountKind[] = ['learner', 'faculty', 'parent'];
/** Each value is missing once; whether it is null or left out is the same to the screens. */
const lacks: Lack[] = [0, 1, 2, 'bare', 'null'];

/** Words that only a programmer should read. */
const slips = /\b(undefined|null|NaN|Invalid Date)\b|\[object /;

/**
 * Walks the drawn tree to any depth. A node with the children "Hi " and a node holding "Asha"
 * gives ["Hi ", "Asha"]; null, which stands for a blank screen, gives an empty list. Texts stay
 * separate, so a slip is reported with just the piece that contains it.
 */
const textsOf = (node: unknown): string[] => {
  if (typeof node === 'string') return [node];
  const children = Array.isArray(node) ? node : (node as { children?: unknown[] } | null)?.children;
  return (children ?? []).flatMap(textsOf);
};

/** Opens one screen with all its tabs, and tells what went wrong. */
async function faultsOf(name: RouteName, wait: number): Promise<string[]> {
  const reported = jest.mocked(crashReports.error);
  // The calls must belong to this screen alone. The first pass also reads them after this function
  // has returned, so they are cleared at the start and not at the end.
  reported.mockClear();
  await act(() => resetTo({ name, params: params[name as NeedsParams] }));
  // The screen before may ask whether it may be left.
  await act(async () => questions.now()[0]?.answer(true));
  if (!isOpen(name)) return [`${name} didn't open`];
  // The timers are faked, so answers and delayed drawing come only as time is passed on here.
  await pass(wait);
  const texts = textsOf(screen.toJSON());
  // Tabs come in two forms: buttons whose label contains ", tab, " and elements with the role
  // itself. They are collected once, before the first press, so tabs that appear only inside
  // another tab aren't visited.
  const tabs = [...screen.queryAllByRole('button', { name: /, tab, / }), ...screen.queryAllByRole('tab')];
  for (const tab of tabs) {
    await act(async () => void fireEvent.press(tab));
    await pass(wait);
    // Texts are added after each tab, since a tab's content may be gone once the next one is
    // pressed.
    texts.push(...textsOf(screen.toJSON()));
  }
  // Three lines of the stack tell where an error arose, yet are short enough that the same error
  // from repeated drawing comes out equal and is counted once below.
  const problems = reported.mock.calls.map(
    ([error]) => (error as Error).stack?.split('\n').slice(0, 3).join('\n') ?? String(error),
  );
  // The pattern takes whole words: "Hello undefined" is a fault, "nullable" isn't.
  const words = texts.filter((text) => slips.test(text)).map((text) => `shows "${text}"`);
  return [...new Set([...problems, ...words])].map((fault) => `${name}: ${fault}`);
}

/** A morning with lessons: on another day other values would be missing. */
const now = new Date('2027-01-06T10:15');

/**
 * Lives outside the tests because all three kinds add to it. Run alone, the last test would find
 * it empty and list every route.
 */
const opened = new Set<RouteName>();

test.each(kinds)(
  'what answers to a %s lack leaves no screen blank',
  async (as) => {
    jest.spyOn(console, 'error').mockReturnValue();
    // `faultsOf` reads the calls of this mock, so it has to be in place before the first screen
    // opens.
    jest.spyOn(crashReports, 'error').mockReturnValue();
    // The clock is faked before the application starts, so that nothing in it begins with the real
    // date.
    jest.useFakeTimers({ now });
    const portal = createPortal({ unchecked: true });
    await openApp({ as, portal, now });
    const found = new Set<string>();
    // A screen of another account kind asks nothing, or can't be drawn with whole answers either.
    const own: RouteName[] = [];
    for (const { name } of routes) {
      // A screen opened before may have ended the account; without this the following ones would
      // be tried signed out.
      if (!accountOf(store.now())) await act(() => signInAs(as));
      // The length of the log before and after tells whether the screen asked the portal for
      // anything.
      const before = portal.log.length;
      const faults = await faultsOf(name, 1000);
      // An error with whole answers rules the screen out for this kind of account only; another
      // kind may still get it through.
      if (jest.mocked(crashReports.error).mock.calls.length > 0) continue;
      opened.add(name);
      // Without a request there is no answer that could lack something, so opening it again would
      // show nothing new.
      if (portal.log.length === before) continue;
      own.push(name);
      // Wrong words count in the first pass too, when nothing is missing yet.
      for (const fault of faults) found.add(fault);
    }
    for (const lack of lacks) {
      // The numbered lacks apply during the sign-in as well. For "bare" and "null" the sign-in
      // runs with lack 0, and the harsher switch is set only after it.
      portal.switches.incomplete(typeof lack === 'number' ? lack : 0);
      await act(() => signInAs(as));
      portal.switches.incomplete(lack);
      // A lack that is "null" gets four seconds for each wait instead of one.
      for (const name of own)
        for (const fault of await faultsOf(name, lack === 'null' ? 4000 : 1000)) found.add(fault);
    }
    // Faults are collected through the whole run and compared at the end, so one run names them
    // all and not just the first. The limit below gives each account kind five minutes.
    expect([...found]).toEqual([]);
  },
  300_000,
);

test('every screen opens for somebody', () => {
  // The comparison with an empty list makes a failure print the names of the screens concerned.
  expect(routes.map(({ name }) => name).filter((name) => !opened.has(name))).toEqual([]);
});
