import { act, screen, waitFor } from '@testing-library/react-native';
import { createPortal, type Portal } from '#portal/portal';
import { questions } from '@/basics';
import { type RouteName, type RouteParams, resetTo } from '@/navigation';
import { navigationRef } from '@/navigation/go';
import { homeRoutes } from '@/navigation/homeRoutes';
import type { AccountKind } from '@/storage';
import { openApp, reopenApp, sent } from './openApp';
import { pass, press, said } from './press';

interface Form {
  name: string;
  as: AccountKind;
  user?: string;
  at: RouteName;
  /** What is needed of the portal's data to open it. */
  params?: (portal: Portal) => RouteParams[RouteName];
  /** The button that saves. */
  save: string | RegExp;
}

export interface ChangingForm extends Form {
  /** The record as the portal holds it. */
  record: (portal: Portal) => object;
  /** Changes it here, once the form is open. */
  change: () => Promise<unknown>;
  /** What the portal holds once that is saved. */
  mine: object;
  /** What a colleague makes of other members of it meanwhile. */
  others: object;
  /** What a colleague makes of the same; none where both go together, as in lists. */
  same?: object;
}

const open = async ({ as, user, at, params }: Form) => {
  const portal = createPortal();
  await openApp({ as, user, at, params: params?.(portal), portal });
  return portal;
};

/** Presses a button whose request arrives, though its answer gets lost and the line is dead until the user is told. */
export async function pressUnheard(portal: Portal, action: string, name: string) {
  portal.switches.once(action, 'lose');
  when(portal, action, () => portal.switches.offline());
  await press(name);
  await said(/^No answer came/);
  portal.switches.offline(false);
}

/** Answers what is asked on the way, such as "Send it once more?". */
const answer = (title: string | RegExp, yes: boolean) =>
  act(async () => {
    await waitFor(() => expect(questions.now()[0]?.title).toMatch(title));
    questions.now()[0]?.answer(yes);
  });

/** Forms that write over what others change too: a colleague saves the same record while one is open. */
export const keepsWhatOthersSave = (forms: ChangingForm[]) =>
  test.each(forms)('$name: what a colleague saves while the form is open stays', async (form) => {
    const portal = await open(form);
    await form.change();
    Object.assign(form.record(portal), form.others);
    await press(form.save);
    await waitFor(() => expect(form.record(portal)).toMatchObject({ ...form.others, ...form.mine }));

    if (!form.same) return;
    const again = await open(form);
    await form.change();
    Object.assign(form.record(again), form.same);
    await press(form.save);
    await answer('Changed in the meantime', false);
    expect(form.record(again)).toMatchObject(form.same);
    await press(form.save);
    await answer('Changed in the meantime', true);
    await waitFor(() => expect(form.record(again)).toMatchObject(form.mine));
  });

export interface AddingForm extends Form {
  /** The portal's action that adds it. */
  action: string;
  fill: () => Promise<unknown>;
  /** Says something else in it. */
  correct: () => Promise<unknown>;
  /** All records of this kind. */
  records: (portal: Portal) => readonly unknown[];
  /** Somebody else adds the like. */
  another: (portal: Portal) => unknown;
  /** What is typed comes back after a restart. */
  isKept?: boolean;
  /** What is sent can't be changed any more: whoever has corrected it is told so. */
  isFinal?: boolean;
}

/** Does something at the moment at which the portal gets the next such request. */
export function when({ log }: Portal, action: string, act: () => unknown) {
  const push = log.push;
  log.push = (...entries) => {
    if (entries.some((entry) => entry.action === action)) {
      log.push = push;
      act();
    }
    return push.apply(log, entries);
  };
}

/** Presses the button until the form has gone or is at rest, agreeing to what is asked. */
async function insist({ save, isFinal }: AddingForm) {
  const here = navigationRef.getCurrentRoute()?.name;
  for (let times = 0; times < 3; times++) {
    await pass(20_000);
    if (isFinal && questions.now().some(({ title }) => title === 'Saved without your latest changes')) return;
    for (const { answer: agree } of questions.now()) await act(async () => agree(true));
    if (navigationRef.getCurrentRoute()?.name !== here) return;
    if (!screen.queryByRole('button', { name: save, disabled: false })) return;
    await press(save);
  }
  await pass(20_000);
}

/** Forms that add something: whatever gets lost on the way, it is there once, and nothing is said that isn't so. */
export const addsOnce = (forms: AddingForm[]) =>
  describe.each(forms)('$name', (form) => {
    const { action, fill, correct, records, another, save } = form;

    test('a lost request is not taken for done because somebody else has added the like', async () => {
      const portal = await open(form);
      await fill();
      const before = records(portal).length;
      when(portal, action, () => another(portal));
      portal.switches.once(action, 'fail');
      await press(save);
      await pass(20_000);
      expect(sent(portal, action)).toHaveLength(1);
      expect(records(portal)).toHaveLength(before + 1);
      expect(screen.getByRole('button', { name: save })).toBeTruthy();
      await insist(form);
      expect(records(portal)).toHaveLength(before + 2);
    });

    test('a lost answer leads to one record, also when the words are corrected', async () => {
      const portal = await open(form);
      await fill();
      const before = records(portal).length;
      portal.switches.once(action, 'lose');
      // Whether it has arrived can't be found out at once.
      when(portal, action, () => portal.switches.offline());
      await press(save);
      await pass(20_000);
      portal.switches.offline(false);
      const reopen = async () => {
        await reopenApp();
        const params = form.params?.(portal);
        await act(() => resetTo({ name: homeRoutes[form.as] }, { name: form.at, params: params as object }));
        await said(/^What you wrote before is here again\./);
      };
      if (form.isKept) await reopen();
      await correct();
      if (form.isKept) {
        // Told that it is there already, the user may not get to another press.
        await press(save);
        await pass(20_000);
        await act(async () => questions.now()[0]?.answer(true));
        await pass(1000);
        if (navigationRef.getCurrentRoute()?.name === form.at) await reopen();
      }
      await insist(form);
      expect(records(portal)).toHaveLength(before + 1);
    });
  });
