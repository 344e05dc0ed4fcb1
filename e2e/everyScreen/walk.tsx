import { act, fireEvent } from '@testing-library/react-native';
import type { Lack } from '#portal/incomplete';
import { createPortal } from '#portal/portal';
import { questions } from '@/basics/confirm';
import { clearNotices } from '@/basics/notices';
import { isOpen, type RouteName, resetTo } from '@/navigation';
import { crashReports } from '@/platform/crashReports';
import { type AccountKind, accountOf, store } from '@/storage';
import { openApp, screen, signInAs } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { addRows } from './rows';
import { screens } from './screens';

/** Each value is missing once; whether it is null or left out is the same to the screens. */
const lacks: (Lack | undefined)[] = [undefined, 0, 1, 2, 6, 7, 8, 'bare', 'null'];

/** Words that only a programmer should read. */
const slips = /\b(undefined|null|NaN|Invalid Date)\b|\[object /;

const textsOf = (node: unknown): string[] => {
  if (typeof node === 'string') return [node];
  const children = Array.isArray(node) ? node : (node as { children?: unknown[] } | null)?.children;
  return (children ?? []).flatMap(textsOf);
};

/** The texts that the others lack, whatever their letter case. */
function without(texts: string[] = [], others: string[] = []) {
  const left = others.map((text) => text.toLowerCase());
  return texts.filter((text) => {
    const at = left.indexOf(text.toLowerCase());
    if (at >= 0) left.splice(at, 1);
    return at < 0;
  });
}

const uncounted = (texts: string[] = []) => texts.map((text) => text.replace(/\d+/g, '1'));

/** Looks at the open screen with all its tabs: what one reads there, and what went wrong. */
async function lookAt(name: RouteName, wait: number) {
  if (!isOpen(name)) return { texts: [], faults: [`${name} didn't open`] };
  // The first time its code has to come as well.
  await pass(wait);
  await pass(wait);
  const texts = textsOf(screen.toJSON());
  const tabs = [...screen.queryAllByRole('button', { name: /, tab, / }), ...screen.queryAllByRole('tab')];
  for (const tab of tabs) {
    await act(async () => void fireEvent.press(tab));
    await pass(wait);
    texts.push(...textsOf(screen.toJSON()));
  }
  const problems = jest
    .mocked(crashReports.error)
    .mock.calls.map(([error]) => (error as Error).stack?.split('\n').slice(0, 3).join('\n') ?? String(error));
  const words = texts.filter((text) => slips.test(text)).map((text) => `shows "${text}"`);
  return { texts, faults: [...new Set([...problems, ...words])].map((fault) => `${name}: ${fault}`) };
}

/** `SCREENS=Leave` opens only those whose names hold that. */
const wanted = new RegExp(process.env.SCREENS ?? '', 'i');

async function openPortal(as: AccountKind) {
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(crashReports, 'error').mockReturnValue();
  jest.useFakeTimers();
  const portal = createPortal({ unchecked: true });
  addRows(portal);
  await openApp({ as, portal });
  return portal;
}

/** One test file's share of the screens, so that several run side by side. */
interface Share {
  part: number;
  of: number;
}

const screensOf = (as: AccountKind, { part, of }: Share) =>
  Object.entries(screens)
    .flatMap(([name, { [as]: params }]) => (params ? [{ name: name as RouteName, params }] : []))
    .filter(({ name }, at) => at % of === part - 1 && wanted.test(name));

/** Opens all screens of an account kind, one after the other. */
async function openAll(as: AccountKind, share: Share, signIn: () => Promise<void>, wait = 1000) {
  const seen = new Map<RouteName, Awaited<ReturnType<typeof lookAt>>>();
  await signIn();
  for (const { name, params } of screensOf(as, share)) {
    jest.mocked(crashReports.error).mockClear();
    // What is still being said belongs to the screen before.
    clearNotices();
    if (!accountOf(store.now())) await signIn();
    await act(() => resetTo({ name, params }));
    // The screen before may ask whether it may be left; an exam goes only with its account.
    await act(async () => questions.now()[0]?.answer(true));
    if (!isOpen(name)) {
      await act(() => store.clear());
      await act(() => resetTo({ name: 'LoginScreen' }));
      await signIn();
      await act(() => resetTo({ name, params }));
    }
    seen.set(name, await lookAt(name, wait));
  }
  return seen;
}

/** Opens all screens of an account kind with answers of every kind. */
export function walk(as: AccountKind, share: Share = { part: 1, of: 1 }) {
  const signIn = () => act(() => signInAs(as));
  let whole: Awaited<ReturnType<typeof openAll>> | undefined;

  test(`whatever the answers lack, a ${as} can read every screen`, async () => {
    const portal = await openPortal(as);
    const found = new Set<string>();
    for (const lack of lacks) {
      const signInWhole = async () => {
        portal.switches.incomplete(typeof lack === 'string' ? 0 : lack);
        await signIn();
        portal.switches.incomplete(lack);
      };
      const seen = await openAll(as, share, signInWhole, lack === 'null' ? 4000 : 1000);
      whole ??= seen;
      for (const { faults } of seen.values()) for (const fault of faults) found.add(fault);
    }
    expect([...found]).toEqual([]);
  });

  test(`in whatever form the answers come, a ${as} reads the same on every screen`, async () => {
    if (!whole) {
      await openPortal(as);
      whole = await openAll(as, share, signIn);
    }
    const closed = [...whole].flatMap(([name, { texts }]) => (texts.includes('Retry') ? name : []));
    expect(closed.filter((name) => name !== 'NoConnection')).toEqual([]);
    const portal = await openPortal(as);
    portal.switches.unkind();
    const differ: object[] = [];
    for (const [name, { texts, faults }] of await openAll(as, share, signIn)) {
      const missing = without(whole.get(name)?.texts, texts);
      const more = without(texts, whole.get(name)?.texts);
      if (missing.length + more.length + faults.length > 0) differ.push({ name, missing, more, faults });
    }
    expect(differ).toEqual([]);
  });

  test(`one odd record costs a ${as} no other`, async () => {
    if (!whole) {
      await openPortal(as);
      whole = await openAll(as, share, signIn);
    }
    const portal = await openPortal(as);
    portal.switches.oddRow();
    const differ: object[] = [];
    for (const [name, { texts, faults }] of await openAll(as, share, signIn)) {
      // It may be counted or named together with the others.
      const all = uncounted(texts).join('\n');
      const missing = uncounted(whole.get(name)?.texts).filter((text) => !all.includes(text));
      if (missing.length > 0) differ.push({ name, missing, faults });
    }
    expect(differ).toEqual([]);
  });
}
