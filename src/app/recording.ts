import { CheckConnectivity, makeApiCall, type Reply } from '@/api';
import { commonFunction } from '@/components/commonFunction';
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

let currentRoute: string | undefined;
let askedFor: string | undefined;
let recording = false;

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

/** Starts recording for the signed-in user; asked once for each of them. */
async function getMCConfiguration() {
  const account = accountOf(store.now());
  if (!account || String(account.userId) === askedFor) return;
  askedFor = String(account.userId);
  const ask = makeApiCall[account.kind];
  if (!(await CheckConnectivity.isNetworkAvailable())) {
    askedFor = undefined;
    return;
  }
  const { APIResult } = await ask('app/version.php', 'microsoftclearityconfiguration');
  await startRecording(APIResult, String(account.userId));
  recording = true;
}

/** Recording runs on a few screens only; it follows the user from one to the next. */
export async function saveRoute(name: string): Promise<void> {
  currentRoute = name;
  try {
    await getMCConfiguration();
    if (recording && currentRoute === name) await showRoute(name);
  } catch (error) {
    commonFunction.log('Error starting recording:', error);
  }
}

export async function stopRecording(): Promise<void> {
  askedFor = undefined;
  if (recording) await recorder.pause();
  recording = false;
}
