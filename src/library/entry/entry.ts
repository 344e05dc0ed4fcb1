import { ask, makeApiCall, Problem, type Reply, sayProblem } from '@/api';
import { textIn, toast } from '@/basics';
import type { Position } from '@/platform/position';
import { type Account, type Id, store } from '@/storage';

/** The section in the text of its code, such as "sectionId=14?iid=3" anywhere in it. */
export const sectionIn = (code: string) => /sectionId=(\d+)\?iid=\d+/.exec(code)?.[1];

/** What the scan of a section's code has come to. */
export interface Verdict {
  failed: boolean;
  name: string;
  message: string;
  /** Below the message. */
  more?: string;
  times: { label: string; time: string }[];
}

interface Entry {
  sectionId: string;
  position: Pick<Position, 'latitude' | 'longitude'>;
  institutes: Id[];
}

const addEntry = (account: Account, { sectionId, position, institutes }: Entry) =>
  makeApiCall[account.kind]('api-app/library/library.php', 'library_addEntryAdmin', {
    userId: account.signInId,
    instituteId: account.instituteId,
    inDateTime: '',
    outDateTime: '',
    sectionId,
    facultyId: account.userId,
    userRole: account.kind === 'faculty' ? 'faculty' : 'student',
    iidArray: institutes,
    source: 'Mobile',
    latitude: position.latitude,
    longitude: position.longitude,
  });

/** An empty moment also comes as a date of noughts. */
const momentIn = (value: unknown) => (/[1-9]/.test(textIn(value)) ? textIn(value) : '');

const refusal = 'The library could not record this scan. Please scan the code again.';

/** Only a known yes is shown as one: somebody could stand outside and count as inside. */
function verdictOf(reply: Reply, own: string, isStaff: boolean): Verdict {
  const { status, message } = reply;
  const insertedUserName = textIn(reply.insertedUserName);
  const inDateTime = momentIn(reply.inDateTime);
  const outDateTime = momentIn(reply.outDateTime);
  if (reply.success !== 'true' || status !== 'success') {
    const told = reply.success === 'true' ? own : insertedUserName;
    return { failed: true, name: told, message: textIn(message) || refusal, times: [] };
  }
  const out = outDateTime !== '';
  const section = textIn(reply.sectionDetails?.data?.sectionTitle);
  return {
    failed: false,
    name: insertedUserName,
    message: `Entry Marked as ${out ? 'OUT' : 'IN'}`,
    more: [
      `You’ve successfully checked ${out ? 'out of' : 'into'} the library${isStaff ? '.' : ''}`,
      section && `section : ${section}.`,
    ]
      .filter(Boolean)
      .join(' '),
    times: [
      { label: 'In Time', time: inDateTime },
      { label: 'Out Time', time: outDateTime },
    ].filter(({ time }) => time !== ''),
  };
}

const unknown: Verdict = {
  failed: true,
  name: '',
  message: 'No answer came. Your scan may have counted.',
  more: 'Scan again. If it says IN though you are leaving, or OUT though you are coming, scan once more.',
  times: [],
};

let underWay: { session: unknown; verdict: Promise<Verdict | undefined> } | undefined;

/** What is about to come of a scan whose answer is awaited, also when its scanner was left since. */
export const awaitedVerdict = () => (underWay?.session === store.session() ? underWay.verdict : undefined);

/** Sends a scan, and never a second one while its answer is awaited: each turns "in" into "out". */
export function enterOrLeave(account: Account, entry: Entry, own: string): Promise<Verdict | undefined> {
  const told = (reply: Reply) => verdictOf(reply, own, account.kind === 'faculty');
  const verdict =
    awaitedVerdict() ??
    ask(() => addEntry(account, entry), { accept: () => true })
      .then(told)
      .catch((problem) => {
        if (problem instanceof Problem && problem.kind === 'refused') return told(problem.reply);
        if (!(problem instanceof Problem) || problem.kind === 'unanswered') return unknown;
        sayProblem(problem, { offline: toast('Please connect to Internet!') });
        return undefined;
      })
      .finally(() => {
        underWay = undefined;
      });
  underWay = { session: store.session(), verdict };
  return verdict;
}
