import { createPortal, type Portal } from './portal';
import { base64 } from './text';

type Sent = Record<string, unknown>;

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
  const keys = await signIn.json();
  const uid =
    keys.studentData?.studentId ??
    keys.facultyData?.facultyUniqueId ??
    keys.ParentDeatils?.parentData.oldParentId;
  let token = keys.studentData?.userToken ?? keys.facultyData?.user_token ?? keys.userToken;
  const identity = { source: 'app', uid, email: '', role: '' };
  return {
    keys,
    uid,
    ask: async (path: string, action: string, payload: Sent = {}) => {
      const form = { [action]: 'true', data: pack(payload), tokenInputParameter: pack(identity) };
      const answer = await post(portal, path, form, token);
      return answer.ok ? answer.json() : { status: answer.status };
    },
    renew: async () => {
      const form = { GenerateAccessToken: 'true', data: pack(identity) };
      const reply = await (await post(portal, 'api-app/tokenmanagement.php', form, token)).json();
      token = reply.data?.user_token ?? token;
      return reply;
    },
  };
}

const notifications = 'api-app/webNotification/webNotification.php';

test('a token expires, is renewed with the refused one, and dies with a revoked session', async () => {
  const portal = createPortal();
  const learner = await device(portal, 'learner');
  const list = () =>
    learner.ask(notifications, 'webNotificationGetNotification', {
      userId: learner.uid,
      offset: 20,
      limit: 10,
    });

  expect(await list()).toMatchObject({ success: 'true', totalCount: 25, sortedIdArray: { length: 5 } });
  portal.switches.expireTokens();
  expect(await list()).toMatchObject({ success: 'false', errorCode: '401' });
  portal.switches.refuseRenewal();
  expect(await learner.renew()).not.toHaveProperty('data');
  portal.switches.refuseRenewal(false);
  expect(await learner.renew()).toMatchObject({ status: 'success' });
  expect(await list()).toMatchObject({ success: 'true' });
  portal.switches.revoke('learner');
  expect(await list()).toMatchObject({ errorCode: '403' });
  expect(await learner.renew()).not.toHaveProperty('data');
});

test('nobody asks with the id or the token of another', async () => {
  const portal = createPortal();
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
  const stolen = { webNotificationGetNotification: 'true', tokenInputParameter: base64('{"uid":"4118"}') };
  expect(await (await post(portal, notifications, stolen, token)).json()).toMatchObject({ errorCode: '403' });
});
