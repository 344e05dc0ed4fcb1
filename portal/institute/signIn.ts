/*
 * Turns an account into the set of values that its device stores after signing in. signIn finds
 * the institute, keysOf starts a session for the tokens, and one of three builders shapes the
 * record for the account's kind. Year, semester and stream are looked up on the way, and most gaps
 * become empty texts. The three records name and encode the same facts differently, so a change to
 * one shape doesn't carry over to the others.
 */
import type {
  AssignedStream,
  FacultyRecord,
  FacultyStream,
  LearnerRecord,
  ParentRecord,
  SignInStream,
  StoredValues,
} from '@/storage';
import { ok, type Reply } from '../handlers';
import { byId } from '../lists';
import { base64 } from '../text';
import type { World } from '../world';
import type { Institute } from './institutes';
import { type Account, type Faculty, fullName, type Learner, type Parent } from './people';

/**
 * Partial, because each kind of account fills only its own keys. The two named here are required
 * from all three builders.
 */
type SignedIn = Partial<StoredValues> & { accountType: Account['kind']; academicYear: string };
/**
 * Borrowed from the parent's record, but used for all kinds: `user_token` and `sync_token` come
 * from the session that keysOf starts.
 */
type Tokens = ParentRecord['tokenDetails'];

const deviceId = (account: Account) => `device-${account.id}`;

/** The learner's default semester in a year, with its department. */
export function semesterOf(world: World, learner: Learner, yearId: unknown) {
  // A missing year becomes the text "undefined", which matches no entry. Callers have to expect
  // both group and stream to be missing. For learner 4117, year "12" leads to semester "503".
  const year = learner.years.find((one) => one.yearId === String(yearId));
  const group = byId(world.groups, year?.defaultGroupId);
  return { group, stream: byId(world.streams, group?.streamId) };
}

function learnerKeys(world: World, learner: Learner, institute: Institute, tokens: Tokens): SignedIn {
  const year = world.currentYear(institute.id);
  // A learner without a semester in the institute's current year still gets signed in, with empty
  // texts for the stream and the semester.
  const { group, stream } = semesterOf(world, learner, year?.id);
  // Names, college and programme are in base64, the other fields plain. Whoever reads the record
  // has to decode exactly those four.
  const studentData: LearnerRecord = {
    studentId: learner.id,
    instituteId: institute.id,
    userRole: learner.role,
    email: learner.email,
    userToken: tokens.user_token,
    syncToken: tokens.sync_token,
    firstName: base64(learner.firstName),
    lastName: base64(learner.lastName),
    studentTextId: learner.textId,
    collegeName: base64(institute.name),
    plStream: base64(stream?.programme ?? ''),
    academicYear: year?.id ?? '',
    acaYearText: year?.label ?? '',
    streamId: stream?.id ?? '',
    groupId: group?.id ?? '',
    mobileNumber: learner.mobileNumber,
    dateOfBirth: learner.dateOfBirth,
    userDp: world.photoUrl(learner.picture),
    instituteLogo: world.logoUrl(institute.logo),
    instituteUrl: institute.shortName.toLowerCase(),
    deviceId: deviceId(learner),
  };
  // Gives each id under two keys. Unlike the record above, a missing stream or semester stays
  // undefined here.
  const streamDetails: SignInStream = {
    streamId: stream?.id,
    groupId: group?.id,
    streamid: stream?.id,
    gid: group?.id,
    streamname: stream?.name,
    grpname: group?.name,
  };
  // The institute's name is encoded for learners, but plain for faculty and parents.
  return {
    accountType: 'student',
    academicYear: studentData.academicYear as string,
    InstituteName: base64(institute.name),
    studentData,
    streamDetails,
  };
}

/** The streams that a member of staff teaches in, with the institute of each. */
const assignedStreams = (world: World, member: Faculty): AssignedStream[] =>
  world.streams
    .filter(({ id }) => member.streamIds.includes(id))
    .map(({ id, instituteId, name, programme }) => ({
      Id: id,
      iid: instituteId,
      Name: name,
      instituteShortName: world.institute(instituteId)?.shortName ?? '',
      plStreamName: programme,
    }));

function facultyKeys(world: World, member: Faculty, institute: Institute, tokens: Tokens): SignedIn {
  const year = world.currentYear(institute.id);
  const streamList = assignedStreams(world, member);
  // The first in the order of the world's streams, not in that of the member's `streamIds`,
  // because assignedStreams filters the world's list. Undefined when the member has none.
  const [stream] = streamList;
  // `Username` is the name for signing in and `userName` the full name; they differ by one
  // capital. The year's id likewise stands under two keys.
  const facultyData: FacultyRecord = {
    facultyUniqueId: member.id,
    instituteId: institute.id,
    userRole: member.role,
    emailId: member.email,
    ...tokens,
    Username: member.userName,
    userName: fullName(member),
    firstName: member.firstName,
    lastName: member.lastName,
    dateOfBirth: member.dateOfBirth,
    salutation: member.salutation,
    designation: member.designation,
    instituteName: institute.name,
    instituteLogo: world.logoUrl(institute.logo),
    instituteUrl: institute.shortName.toLowerCase(),
    userDp: world.photoUrl(member.picture),
    acaYearId: year?.id ?? '',
    academicYear: year?.id ?? '',
    streamName: stream?.Name ?? '',
    plStream: stream?.plStreamName ?? '',
    streamList,
    facultyRoleType: member.staffType,
    facultyTextId: member.textId,
    mobileNumber: member.mobileNumber,
    deviceId: deviceId(member),
  };
  // Repeats the first stream's names from the record, so the two can't drift apart.
  const facultyStreamDetails: FacultyStream = {
    streamName: facultyData.streamName,
    streamId: stream?.Id ?? '',
    plStream: facultyData.plStream,
    instituteShortName: institute.shortName,
    instituteId: institute.id,
  };
  return {
    accountType: 'faculty',
    academicYear: facultyData.acaYearId as string,
    InstituteName: institute.name,
    facultyData,
    facultyStreamDetails,
  };
}

function parentKeys(world: World, parent: Parent, institute: Institute, tokens: Tokens): SignedIn {
  // Only the first child counts here. A parent without children falls back to the account's own id
  // and an empty student id.
  const [child] = parent.children;
  // The year of the institute in the parent's account, whichever institute the child attends.
  const year = world.currentYear(institute.id);
  // `parentId` is the id under which the first child's institute knows the parent, `oldParentId`
  // that of the account. The variable's name is also the key in the result, so its spelling has to
  // stay.
  const ParentDeatils: ParentRecord = {
    parentData: {
      iid: institute.id,
      parentId: child?.parentId ?? parent.id,
      studentId: child?.learnerId ?? '',
      AcaYearId: year?.id ?? '',
      childName: '',
      oldParentId: parent.id,
      parentMailId: parent.email,
      parentLoginID: parent.userName,
      parentMobileNo: parent.mobileNumber,
      firstName: parent.firstName,
      fatherFullName: fullName(parent),
      fatherFirstName: parent.firstName,
    },
    tokenDetails: tokens,
  };
  // The tokens go out twice: inside the record, and here under names of their own.
  return {
    accountType: 'parent',
    academicYear: year?.id ?? '',
    InstituteName: institute.name,
    ParentDeatils,
    userToken: tokens.user_token,
    syncToken: tokens.sync_token,
  };
}

function keysOf(world: World, account: Account, institute: Institute): SignedIn {
  // Started once, before the branches, so that every copy of the tokens in the result belongs to
  // the same session.
  const tokens = world.sessions.start(account);
  if (account.kind === 'student') return learnerKeys(world, account, institute, tokens);
  if (account.kind === 'faculty') return facultyKeys(world, account, institute, tokens);
  // Only a parent can get here. A further kind in Account would fail the type check at this call
  // until it has a branch.
  return parentKeys(world, account, institute, tokens);
}

/** Signs an account in: everything that its device keeps, ready to be stored. */
export function signIn(world: World, account: Account): Reply {
  const institute = world.institute(account.instituteId);
  // Checked before keysOf runs, so an account without an institute doesn't leave a started session
  // behind.
  if (!institute) throw new Error(`${account.userName} belongs to no institute`);
  return ok({
    userName: account.userName,
    InstituteDp: world.logoUrl(institute.logo),
    ...keysOf(world, account, institute),
  });
}
