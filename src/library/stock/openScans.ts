import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { acceptStatus, ask, Problem, reload } from '@/api';
import { sharedValue, textIn } from '@/basics';
import type { ScanResult } from '@/components';
import { type Account, type Id, kept, store, useAccount } from '@/storage';
import { addScan, countsAction, type ScannedCode, scannedAction, verificationsAction } from './requests';

/**
 * A code that was scanned into a count and isn't known to count. It stays on the device until it does or somebody crosses
 * it out, such as the label of a foreign book.
 */
export interface OpenScan extends ScannedCode {
  verificationId: string;
  /** When it was scanned, in milliseconds. */
  at: number;
  /** Why it doesn't count; nothing where the application has ended before the answer came. */
  problem?: string;
}

const noAnswer = 'No answer came: scan it again to see whether it counted.';

const placeOf = (verificationId?: Id) =>
  verificationId === undefined ? 'stockScan.' : `stockScan.${verificationId}.`;
const nameOf = ({ verificationId, series, code }: Pick<OpenScan, 'verificationId' | 'series' | 'code'>) =>
  `${placeOf(verificationId)}${series}.${code}`;

/** The codes on their way to the portal, by their names. Each change tells that what is kept has changed too. */
const onTheWay = sharedValue<ReadonlyMap<string, Promise<ScanResult>>>(new Map());
const changeWay = (change: (way: Map<string, Promise<ScanResult>>) => unknown) => {
  const way = new Map(onTheWay.now());
  change(way);
  onTheWay.set(way);
};

/** More at a time only slow each other down, until none arrives in time. */
let lanes = 4;
const inLine: (() => void)[] = [];
async function inTurn<T>(work: () => Promise<T>): Promise<T> {
  if (lanes > 0) lanes -= 1;
  else await new Promise<void>((go) => inLine.push(go));
  try {
    return await work();
  } finally {
    const next = inLine.shift();
    if (next) next();
    else lanes += 1;
  }
}

const isCounted = (message: unknown) => textIn(message).toLowerCase().includes('already scanned');

function reasonOf(problem: unknown) {
  if (!(problem instanceof Problem) || problem.kind === 'unanswered' || problem.kind === 'ended')
    return noAnswer;
  if (problem.kind === 'offline') return 'Please Check Your Internet Connection';
  return textIn(problem.reply.message) || 'Something went wrong, please try again after a while ...';
}

async function send(account: Account, scan: OpenScan): Promise<ScanResult> {
  const { code, series, verificationId } = scan;
  const note = (problem?: string) => kept.write(account, nameOf(scan), { ...scan, problem }).catch(() => {});
  const counts = async (message: unknown): Promise<ScanResult> => {
    // Where it was refused because no series was chosen, that is settled as well.
    for (const name of new Set([nameOf(scan), nameOf({ ...scan, series: '' })]))
      await kept.remove(account, name).catch(() => {});
    return { failed: isCounted(message), title: code, lines: [textIn(message)] };
  };
  const session = store.session();
  await note();
  try {
    const { message } = await inTurn(() => {
      if (store.session() !== session) throw new Problem('ended');
      // Scanned twice it counts once, so a lost answer is simply asked for again.
      const request = () => addScan(account, verificationId, { code, series });
      return ask(request, { accept: acceptStatus, mayRepeat: true });
    });
    return await counts(message);
  } catch (problem) {
    if (problem instanceof Problem && isCounted(problem.reply.message)) return counts(problem.reply.message);
    const reason = reasonOf(problem);
    await note(reason);
    return { failed: true, title: code, lines: [reason] };
  }
}

/** Counts a code, and gives what became of it. One that is on its way already isn't sent a second time. */
export function countCode(account: Account, verificationId: Id, scanned: ScannedCode): Promise<ScanResult> {
  const scan: OpenScan = { ...scanned, verificationId: String(verificationId), at: Date.now() };
  const name = nameOf(scan);
  const before = onTheWay.now().get(name);
  if (before) return before;
  const answer = send(account, scan).finally(() => changeWay((way) => way.delete(name)));
  changeWay((way) => way.set(name, answer));
  return answer;
}

const awaited = (verificationId: Id) =>
  [...onTheWay.now()].flatMap(([name, answer]) => (name.startsWith(placeOf(verificationId)) ? answer : []));

/** Ends when every code of a count has its answer. */
export async function allAnswered(verificationId: Id) {
  while (awaited(verificationId).length > 0) await Promise.all(awaited(verificationId));
}

/** Not after each code: a long list would be read anew again and again. */
export async function showWhatCounts(verificationId: Id) {
  const changed = () => void reload(countsAction, scannedAction, verificationsAction);
  changed();
  if (awaited(verificationId).length === 0) return;
  await allAnswered(verificationId);
  changed();
}

export const openScansOf = async (account: Account, verificationId?: Id) =>
  Object.values(await kept.all<OpenScan>(account, placeOf(verificationId)))
    .filter((scan) => !onTheWay.now().has(nameOf(scan)))
    .map((scan) => ({ ...scan, problem: scan.problem ?? noAnswer }))
    .sort((one, other) => one.at - other.at);

export async function crossOut(account: Account, scans: OpenScan[]) {
  for (const scan of scans) await kept.remove(account, nameOf(scan));
  changeWay(() => {});
}

/** What has to be scanned again for one count, or for all of them, and how many answers are awaited. */
export function useOpenScans(verificationId?: Id) {
  const account = useAccount();
  const inView = useIsFocused();
  const way = useSyncExternalStore(onTheWay.watch, onTheWay.now);
  const [open, setOpen] = useState<OpenScan[]>([]);
  useEffect(() => {
    if (!inView) return;
    let latest = true;
    void openScansOf(account, verificationId).then(
      (found) => latest && setOpen(found),
      () => {},
    );
    return () => {
      latest = false;
    };
  }, [inView, way, verificationId]);
  return { open, awaited: [...way.keys()].filter((name) => name.startsWith(placeOf(verificationId))).length };
}
