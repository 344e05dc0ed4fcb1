import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef, useState } from 'react';
import { chosenIn, confirm, isSameData, type Question } from '@/basics';
import { accountOf, drafts, sentFrom, store } from '@/storage';
import { type Accept, ask, isRefused, Problem, sayProblem, type Words } from './ask';
import { inTime } from './inTime';
import { reload } from './reload';
import type { ApiCallResult, Reply } from './result';

/** One try to send something. */
export interface Try {
  /** The portal may have it. */
  isOut: boolean;
}

export interface Action<Input, Before = undefined> {
  /**
   * For one of several things, such as the rows of a list: names it, so that one that is under way doesn't hold up the
   * others, and one whose answer was lost isn't taken for another.
   */
  rowOf?: (input: Input) => string;
  /**
   * Sent once: after a lost answer nobody knows whether it was done, and the user is told so. All that was typed or
   * chosen for it is in `input`, by which one attempt is told from a corrected one; `before` is what was read just then.
   * With `signal` it ends when `callOff` is called.
   */
  ask: (input: Input, before: Before, signal: AbortSignal, attempt: Try) => Promise<ApiCallResult>;
  /** Doing it twice does no harm: it is sent again after a lost answer, and has failed when none comes. */
  mayRepeat?: boolean;
  /** It only asks whether something may be done, and changes nothing: on a stalled line it gives up soon. */
  isQuestion?: boolean;
  accept?: Accept;
  /**
   * After a lost answer: finds out whether it was done after all, and gives what `done` takes; nothing when it wasn't,
   * and `notSure` when something is there that may be one's own. The next attempt begins with it while that can't be
   * found out either, so that nothing is done twice.
   */
  arrived?: (input: Input, before: Before) => Promise<Reply | typeof notSure | undefined>;
  /**
   * Of the kept form that it sends (`form.draft`): also an attempt whose answer the application didn't live to see is
   * looked for with `arrived` before the next one.
   */
  draft?: {
    name: string;
    keep: (input: Partial<Input>) => unknown;
    /** Told what has arrived of it, which a form doesn't know after a restart. */
    hasArrived?: (sent: Input) => void;
  };
  /** Read just before each attempt: what `ask` sends along, or `arrived` compares with. Without it nothing is sent. */
  before?: (input: Input, attempt: Try) => Promise<Before>;
  /**
   * For a change of what others change too: what goes out in place of the input, read anew just before each attempt, as
   * `async (_, attempt) => form.onTop(valuesOf(await readNow(...)), attempt)`.
   */
  latest?: (input: Input, attempt: Try) => Promise<Input>;
  /**
   * It writes over what is there, such as a state or a changed text: when an earlier attempt has arrived after all,
   * what was changed since is simply sent. Else the user is told that only the earlier one is saved.
   */
  overwrites?: boolean;
  /** Goes on from what the earlier attempt has saved, once the user has been told; by default the form just stays. */
  earlier?: (reply: Reply, sent: Input) => unknown;
  /** What the user is told then, where what is saved can't be looked at or changed. */
  earlierText?: string;
  /** What it changes: the loads and lists with these names are asked anew, also when the answer was lost. */
  changes?: readonly string[];
  /** Runs only when the portal said that it is done, with its answer and with what went out. */
  done?: (reply: Reply, input: Input) => unknown;
  /** Opens what comes next, after `done`: only while its screen is in view and nothing else was chosen there since. */
  opens?: (reply: Reply, input: Input) => unknown;
  /** Runs after the problem has been said; what was typed stays. */
  failed?: (reply: Reply, input: Input, problem: Problem['kind']) => unknown;
  words?: Words;
}

/** Something that may be what was sent, or somebody else's. */
export const notSure = Symbol('notSure');

const maybeTwice: Question = {
  title: 'Send it once more?',
  message:
    'No answer came to your first attempt, and it may have been saved. Please look before you send it again.',
  yes: 'Send Again',
  no: 'Look First',
  better: 'no',
};

const onlyEarlier: Question = {
  title: 'Saved without your latest changes',
  message:
    'Your first attempt has arrived after all, but not what you have changed since. Please look at what is saved before you send this too.',
  yes: 'OK',
  no: '',
};

/** An attempt whose answer had been lost has arrived, and something else is wanted now. */
class Earlier<Input> {
  constructor(
    readonly reply: Reply,
    readonly sent: Input,
  ) {}
}

interface Attempt<Input, Before> {
  sent: Input;
  before: Before;
  /** What has arrived of it. The form goes on from that, so it may say something else by now. */
  found?: Reply;
}

/** An Android phone can't read back a value of more than 2 MB, nor any other beside it: pictures stay away. */
const withoutPictures = (attempt: unknown) =>
  JSON.parse(
    JSON.stringify(attempt, (_, part) =>
      typeof part === 'string' && part.length > 50_000 ? undefined : part,
    ),
  );

/** What was sent of a draft, on the device until its answer is there. */
function attemptOf<Input, Before>({ name, keep }: NonNullable<Action<Input, Before>['draft']>) {
  const account = accountOf(store.now());
  const place = sentFrom(name);
  return {
    read: () => account && drafts.read<Attempt<Input, Before>>(account, place).catch(() => undefined),
    write: (attempt: Attempt<Input, Before>) =>
      account && drafts.write(account, place, withoutPictures(attempt)).catch(() => {}),
    forget: () => account && drafts.remove(account, place).catch(() => {}),
    /** Files didn't outlive the restart: one that is chosen again goes by its name. */
    isSame: (sent: Input, input: Input) =>
      isSameData(keep(sent), keep(input)) && chosenIn(input).every((file) => chosenIn(sent).includes(file)),
  };
}

/** What has to be known before anything is sent. A long answer needs more time than others on a slow line. */
export async function readFirst<T>(reading: Promise<T>, limit?: number): Promise<T> {
  try {
    return await inTime(reading, limit);
  } catch (error) {
    // Nothing was sent, so nobody has to wonder whether it arrived.
    throw error instanceof Problem && error.kind === 'unanswered' ? new Problem('unsent') : error;
  }
}

/** Does something at the portal. While it is under way a second tap does nothing. */
export function useAction<Input = void, Before = undefined>(options: Action<Input, Before>) {
  const { rowOf, changes = [], words, ...action } = options;
  const [rows, setRows] = useState<readonly string[]>([]);
  const busy = useRef(new Set<string>());
  const turn = useRef(0);
  const callings = useRef(new Set<AbortController>());
  const navigation = useContext(NavigationContext);

  /** What was sent without anybody knowing whether it arrived, by row. */
  const lost = useRef(new Map<string, Attempt<Input, Before>>());

  /** What the device has kept of an attempt is looked for once: later ones are known here. */
  const looked = useRef(false);

  /** Tells by `onSent` what went out in the place of the input. */
  const send = async (
    input: Input,
    row: string,
    signal: AbortSignal,
    onSent: (latest: Input) => void,
  ): Promise<Reply | Earlier<Input>> => {
    const { arrived, overwrites } = action;
    const onDevice = arrived && action.draft && attemptOf<Input, Before>(action.draft);
    const isKnown = async () => {
      lost.current.delete(row);
      await onDevice?.forget();
    };
    const here = lost.current.get(row);
    const earlier = here ?? (looked.current ? undefined : await onDevice?.read());
    if (arrived && earlier) {
      const look = async () => earlier.found ?? arrived(earlier.sent, earlier.before);
      const reply = await readFirst(look()).catch((error): typeof notSure => {
        // Where the portal doesn't tell, only the user can find out.
        if (isRefused(error)) return notSure;
        throw error;
      });
      if (reply === notSure && !(await confirm(maybeTwice))) throw new Problem('ended');
      looked.current = true;
      const isSame = here || !onDevice ? isSameData : onDevice.isSame;
      const isAgain = !earlier.found && isSame(earlier.sent, input);
      const found = reply === notSure ? undefined : reply;
      if (found && !isAgain && !overwrites) {
        // It stays on the device: should the application be closed now, the form would add the same once more.
        if (action.earlier) await onDevice?.write({ ...earlier, found });
        lost.current.delete(row);
        action.draft?.hasArrived?.(earlier.sent);
        return new Earlier(found, earlier.sent);
      }
      await isKnown();
      if (found && isAgain) return found;
    }
    let attempt: Try = { isOut: false };
    const read = async () => {
      attempt = { isOut: false };
      before = (await action.before?.(input, attempt)) as Before;
      latest = action.latest ? await action.latest(input, attempt) : input;
    };
    let before = undefined as Before;
    let latest = input;
    await readFirst(read());
    // A repeated attempt may find there what its first one has left: that is looked for from here.
    const atFirst = before;
    const session = store.session();
    await onDevice?.write({ sent: input, before });
    let isFirst = true;
    const sending = ask(async () => {
      // A repeated one sends what has changed since its first try. Only one that may repeat can have arrived by now.
      if (!isFirst) await (action.mayRepeat ? inTime(read()) : readFirst(read()));
      isFirst = false;
      onSent(latest);
      const result = await action.ask(latest, before, signal, attempt);
      attempt.isOut = !result.expired;
      return result;
    }, action);
    try {
      const reply = await (action.isQuestion ? inTime(sending) : sending);
      await isKnown();
      return reply;
    } catch (error) {
      if (isRefused(error)) attempt.isOut = false;
      // Whoever signs in again finds the draft, and what was sent of it.
      if (store.session() !== session) throw error;
      const isLost = signal.aborted || (error instanceof Problem && error.kind === 'unanswered');
      if (!arrived || !isLost) {
        await isKnown();
        throw error;
      }
      lost.current.set(row, { sent: input, before: atFirst });
      // It may have arrived before it was called off: the next attempt finds out.
      if (signal.aborted) throw error;
      const reply = await inTime(arrived(input, atFirst)).catch(() => undefined);
      if (!reply || reply === notSure) throw error;
      await isKnown();
      return reply;
    }
  };

  const run = async (input: Input): Promise<boolean> => {
    const row = rowOf?.(input) ?? '';
    if (busy.current.has(row)) return false;
    busy.current.add(row);
    setRows([...busy.current]);
    turn.current++;
    const mine = turn.current;
    const calling = new AbortController();
    callings.current.add(calling);
    let sent = input;
    const onSent = (latest: Input) => {
      sent = latest;
    };
    try {
      const reply = await send(input, row, calling.signal, onSent).catch((error) => {
        sayProblem(error, words, { action: !action.mayRepeat && !action.isQuestion });
        const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
        if (kind === 'unanswered' || calling.signal.aborted) void reload(...changes);
        action.failed?.(reply, input, kind);
      });
      if (!reply) return false;
      void reload(...changes);
      if (reply instanceof Earlier) {
        const told = { ...onlyEarlier, ...(action.earlierText && { message: action.earlierText }) };
        void confirm(told).then(() => action.earlier?.(reply.reply, reply.sent));
        return false;
      }
      await action.done?.(reply, sent);
      if (turn.current === mine && navigation?.isFocused() !== false) await action.opens?.(reply, sent);
      return true;
    } finally {
      callings.current.delete(calling);
      busy.current.delete(row);
      setRows([...busy.current]);
    }
  };

  return {
    run,
    running: rows.length > 0,
    /** Whether it is under way for this row. */
    runs: (row: string) => rows.includes(row),
    /** Ends what is being sent, such as a file that doesn't get on, where `ask` passes its `signal` on. */
    callOff: () => {
      for (const calling of callings.current) calling.abort();
    },
  };
}
