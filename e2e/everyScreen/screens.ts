/*
 * Tells the walk which screens each account kind opens, and with what parameters. The walk goes
 * through the table in its written order, keeps the entries that have parameters for its kind, and
 * deals them out to the shares by index, so a line added in the middle moves later screens to
 * other shares. An empty object still counts as an opening, while a kind that is left out never
 * opens that screen. A screen with two kinds is opened in the walks of both. Rows that several
 * screens need are constants above the table, and their ids have to match records of the portal's
 * world.
 */
import { regularizationIn } from '@/leave/records';
import type { RouteName, RouteParams } from '@/navigation';
import { approvalsOf } from '@/planning/staff/leave/leaveApprovals';
import { leavesOf } from '@/planning/student/leave/leaveRecords';
import type { AccountKind } from '@/storage';

/** A row may be as incomplete as in the answers. */
type Part<T> = T extends (infer Row)[]
  ? Part<Row>[]
  : T extends object
    ? { [Name in keyof T]?: Part<T[Name]> }
    : T;

/** Who opens a screen, and with what. */
type Opening<Name extends RouteName> = {
  /**
   * A route without parameters accepts any object, which is why the table can write {} for it.
   * Other routes take their parameters with each field optional at each depth, so the compiler
   * doesn't report a forgotten id: it shows only when the screen is opened. A misspelled key is
   * reported only where the object is written out in the table, because TypeScript checks for
   * surplus keys in fresh literals, not in constants such as history or committee. Parameters that
   * may also be undefined don't extend undefined as a whole and so go through Part as well.
   */
  [Kind in AccountKind]?: RouteParams[Name] extends undefined ? object : Part<RouteParams[Name]>;
};

/** A list with one row, as the portal answers it. */
const only = (uid: string, row = {}) => ({ sorted_ids: [uid], data: { [uid]: { uid, ...row } } });

/**
 * Stream 51 and semester 503 under the key names that subject and history use. It is spread into
 * the one and nested in the other, so a change here reaches both; the camel-case course below
 * repeats the ids and has to be changed along with it.
 */
const semester = { streamid: '51', groupid: '503' };
/**
 * With the semester spread in, this becomes { subjectid: '7101', subject_choice: 'regular',
 * streamid: '51', groupid: '503' }. The exam screens take it as itemValue, the parents' class list
 * as subject, and the average attendance as the single row of its subjectList.
 */
const subject = { subjectid: '7101', subject_choice: 'regular', ...semester };
/**
 * Opens the session lists of learner and parent. The semester is here twice, flat inside itemValue
 * and again under selectedSemister.item, and both come from the same constant, so they can't
 * disagree. The odd spelling of that key has to stay in step with the route's parameters by hand,
 * since a renamed key in this constant would still compile.
 */
const history = { itemValue: subject, selectedSemister: { item: semester } };
/**
 * The same subject as above, 7101 in stream 51 and semester 503, for the staff's planning screens,
 * which take camel-case keys. Some of them receive it as items and others as item, so the table
 * wraps it for each screen. CreateNewSession puts it one level deeper, beside a sessionType.
 */
const course = { streamId: '51', semesterId: '503', subjectId: '7101', subjectChoice: 'regular' };
/**
 * One session of that course, for the attendance, QR and update screens. UpdateProposedDetails and
 * UpdateCompletionDetails name the same session 9009 in the table itself, under the key sessionid,
 * so a new id has to be put there too.
 */
const session = { item: { sessionId: '9009', course } };
/**
 * What both participants of event 907 share. It is paid for and its payment succeeded, so the
 * ticket, certificate and transaction screens all open with a finished payment and none of them
 * with a pending one.
 */
const workshop = { uniqueid: '907', instituteId: '21', isPaid: true, paymentStatus: 'success' };
/**
 * Participant 2304, with whom the learner's ticket and certificate screens open. The parent's
 * certificate screen gets the same participant, so the two account kinds look at one registration.
 */
const asha = { ...workshop, participantId: '2304' };
/**
 * Participant 2305 of the same event, for the faculty screens alone: ticket, certificate and
 * transactions. Only the participantId differs from the constant above, so a fault seen with just
 * one of them comes from the participant's record or from the screen, not from the event's fields.
 */
const vikram = { ...workshop, participantId: '2305' };
/**
 * One library resource that the learner's and the faculty's view both open. The screens for
 * e-resources don't use it: they write their own resourceData with other ids and without an
 * instituteURL.
 */
const book = { resourceData: { uniqueId: '9100' }, instituteURL: 'sit' };
/**
 * A pending indent in three places: IndentDetails takes it as indent, together with
 * isApproverList, while IssueQuantity and ReturnQuantity take it as indentDetails. The learner's
 * indent screen opens another one, 7004, with nothing but its id, so it has to get along without
 * asset, department and status.
 */
const indent = { uniqueId: '7005', assetId: '905', departmentId: '803', status: 'Pending' };
/**
 * Committee 41 for the screens that edit it, show it or choose its members. Both key spellings,
 * committeeDeatils and UniqueId, are part of what is handed over, and the compiler wouldn't notice
 * if one of them were tidied here. EditMember names the same committee as a plain committee_id.
 */
const committee = { committeeDeatils: { UniqueId: '41' } };
/**
 * Meeting 701 belongs to committee 41, the one above, so the two ids have to change together.
 * Eight screens open with it, from editing and attendance to the e-mail history, and each gets
 * this same object rather than a copy of its own from the table.
 */
const meeting = { meetingDetails: { meetingId: '701', committeeId: '41' } };
/**
 * Both training detail screens take the wrapper with item in it, while EditTraining takes only the
 * inner object, as trainingDetails. One change of the id therefore reaches all three.
 */
const training = { item: { TrainingId: '1201' } };
/**
 * Whose feedback is meant: institute 21, learner 4117 and year 12. It is spread into the accounts
 * of both forms below, which add who is signed in. The learner and the year are also those for
 * which addRows makes its transactions and payment requests.
 */
const asked = { instituteId: '21', learnerId: '4117', yearId: '12' };
/**
 * Form 301 as a parent sees it. The signed-in user 8801 is not the learner 4117 whom the form is
 * about, so a screen that mixes up the two ids asks for something else here. The const assertion
 * keeps kind as the literal 'parent'; without it the type would widen to string and no longer fit
 * a parameter that takes only account kinds. Viewing and submitting open with the same form.
 */
const form = { item: { feedbackId: '301' }, account: { ...asked, kind: 'parent', userId: '8801' } } as const;
/**
 * Form 321 as the learner sees it. Here userId and learnerId are both 4117, so a mix-up of the two
 * would go unnoticed in this form and shows only in the parent's. The const assertion is needed
 * for the same reason as above, and viewing and submitting share this object too.
 */
const ownForm = {
  item: { feedbackId: '321' },
  account: { ...asked, kind: 'learner', userId: '4117' },
} as const;

/** Every screen, opened with ids of the stand-in institute. A new one gets its line here. */
export const screens: { [Name in Exclude<RouteName, 'Gallery'>]: Opening<Name> } = {
  // Start, account and notifications
  Root: { learner: {} },
  LoginScreen: { learner: {} },
  NoConnection: { learner: {} },
  SignOut: { learner: {} },
  SessionExpired: { learner: {} },
  NotificationScreen: { learner: {}, faculty: {}, parent: {} },
  AppUpdateScreen: { learner: {} },

  // Admission
  ApplicationDashboardScreen: { learner: {} },
  ApplicationForm: { learner: { id: 61, formAssignedId: '610' } },

  // Assignments
  StudentAssignments: { learner: {} },
  TypeAViewAssignment: { learner: { item: { subAssignmentId: '1203', parentAssignmentId: '12030' } } },
  TypeBViewAssignment: { learner: { item: { subAssignmentId: '1202', parentAssignmentId: '12020' } } },
  TypeCViewAssignment: { learner: { item: { subAssignmentId: '1201', parentAssignmentId: '12010' } } },
  FacultyAssignment: { faculty: {} },
  AssignmentGrading: {
    faculty: {
      setDetails: {
        assignment: { unique_id: '12050', sid: '51', groupid: '503', acayr: '12', subjectid: '7101' },
        set: { unique_id: '1205' },
      },
    },
  },

  // Certificates
  CertificateList: { learner: {} },
  RequestNewCertificate: { learner: {} },
  customCertificateRequest: { learner: { certificate: { uniqueId: '61' } } },
  certificateViewTab: {
    learner: { uniqueid: '805', status: 'Approved', payment_status: 'success', transactionCount: '2' },
  },

  // Committees
  CommiteeAndMeetingBottomNavigator: { faculty: {} },
  AddCommitteee: { faculty: {} },
  EditCommitteee: { faculty: committee },
  CommitteeDetails: { faculty: committee },
  MemberList: { faculty: committee },
  AddNewMember: { faculty: committee },
  EditMember: { faculty: { memberDetails: {}, committee_id: '41' } },
  MemberSelectionList: { faculty: committee },
  ExternalMember: { faculty: {} },
  AddMeeting: { faculty: {} },
  EditMeeting: { faculty: meeting },
  MeetingDetails: { faculty: meeting },
  ParticipantList: { faculty: { meetingAttendees: [{}] } },
  Reschedule: { faculty: meeting },
  Attendance: { faculty: meeting },
  AddMOM: { faculty: meeting },
  SendEmailtoAttendees: { faculty: meeting },
  EmailHistory: { faculty: meeting },
  MeetingHistory: { faculty: meeting },

  // Courses
  CoursePreviewScreen: { faculty: { courseId: '2102' } },
  CoursePreviewAdminScreen: { faculty: { courseId: '2105' } },
  ApprovalHistoryScreen: { faculty: { courseId: '2105', unitId: '3141' } },
  CourseApprovalTopNavigatorScreen: { faculty: {} },
  CollaborationRequestReceivedScreen: { faculty: {} },
  CollaborationRequestSentScreen: { faculty: { courseId: '2102' } },
  ModifyLMSApproverScreen: { faculty: {} },
  LMSDashboardScreen: { faculty: {} },
  CourseListScreen: { faculty: {} },
  CreateCourse: { faculty: {} },
  LinkUnitToSyllabusScreen: { faculty: { courseId: '2102' } },
  FAQScreen: { faculty: {} },
  LearningCourseListScreen: { faculty: {} },
  LearningCoursePreviewScreen: { faculty: { courseId: '2102' } },
  LearningCoursePreviewLearnerScreen: { learner: { courseId: '2101' } },
  LearningCourseEnrollScreen: { faculty: { courseId: '2103' } },
  LearningCourseEnrollLearnerScreen: { learner: { courseId: '2103' } },
  CourseDetails: { learner: { courseId: '2101' } },
  DashboardLearnerScreen: { learner: {} },
  MyCourseDetails: { learner: { courseId: '2101' } },
  CourseStudy: { learner: { courseId: '2101', itemId: '4106' } },
  LearnersTopNavigatorScreen: { faculty: { courseId: '2102' } },
  RegistrationFormScreen: { faculty: { courseId: '2102' } },
  CourseQnAScreen: { faculty: { courseId: '2101' } },
  LearningPreviewDisplayScreen: { faculty: { courseId: '2102' } },
  LearningPreviewDisplayLearnerScreen: { learner: { courseId: '2101' } },
  PreviewDisplayScreen: { faculty: { courseId: '2102' } },
  CourseContentScreen: { faculty: { courseId: '2104' } },
  CourseUnitScreen: { faculty: { courseId: '2104', unitId: '3131' } },
  CourseSubUnitScreen: {
    faculty: { courseId: '2104', unitId: '3131', kind: 'FILE', subUnitId: '4131' },
  },
  PrepareTestSubunitScreen: { faculty: { courseId: '2102', unitId: '3111', testId: '4112' } },
  TestQuestionScreen: {
    faculty: { courseId: '2102', unitId: '3111', testId: '4112', kind: 'single', questionId: '5111' },
  },
  ConfigureCourseScreen: { faculty: { courseId: '2104' } },

  // Events
  EventTicket: { learner: asha },
  FacultyEventTicket: { faculty: vikram },
  EventCertificate: { learner: asha },
  DisplayEventCertificate: { faculty: vikram },
  ParentEventCertificate: { parent: asha },
  EventCertificateViewTab: { learner: asha },
  TransactionViewTab: { faculty: vikram },
  FacultyEventsListDisplay: { faculty: {} },
  LearnerEventsListDisplay: { learner: {} },
  EventDetailsScreen: { faculty: { eventId: '901' } },
  EventsManageScreen: { faculty: {} },
  EventsPostFormScreen: { faculty: {} },
  EventsEditFormScreen: { faculty: { eventId: '901' } },
  EventAttendeesList: { faculty: { eventId: '901' } },
  EventStudentAssigneeScreen: { faculty: { eventId: '901' } },
  EventParentAssigneeScreen: { faculty: { eventId: '901' } },
  EventTeachingAssigneeScreen: { faculty: { eventId: '901' } },
  EventNonTeachingAssigneeScreen: { faculty: { eventId: '901' } },
  ParentEvent: { parent: {} },
  ParentEventDetails: { parent: { type: 'all' } },
  Registration: { parent: {} },
  RegistrationPayment: { parent: {} },
  ShowTicket: { parent: {} },
  RegisrationTicket: { parent: {} },
  EventListLearner: { learner: {} },
  EventListFaculty: { faculty: {} },
  EventListParent: { parent: {} },
  EventListing: { learner: { screenName: 'RegisteredEventList' } },
  FacultyEventListing: { faculty: { screenName: 'CompletedEventList' } },
  ParentEventListing: { parent: { screenName: 'CompletedEventList' } },
  EventDetailsLearnersScreen: { learner: { eventId: '902' } },
  FacultyEventDetails: { faculty: { eventId: '902' } },
  ParentEventDetailsScreen: { parent: { eventId: '904' } },
  EventRegister: { learner: { eventId: '901' } },
  FacultyEventRegister: { faculty: { eventId: '901' } },
  MarkAttendance: { faculty: { eventId: '902', slots: [{ uniqueId: '2003' }] } },

  // Exams
  StudentPerformance: { learner: {} },
  PerformanceTabNavigator: { learner: { itemValue: subject } },
  StartOnlineExamScreen: { learner: { itemValue: subject, examId: '3101' } },
  ExamPerformanceScreen: { learner: { examId: '3105' } },
  ExamFormDashboard: { learner: {} },
  ExamFormScreen: { learner: { formId: '903' } },
  ResultAnalysis: { learner: {} },
  ResultAnalysisForParent: { parent: {} },
  OfflineExamList: { learner: { itemValue: subject } },
  OfflineExamListForParent: { parent: { itemValue: subject } },

  // Feedback
  FeedbackForParent: { parent: {} },
  ViewParentFeedback: { parent: form },
  SubmitParentFeedback: { parent: form },
  FeedbackSemisterList: { learner: {} },
  viewfeedback: { learner: ownForm },
  SubmitFeedback: { learner: ownForm },

  // Fees
  FeesBottomNavigator: { learner: {} },
  ParentFeeBottomNavigator: { parent: {} },
  OptionalFees: { learner: {} },
  OptionalFeesForParent: { parent: {} },
  ParentFeeStructurePayment: { parent: { feeStructure: {}, feeStructureId: '810' } },
  FeesStatement: { learner: {} },
  BlockAppAccess: { learner: { userName: 'Asha' } },

  // Grievances
  OnlineGrievance: { faculty: {} },
  AddGrievance: { faculty: {} },
  GrievanceDetails: { faculty: { grievanceDetails: { Uniqueid: '602' } } },
  ViewLatestGrievanceDetails: { faculty: { grievanceDetails: { Uniqueid: '604' } } },
  ViewEGrievanceDetails: { faculty: { grievanceDetails: { Uniqueid: '601' } } },
  AssignCommittee: { faculty: { grievanceDetails: { Uniqueid: '601' }, isEditing: 'true' } },

  // Help desk
  HelpDeskManagement: { faculty: {} },
  AddNewTicketScreen: { faculty: {} },
  FacultyHelpDeskQueryDetailsScreen: { faculty: { queryId: '5001' } },
  ScheduleDemoScreen: { faculty: {} },
  ViewDemoScreen: { faculty: { demoId: '6001' } },

  // Homes, profiles and settings
  StudentHomeScreen: { learner: {} },
  FacultyHome: { faculty: {} },
  StudentDetails: { faculty: {} },
  ManagementDashboard: { faculty: {} },
  FacultyStudentDetailsScreen: { faculty: { groupId: '503' } },
  ParentsHomeScreen: { parent: {} },
  StudentPersonlize: { learner: {} },
  FacultyEditProfileScreen: { faculty: {} },
  MyIDDisplayLearnerScreen: { learner: {} },
  MyID: { faculty: {} },
  Summary: { faculty: {} },
  StudentSettings: { learner: {} },
  Settings: { faculty: {} },
  ParentSettings: { parent: {} },

  // Hostel
  HostelDashboard: { learner: {} },
  FacultyHostelDashboard: { faculty: {} },
  ParentHostelBottomTabs: { parent: {} },
  HostelRoomRequest: { learner: {} },
  AddGatePassRequest: { learner: {} },
  FacultyAddGatePassRequest: { faculty: {} },
  GatePassDetails: { learner: { requestDetails: { id: '501' } } },
  GatePassRequestApprove: { faculty: { requestDetails: { id: '503' } } },
  ParentGatePassRequestApprove: { parent: { requestDetails: { id: '502' } } },
  AttendanceLog: { faculty: { selectedDate: '2027-01-05' } },

  // Inventory
  FacultyInventoryNewBottomTabs: { faculty: {} },
  StudentRaiseIndent: { learner: {} },
  IndentDetails: { faculty: { indent, isApproverList: true } },
  StudentIndentDetails: { learner: { indent: { uniqueId: '7004' } } },
  CreateIndentRequest: { learner: {}, faculty: { forOthers: true } },
  IssueQuantity: { faculty: { indentDetails: indent } },
  ReturnQuantity: { faculty: { indentDetails: indent } },
  AssetMovement: { faculty: { userAssetId: '001', assetSeries: '71' } },
  ConsumptionDetails: { faculty: { consumptionDetails: { Uniqueid: '7401', Status: 'added' } } },
  CreateConsumptionRequest: { faculty: {} },

  // Leaderboard
  LeaderBoardDashBoard: { learner: {} },
  FacultyLeaderBaordDashboard: { faculty: {} },

  // Leave of staff
  LeaveManagement: { faculty: {} },
  LeaveApplyScreen: { faculty: {} },
  EditLeaveScreen: { faculty: { leaveDetails: { Uniqueid: '8101' } } },
  LeaveViewScreen: { faculty: { leaveDetails: { Uniqueid: '8102' } } },
  TeamLeaveView: { faculty: { leaveDetails: { Uniqueid: '8103' } } },
  SessionDetails: { faculty: { sessionDetails: [{}] } },
  RegularizationApplyScreen: { faculty: { screen: 'RegularizationScreen' } },
  EditRegularization: { faculty: { regularizationDetails: regularizationIn({ Uniqueid: '8801' }) } },
  RegularizationViewScreen: { faculty: { regularizationDetails: regularizationIn({ Uniqueid: '8801' }) } },
  TeamRegularizationViewScreen: {
    faculty: { regularizationDetails: regularizationIn({ Uniqueid: '8802' }) },
  },

  // Library
  LibraryLearnerScreen: { learner: {} },
  LibraryManagement: { faculty: {} },
  LibraryEntryScreen: { learner: {} },
  FacultyLibraryEntryScreen: { faculty: {} },
  StudentResourceViewScreen: { learner: book },
  FacultyResourceViewScreen: { faculty: book },
  StudentIssuedBookList: { learner: {} },
  FacultyIssuedBookList: { faculty: {} },
  StudentLibraryRulesScreen: { learner: {} },
  FacultyLibraryRulesScreen: { faculty: {} },
  FacultyLibraryDashboard: { faculty: {} },
  FacultyEResourceViewScreen: { faculty: { resourceData: { uniqueId: '3301' } } },
  StudentEResourceView: { learner: { resourceData: { uniqueId: '3401' } } },
  ScannerScreen: { faculty: { uniqueId: '71' } },
  FacultyScannedResourceList: { faculty: { uniqueId: '71' } },

  // Mentoring
  FacultyMentoringBottomTabs: { faculty: {} },
  MentoringBottomNavigator: { learner: {} },
  MeetingDetail: { faculty: { meetingId: '903', meetingDetails: { unique_id: '903' } } },
  CreateMeeting: { faculty: { meetingDetails: { unique_id: '903' } } },
  MenteeResponse: { faculty: { menteeDetails: { menteeId: '4117' }, meetingId: '903' } },
  MenteeDetails: { faculty: { menteeDetails: { mentee_id: '4117', studentIid: '21' } } },
  viewMeetingDetails: { learner: { meetingId: '903' } },
  MentoringQuestions: { learner: { meetingId: '903', mentorId: '311' } },
  requestMentor: { learner: {} },

  // Notices
  NoticeDashboardScreen: { faculty: {} },
  NoticeDashboardLearnerScreen: { learner: {} },
  ParentNotice: { parent: {} },
  viewnotice: { learner: { noticeId: '731' }, faculty: { noticeId: '731', admin: true } },
  NoticeDetails: { parent: { noticeId: '731' } },
  facultyNotices: { faculty: {} },
  addNewNotice: { faculty: {} },
  editBasicDetails: { faculty: { notice: { noticeId: '731' } } },
  grantaccess: { faculty: {} },
  addNewCategory: { faculty: {} },
  viewcategory: { faculty: { category: { uniqueId: '3' } } },
  viewUserDetails: { faculty: { userDetails: { facultyId: '312' } } },
  editAssignees: { faculty: { noticeId: '731' } },

  // Payments
  WebView: { learner: {} },
  EazepayGateway: { parent: {} },
  Status: { learner: {} },
  EazepayTimer: { parent: {} },
  TransactionTimer: { parent: {} },
  CertificateTransactionTimer: { learner: {} },
  EventTransactionTimer: { learner: {} },
  FacultyEventTransactionTimer: { faculty: {} },
  PaymentSuccessScreen: { learner: { response: {} } },
  PaymentCancelledScreen: { parent: { response: {} } },
  PaymentStatus: { learner: { response: { gateway_response: {} } }, faculty: {} },

  // Peers
  Peerlearning: { learner: {}, faculty: {} },
  StudentPeerlearning: { learner: {} },
  QuestionDetailsScreen: { learner: { allValues: { pid: '901' } } },
  EditQuestionScreen: { learner: { value: { postId: '9904' }, question: 'Practicals?' } },

  // Placement
  TrainingBottomNavigator: { learner: {} },
  completeProfile: { learner: { profileId: '77' } },
  openingDetailsApply: { learner: { item: '1121' }, faculty: { item: '1121' } },
  openingDetailsApprove: { learner: { item: '1122' } },
  AddOpening: { learner: {} },
  EditOpening: { learner: { openingDetails: { openingId: '1121' } } },
  OrganizationList: { learner: { route: 'AddOpening' } },
  AddOrganization: { learner: {} },
  trainingDetailsApply: { learner: training },
  trainingDetailsApprove: { learner: training },
  AddTraining: { learner: {} },
  EditTraining: { learner: { trainingDetails: training.item } },

  // Planning of learners
  StudentAcademicPlanning: { learner: {} },
  ParentsSessionList: { parent: {} },
  SessionListScreen: { learner: history },
  SubjectWiseSessionList: { parent: history },
  ParentsClassList: { parent: { subject } },
  AverageAttendance: { learner: { streamId: '51', groupId: '503', subjectList: [subject] } },
  QRAttendence: { learner: {} },
  RequestLeave: { learner: {} },
  LeaveRequestDetails: { learner: { requestDetails: leavesOf(only('5203', { approvalLevels: [{}] }))[0] } },

  // Planning of staff
  AcademicPlanning: { faculty: {} },
  LectureList: { faculty: { items: course } },
  CourseSessionList: { faculty: { items: course } },
  ViewSyllabusScreen: { faculty: { item: course } },
  ViewCourseOutcome: { faculty: { item: course } },
  ViewUnitOutcomeScreen: { faculty: { item: course } },
  StudentLeaveDetailScreen: { faculty: { requestDetails: approvalsOf(only('5121'))[0] } },
  UpdateProposedDetails: { faculty: { sessionid: '9009', stored: {} } },
  UpdateCompletionDetails: { faculty: { sessionid: '9009', stored: {} } },
  SessionSummaryScreen: { faculty: {} },
  PracticalSubjectScreen: { faculty: { streamId: '51', semesterId: '503', semesterName: 'Semester 5' } },
  SubjectSelection: { faculty: { items: { sessionType: 'Session' } } },
  CreateNewSession: { faculty: { items: { course, sessionType: 'Session' } } },
  UpdateAttendence: { faculty: session },
  AttendanceQrScreen: { faculty: session },
  UpdateSessionScreen: { faculty: session },

  // Referrals
  ReferralDashboard: { faculty: {} },
  AddReferral: { faculty: {} },
  ReferralDetails: { faculty: { referralDetails: { unique_id: '31' } } },

  // Transport
  StudentTraveling: { learner: {} },
  BusPassRequestScreen: { learner: {} },
  BussPassDetails: { learner: { busPass: { uniqueId: '901' } } },
  Transport: { faculty: {} },
  PassengerList: { faculty: { trips: { uniqueId: '7110', scheduleId: '71' } } },
  TripDetails: { faculty: { tripDetails: { uniqueId: '7210', scheduleId: '72' } } },
  TransportBottomNavigator: { parent: {} },
  ParentBusPassRequest: { parent: {} },
  LiveStatus: { parent: { trip: { uniqueId: '7110', routeId: '71' } } },
};
