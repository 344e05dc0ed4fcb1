/*
 * Drives a portal from outside as the application would: requests go to its `fetch` directly,
 * without a server, and the replies are checked. `device` signs an account in and keeps the token
 * for its later questions, while `portal.switches` bring about what a client can't cause, such as
 * expiry or a lost answer. Each test makes a portal of its own, so nothing carries over between
 * tests, but within a test the steps build on each other and their order matters.
 */
import { givenRatings } from './features/rating/ratings';
import { createPortal, type Portal } from './portal';
import { base64, day } from './text';

type Sent = Record<string, unknown>;

/** These tests send only the fields that they are about. */
const newPortal = () => createPortal({ unchecked: true });

/**
 * Without a token the header is still sent, as "Basic " with nothing after it. No content type is
 * given, because the request derives it from the form together with the boundary between the
 * fields.
 */
const post = (portal: Portal, path: string, fields: Record<string, string>, token = '') => {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) body.append(name, value);
  const headers = { Authorization: `Basic ${token}` };
  return portal.fetch(
    new Request(`http://localhost/${path}`, { method: 'POST', headers, body: body as never }),
  );
};

/** Signs in and asks like the application's request clients. */
async function device(portal: Portal, username: string, password = 'demo') {
  const pack = (value: Sent) => base64(JSON.stringify(value));
  const signIn = await post(portal, 'api-app/login.php', {
    userLogin: 'true',
    data: pack({ username, password }),
  });
  // A refused sign-in gives an object as well, with `uid` and the token undefined; the checks of
  // refused sign-ins read just its `keys`.
  const keys = await signIn.json();
  const uid =
    keys.studentData?.studentId ??
    keys.facultyData?.facultyUniqueId ??
    keys.ParentDeatils?.parentData.oldParentId;
  // Shared by `ask` and `renew`: a renewed token is used from the next question on.
  let token = keys.studentData?.userToken ?? keys.facultyData?.user_token ?? keys.userToken;
  const identity = { source: 'app', uid, email: '', role: '' };
  return {
    keys,
    uid,
    ask: async (path: string, action: string, payload: Sent = {}) => {
      const form = { [action]: 'true', data: pack(payload), tokenInputParameter: pack(identity) };
      const answer = await post(portal, path, form, token);
      // A reply with an HTTP error is reduced to its status, so a test that sees `errorCode` had
      // an HTTP success with the refusal in its body.
      return answer.ok ? answer.json() : { status: answer.status };
    },
    renew: async () => {
      const form = { GenerateAccessToken: 'true', data: pack(identity) };
      const reply = await (await post(portal, 'api-app/tokenmanagement.php', form, token)).json();
      // A refused renewal brings no new token and the old one stays, so it can be tried again.
      token = reply.data?.user_token ?? token;
      return reply;
    },
  };
}

const notifications = 'api-app/webNotification/webNotification.php';

test('a token expires, is renewed with the refused one, and dies with a revoked session', async () => {
  const portal = newPortal();
  const learner = await device(portal, 'learner');
  const list = () =>
    learner.ask(notifications, 'webNotificationGetNotification', {
      userId: learner.uid,
      offset: 20,
      limit: 10,
    });

  // Of 25 notifications, those from offset 20 on are 5, fewer than the limit of 10.
  expect(await list()).toMatchObject({ success: 'true', totalCount: 25, sortedIdArray: { length: 5 } });
  portal.switches.expireTokens();
  expect(await list()).toMatchObject({ success: 'false', errorCode: '401' });
  portal.switches.refuseRenewal();
  expect(await learner.renew()).not.toHaveProperty('data');
  // The token is still the expired one here: the refusal before changed nothing, and renewal
  // accepts a token that ordinary questions no longer get through with.
  portal.switches.refuseRenewal(false);
  expect(await learner.renew()).toMatchObject({ status: 'success' });
  expect(await list()).toMatchObject({ success: 'true' });
  portal.switches.revoke('learner');
  expect(await list()).toMatchObject({ errorCode: '403' });
  expect(await learner.renew()).not.toHaveProperty('data');
});

test('nobody asks with the id or the token of another', async () => {
  const portal = newPortal();
  const learner = await device(portal, 'learner');
  const parent = await device(portal, 'parent');
  const faculty = await device(portal, 'faculty');
  const access = (who: typeof learner, student_id: unknown) =>
    who.ask('api-app/fees/V1/Installment/installment.php', 'checkStudentInstallmentWiseAccess', {
      student_id,
    });

  expect(await access(learner, learner.uid)).toMatchObject({ success: 'true' });
  expect(await access(parent, learner.uid)).toMatchObject({ success: 'true' });
  expect(await access(learner, '4118')).toMatchObject({ success: 'false' });
  expect(await access(faculty, learner.uid)).toMatchObject({ success: 'false' });

  const token = learner.keys.studentData.userToken;
  const semester = { studentId: learner.uid, acaYr: '12', groupId: '504' };
  const choose = async (header?: string) => {
    // These fields go unpacked and without `tokenInputParameter`, so the header alone says who
    // asks. A valid token of the faculty account isn't enough, since the fields name the learner.
    const form = { UpdateStreamAndGroupAsDefaultForStudent: 'true', ...semester };
    return (await post(portal, 'api-app/learner/StudentStreamAndGroupSetting.php', form, header)).json();
  };
  expect(await choose()).toMatchObject({ success: 'false' });
  expect(await choose(faculty.keys.facultyData.user_token)).toMatchObject({ success: 'false' });
  expect(await choose(token)).toMatchObject({ success: 'true' });

  // The token is the learner's own and valid, but the identity packed beside it names 4118; the
  // two have to agree.
  const stolen = { webNotificationGetNotification: 'true', tokenInputParameter: base64('{"uid":"4118"}') };
  expect(await (await post(portal, notifications, stolen, token)).json()).toMatchObject({ errorCode: '403' });
});

test('a write whose answer was lost is done, and done again when it is repeated', async () => {
  const portal = newPortal();
  const learner = await device(portal, 'learner');
  const rate = () =>
    learner.ask('api-app/mobileAppRatingsManagement/mobileAppRatingsManagement.php', 'addUserRatings', {
      userId: learner.uid,
      status: 'no',
      feedback: 'Too much blue',
    });

  // `fail` stops the write before it is done, so no rating is kept; `lose` lets it be done and
  // drops the reply, so one is kept although the client sees an error. Each holds for one request.
  // The repeat after `lose` is stored as a second rating: the portal doesn't recognise it as the
  // same, and the count goes 0, 1, 2.
  portal.switches.once('addUserRatings', 'fail');
  expect(await rate()).toEqual({ status: 500 });
  expect(givenRatings(portal.world)).toHaveLength(0);
  portal.switches.once('addUserRatings', 'lose');
  expect(await rate()).toEqual({ status: 502 });
  expect(givenRatings(portal.world)).toHaveLength(1);
  expect(await rate()).toMatchObject({ success: 'true' });
  expect(givenRatings(portal.world)).toHaveLength(2);
});

test('what a learner changes, the mentor and the parent see, and the next sign-in needs', async () => {
  const portal = newPortal();
  const learner = await device(portal, 'learner');
  const change = (action: string, payload: Sent) =>
    learner.ask('api-app/learner/generic_api.php', action, payload);
  // The PNG signature and one byte more: enough to be taken for a picture by its first bytes, and
  // short enough to compare whole.
  const picture = Buffer.from('89504e470d0a1a0a00', 'hex');

  await change('updateStudentInformation', {
    firstName: 'Asha Rani',
    lastName: 'Kulkarni',
    student_mobile_number: '9822004117',
    student_email_id: 'asha@home.example',
    student_dob: '2006-03-05',
  });
  const { file_name } = await change('updateProfileImage', {
    student_id: learner.uid,
    Updated_profile_pic: picture.toString('base64'),
  });
  for (const reader of ['faculty', 'parent']) {
    const { ask } = await device(portal, reader);
    const reply = await ask('api-app/mentoring/mentoring.php', 'GetStudentDetailsForMenteesView', {
      mentee_id: learner.uid,
    });
    expect(reply.data).toMatchObject({
      firstname: 'Asha Rani',
      emailId: 'asha@home.example',
      profilePic: file_name,
    });
  }
  const served = await portal.fetch(new Request(file_name));
  expect(Buffer.from(await served.arrayBuffer())).toEqual(picture);

  const password = (existing_password: string, new_password: string) =>
    change('updatePassword', {
      student_id: learner.uid,
      existing_password,
      new_password,
      confirm_password: new_password,
    });
  expect(await password('wrong', 'Monsoon#27')).toMatchObject({
    success: 'false',
    messageType: 'OldPassword',
  });
  // This is refused although the old password is right, so the new one must meet a rule of its
  // own. The success with `demo` on the next line shows that neither refusal changed anything.
  expect(await password('demo', 'monsoon')).toMatchObject({ success: 'false' });
  expect(await password('demo', 'Monsoon#27')).toMatchObject({ success: 'true' });
  // `device` signs in with `demo` unless told otherwise, which no longer works; the new e-mail
  // address works as a user name.
  expect((await device(portal, 'learner')).keys).toMatchObject({ success: 'false', messageType: 'Password' });
  expect((await device(portal, 'asha@home.example', 'Monsoon#27')).keys).toMatchObject({ success: 'true' });
});

test('a payload is read in each form in which the application sends it', async () => {
  const portal = newPortal();
  // The ü takes two bytes in UTF-8, so it would come out wrong if a form were decoded byte by byte
  // into letters.
  const payload = { username: 'nobody', password: 'ü' };
  const json = JSON.stringify(payload);
  // The four forms are packed JSON, plain JSON, a field for each value, and a URL-encoded body.
  // The doubled slashes here must be gone from the logged path.
  await post(portal, '/api-app//login.php', { userLogin: 'true', data: base64(json) });
  await post(portal, 'api-app/login.php', { userLogin: 'true', data: json });
  await post(portal, 'api-app/login.php', { userLogin: 'true', ...payload });
  const body = `userLogin=true&username=nobody&password=${encodeURIComponent('ü')}`;
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
  await portal.fetch(new Request('http://localhost/api-app/login.php', { method: 'POST', headers, body }));
  expect(portal.log.map(({ path, action, payload }) => ({ path, action, payload }))).toEqual(
    Array(4).fill({ path: 'api-app/login.php', action: 'userLogin', payload }),
  );
});

test("the learner's home has something to show", async () => {
  const portal = newPortal();
  const { ask, uid } = await device(portal, 'learner');
  // Paths stand without `api-app/` and `.php`, which the loop adds. A reply lists just the fields
  // that matter; an array in it must match in length too, so the ranking has exactly three rows.
  const home: [path: string, action: string, payload: Sent, reply: Sent][] = [
    ['learner/generic_api', 'getUserAccesibility', { studentId: uid }, { accessLocked: false }],
    [
      'learner/assignments',
      'getAssignmentCountOfStudent',
      { stuId: uid, acayr: '12' },
      { data: { totalAssignmentsCount: 7, pendingAssignmentsCount: 4 } },
    ],
    [
      'lms/lms',
      'lms_getInstructorCourseCountsForDashboard',
      { faculty_id: uid },
      { myLearningCoursesCount: 3 },
    ],
    [
      'fees/feesLearner',
      'getLearnerFeesDashboardCountDetails',
      { student_id: uid, aca_yr: 12 },
      { data: { installment: { Balance: 18000, Paid: 4000 } } },
    ],
    [
      'fees/feesLearner',
      'getLearnerFeesDashboardCountDetails',
      { student_id: uid, aca_yr: 11 },
      { data: { installment: {}, AssignedFees: { totalAmount: 88000, balance: 0 } } },
    ],
    [
      'mentoring/mentoring',
      'GetAssignedMentorDetails',
      { mentee_id: uid },
      { data: { mentorName: 'Vikram Joshi' } },
    ],
    [
      'event/postEvent',
      'getEventDashboardList',
      { iid: 21, pageIndex: 1, limitPerPage: 2, today: false, upcoming: false },
      { sortedIdArray: { length: 2 } },
    ],
    [
      'notice/notice',
      'getNoticeList',
      { institute_id: '21', user_id: uid, page_index: 1, limit: 2 },
      { sequenceIdArray: ['731', '728'] },
    ],
    [
      'leaderboard/leaderboard',
      'getStudentLeaderboardModuleWisePoints',
      { studentId: uid },
      { totalPoints: 340 },
    ],
    [
      'leaderboard/leaderboard',
      'getUserMonthlyRankingForLeaderboard',
      { userId: uid },
      { data: [{ rank: 1 }, { rank: 2 }, { firstName: 'Asha', rank: 3 }] },
    ],
    [
      'learner/generic_api',
      'GetLearnerGroupBatchDetails',
      { userId: uid, AcademicYear: 12 },
      { groupDetailsArray: [{ default_group: 'default' }, { default_group: '' }] },
    ],
  ];
  // The action stands on both sides so that a failed comparison shows which question it was.
  for (const [path, action, payload, reply] of home)
    expect({ action, ...(await ask(`api-app/${path}.php`, action, payload)) }).toMatchObject({
      action,
      success: 'true',
      ...reply,
    });
});

test('a test steers the world', async () => {
  const portal = newPortal();
  const { switches } = portal;
  const { ask, uid } = await device(portal, 'learner');
  // The learner signed in before this, so the open session can still ask while a new sign-in is
  // refused as locked.
  switches.feesBlocked('learner');
  switches.accountLocked('learner');
  switches.build({ android: 300 });
  switches.time('2027-05-01T08:53:45Z');

  const installment = 'api-app/fees/V1/Installment/installment.php';
  expect(await ask(installment, 'checkStudentInstallmentWiseAccess', { student_id: uid })).toMatchObject({
    data: { installment: { block_software_access: 'yes' } },
  });
  expect(
    await ask('api-app/learner/generic_api.php', 'getUserAccesibility', { studentId: uid }),
  ).toMatchObject({
    accessLocked: true,
  });
  expect((await device(portal, 'learner')).keys).toMatchObject({ messageType: 'Locked' });
  expect(
    await (await post(portal, 'app/version.php', { appupdatewithmessage: 'true' })).json(),
  ).toMatchObject({
    appversion: '300',
    iosVersion: '196',
  });
  const { dateTime } = await (await portal.fetch(new Request('http://localhost/time'))).json();
  // 08:53:45 UTC is 14:23:45 at five and a half hours ahead; the pattern leaves the last digit of
  // the seconds open for the time that passes meanwhile.
  expect(dateTime).toMatch(/^2027-05-01T14:23:4\d\.\d{7}$/);
  // Comes last, because from here on `fetch` rejects instead of answering.
  switches.offline();
  await expect(post(portal, 'app/version.php', {})).rejects.toThrow('offline');
});

test('a session passes from the teacher to a colleague, and its marks to learner and parent', async () => {
  const portal = newPortal();
  const [teacher, colleague, learner] = await Promise.all(
    ['faculty', 'sunita', 'learner'].map((name) => device(portal, name)),
  );
  if (!teacher || !colleague || !learner) throw new Error('nobody signed in');
  const today = day(portal.world.now());
  const dayOf = async (who: typeof teacher, date = today) => {
    const range = { facId: who.uid, from: date, till: date };
    const reply = await who.ask(
      'api-app/academicPlanning/V1/mycalendar/mycalendar.php',
      'getTimeTable',
      range,
    );
    // `data` is an object, where number-like keys come in the order of their size, so the list of
    // ids carries the real order.
    return reply.sorted_session_ids.map((id: string) => reply.data[id]);
  };

  const lecture = (await dayOf(teacher)).find((one: Sent) => one.subjectid === '7101');
  const attendance = {
    studentAttendanceObject: { 4117: 'Absent', 5000: 'Present' },
    sessionId: lecture.sessionId,
  };
  const mark = (who: typeof teacher) =>
    who.ask('api-app/instructor/academicPlaning.php', 'addSesionWiseAttendanceStatus', attendance);
  expect(await mark(learner)).toMatchObject({ success: 'false' });
  expect(await mark(teacher)).toMatchObject({ status: 'success' });
  const seen = await learner.ask(
    'api-app/academicPlanning/session.php',
    'getLearnerAssignedDateWiseSessionDetails',
    { studentid: learner.uid, fromDate: today, toDate: today },
  );
  expect(seen.data[lecture.sessionId]).toMatchObject({ attendanceStatus: 'Absent' });

  const transfers = 'api-app/academicPlanning/V1/transfersession/transfersession.php';
  const { transferRequestIdArray } = await teacher.ask(transfers, 'transferSession', {
    sessionIdArray: [lecture.sessionId],
    transferTo: '312',
  });
  // The colleague takes the session over under another subject: 7102 with batch 7501, no longer
  // 7101, which is why it shows `Batch A` afterwards.
  await colleague.ask(transfers, 'updateTransactionRequest', {
    RequestIdArray: transferRequestIdArray,
    action: 'received',
    status: 'accepted',
    subjectId: '7102-7501',
  });
  // The session keeps its id and moves from one teacher's day to the other's, instead of being
  // copied.
  expect(await dayOf(teacher)).not.toContainEqual(expect.objectContaining({ sessionId: lecture.sessionId }));
  expect(await dayOf(colleague)).toContainEqual(
    expect.objectContaining({ sessionId: lecture.sessionId, batchName: 'Batch A' }),
  );
});

test('a leave request goes on to the next level, and counts once the last has approved', async () => {
  const portal = newPortal();
  const leaves = 'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php';
  const [first, second] = await Promise.all([device(portal, 'faculty'), device(portal, 'sunita')]);
  // A request that this teacher can't see yet is missing from `data`, which gives undefined rather
  // than an error.
  const waiting = async ({ ask }: typeof first) =>
    (await ask(leaves, 'getStudentLeaves', { reqId: '5203', page: 1, limit: 1, studentSearch: '' })).data[
      '5203'
    ];
  const approve = ({ ask, uid }: typeof first) =>
    ask(leaves, 'academicPlanning_appRejStudentLeave', {
      facultyId: uid,
      leaveUniqueId: '5203',
      status: 'approved',
    });

  expect(await waiting(second)).toBeUndefined();
  // An approval out of turn is refused and must leave the request where it is, at the first level.
  expect(await approve(second)).toMatchObject({ status: 'fail' });
  await approve(first);
  // After the first of two approvals the request is `inprogress` at level 2, and now shows for the
  // second teacher.
  expect(await waiting(second)).toMatchObject({ approvalStatus: 'inprogress', currentApproverLevel: 2 });
  await approve(second);
  expect(await waiting(first)).toMatchObject({ approvalStatus: 'approved' });
});
