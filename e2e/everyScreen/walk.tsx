import { act, fireEvent } from '@testing-library/react-native';
import type { Lack } from '#portal/incomplete';
import { createPortal } from '#portal/portal';
import { questions } from '@/basics/confirm';
import { isOpen, type RouteName, resetTo } from '@/navigation';
import { crashReports } from '@/platform/crashReports';
import { type AccountKind, accountOf, store } from '@/storage';
import { openApp, screen, signInAs } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { addRows } from './rows';
import { screens } from './screens';

/** Each value is missing once; whether it is null or left out is the same to the screens. */
const lacks: (Lack | undefined)[] = [undefined, 0, 1, 2, 'bare', 'null'];

/** Words that only a programmer should read. */
const slips = /\b(undefined|null|NaN|Invalid Date)\b|\[object /;

const textsOf = (node: unknown): string[] => {
  if (typeof node === 'string') return [node];
  const children = Array.isArray(node) ? node : (node as { children?: unknown[] } | null)?.children;
  return (children ?? []).flatMap(textsOf);
};

/** Shows the open screen with all its tabs, and tells what went wrong. */
async function faultsOf(name: RouteName, wait: number): Promise<string[]> {
  if (!isOpen(name)) return [`${name} didn't open`];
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
  return [...new Set([...problems, ...words])].map((fault) => `${name}: ${fault}`);
}

/** A morning with lessons: on another day other values would be missing. */
const now = new Date('2027-01-06T10:15');

/** Opens all screens of an account kind with whole answers, and with answers in which values are missing. */
export const walk = (as: AccountKind) =>
  test(`whatever the answers lack, a ${as} can read every screen`, async () => {
    jest.spyOn(console, 'error').mockReturnValue();
    const reported = jest.spyOn(crashReports, 'error').mockReturnValue();
    jest.useFakeTimers({ now });
    const portal = createPortal({ unchecked: true });
    addRows(portal);
    await openApp({ as, portal, now });
    const found = new Set<string>();

    for (const lack of lacks) {
      const signIn = async () => {
        portal.switches.incomplete(typeof lack === 'string' ? 0 : lack);
        await act(() => signInAs(as));
        portal.switches.incomplete(lack);
      };
      await signIn();
      for (const [key, { [as]: params }] of Object.entries(screens)) {
        const name = key as RouteName;
        if (!params) continue;
        reported.mockClear();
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
        for (const fault of await faultsOf(name, lack === 'null' ? 4000 : 1000)) found.add(fault);
      }
    }
    expect([...found]).toEqual([]);
  }, 600_000);
