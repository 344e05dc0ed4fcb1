import { ask, makeApiCall, Problem, type Reply } from '@/api';
import { commonFunction } from '@/basics';
import { recorder } from '@/platform/recorder';
import { accountOf, store } from '@/storage';

const screensToRecord = new Set([
  'FeesScreen',
  'AcademicFees',
  'HostelFees',
  'TransportFees',
  'OtherFees',
  'OptionalFees',
  'ReceiptScreen',
  'TransactionHistoryScreen',
  'Profile',
  'SignOut',
  'ParentsHomeScreen',
  'ParentFeesScreen',
  'ParentReceiptScreen',
  'ParentTransactionHistoryScreen',
  'OptionalFeesForParent',
  'ParentSignOut',
]);

let currentRoute = '';
/** The sign-in for which recording was set up. */
let session: number | undefined;
let recording = false;
let steps: Promise<unknown> = Promise.resolve();

/** One step after the other: the recorder never ends up running on a screen that was left meanwhile. */
function inOrder(step: () => Promise<void>) {
  steps = steps.then(step).catch((error) => commonFunction.log('Error starting recording:', error));
}

/** True unless the portal says "false" in any letter case. */
export function parseBoolean(value: unknown): boolean {
  if (typeof value === 'boolean') return value;
  return typeof value === 'string' ? value.toLowerCase() === 'true' : true;
}

async function startRecording(configuration: Reply, userId: string) {
  const key = configuration.microsoftclearitykey;
  if (!key) throw new Error('Microsoft Clarity key is required.');
  const megabytes = Number.parseInt(configuration.maximumDailyNetworkUsageInMB, 10);
  await recorder.start(key, {
    recordWebViews: parseBoolean(configuration.enableWebViewCapture),
    recordOnIos: parseBoolean(configuration.enableOnIOS),
    dailyMegabytes: Number.isNaN(megabytes) ? undefined : megabytes,
  });
  await recorder.setUserId(userId);
}

async function showRoute(name: string) {
  await recorder.setScreen(name);
  if (!screensToRecord.has(name)) await recorder.pause();
  else if (await recorder.isPaused()) await recorder.resume();
}

/** The configuration counts whether or not the portal calls its answer a success. */
function replyOfRefusal(problem: unknown): Reply {
  if (problem instanceof Problem && problem.kind === 'refused') return problem.reply;
  throw problem;
}

/** Starts recording for the signed-in user; asked once for each sign-in. */
async function getMCConfiguration() {
  const account = accountOf(store.now());
  if (!account || session === store.session()) return;
  session = store.session();
  try {
    const configuration = await ask(() =>
      makeApiCall[account.kind]('app/version.php', 'microsoftclearityconfiguration'),
    ).catch(replyOfRefusal);
    await startRecording(configuration, String(account.userId));
    recording = true;
  } catch (problem) {
    if (problem instanceof Problem && problem.kind === 'offline') session = undefined;
    throw problem;
  }
}

/** Recording runs on a few screens only; it follows the user from one to the next. */
export function saveRoute(name: string) {
  currentRoute = name;
  inOrder(async () => {
    await getMCConfiguration();
    if (recording) await showRoute(currentRoute);
  });
}

export function stopRecording() {
  inOrder(async () => {
    if (recording) await recorder.pause();
    recording = false;
  });
}
