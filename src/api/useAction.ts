import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef, useState } from 'react';
import { confirm, type Question } from '@/basics';
import { store } from '@/storage';
import { type Accept, ask, isRefused, Problem, sayProblem, type Words } from './ask';
import { isSentAgain, unknownAttempts } from './attempts';
import { inTime } from './inTime';
import { reload } from './reload';
import type { ApiCallResult, Reply } from './result';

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
  ask: (input: Input, before: Before, signal: AbortSignal) => Promise<ApiCallResult>;
  /** Doing it twice does no harm: it is sent again after a lost answer, and has failed when none comes. */
  mayRepeat?: boolean;
  /** It only asks whether something may be done: it may repeat, and on a stalled line it gives up soon. */
  isQuestion?: boolean;
  accept?: Accept;
  /**
   * After a lost answer: finds out whether it was done after all, and gives what `done` takes; nothing when it wasn't,
   * and `notSure` when something is there that may be one's own. The next attempt begins with it while that can't be
   * found out either, so that nothing is done twice.
   */
  arrived?: (input: Input, before: Before) => Promise<Reply | typeof notSure | undefined>;
  /**
   * The name of the kept form that it sends (`form.draft`): also an attempt whose answer the application didn't live to
   * see is looked for with `arrived` before the next one.
   */
  draft?: string;
  /** Read just before each try: what `ask` sends along, or `arrived` compares with. Without it nothing is sent. */
  before?: (input: Input) => Promise<Before>;
  /**
   * For a change of what others change too: what goes out in place of the input, read anew just before each try, as
   * `async () => form.onTop(valuesOf(await readNow(...)))`.
   */
  latest?: (input: Input) => Promise<Input>;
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

interface Outcome<Input> {
  reply: Reply;
  sent: Input;
  /** Only an earlier attempt has arrived, and something else is wanted now. */
  isEarlier?: boolean;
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
  const mayRepeat = action.mayRepeat || action.isQuestion;
  const [rows, setRows] = useState<readonly string[]>([]);
  const busy = useRef(new Set<string>());
  const turn = useRef(0);
  const callings = useRef(new Set<AbortController>());
  const navigation = useContext(NavigationContext);
  const [attempts] = useState(() => unknownAttempts<Input, Before>());

  const sendOnce = async (input: Input, row: string, signal: AbortSignal): Promise<Outcome<Input>> => {
    const { arrived, draft } = action;

    // 1. Is it there already, from an attempt whose answer got lost?
    const earlier = arrived && (await attempts.find(row, draft));
    if (earlier) {
      const found = await readFirst(arrived(earlier.sent, earlier.before)).catch((error): typeof notSure => {
        // Where the portal doesn't tell, only the user can find out.
        if (isRefused(error)) return notSure;
        throw error;
      });
      if (found === notSure && !(await confirm(maybeTwice))) throw new Problem('ended');
      if (found && found !== notSure) {
        if (isSentAgain(earlier, input)) {
          await attempts.forget(row, draft);
          return { reply: found, sent: input };
        }
        if (!action.overwrites) {
          // On the device it stays: should the application be closed now, the form would add the same once more.
          await attempts.forget(row);
          return { reply: found, sent: earlier.sent, isEarlier: true };
        }
      }
    }

    // 2. It goes out once, unless it may repeat: each time with what is there just then.
    const session = store.session();
    let before = undefined as Before;
    let sent = input;
    let isOut = false;
    const read = async () => {
      before = (await action.before?.(input)) as Before;
      if (action.latest) sent = await action.latest(input);
    };
    const send = async () => {
      await (isOut ? inTime(read()) : readFirst(read()));
      if (arrived && !isOut) await attempts.keep(row, { sent: input, before }, draft);
      const result = await action.ask(sent, before, signal);
      isOut ||= !result.expired;
      return result;
    };
    const sending = ask(send, { accept: action.accept, mayRepeat });
    try {
      const reply = await (action.isQuestion ? inTime(sending) : sending);
      if (arrived) await attempts.forget(row, draft);
      return { reply, sent };
    } catch (error) {
      // What was called off may have arrived; and whoever signs in again finds the draft, and what was sent of it.
      if (!arrived || signal.aborted || store.session() !== session) throw error;
      if (!(error instanceof Problem && error.kind === 'unanswered')) {
        await attempts.forget(row, draft);
        throw error;
      }
      // 3. Has it arrived, though no answer came?
      const found = await inTime(arrived(input, before)).catch(() => undefined);
      if (!found || found === notSure) throw error;
      await attempts.forget(row, draft);
      return { reply: found, sent };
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
    try {
      const outcome = await sendOnce(input, row, calling.signal).catch((error) => {
        sayProblem(error, words, { action: !mayRepeat });
        const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
        if (kind === 'unanswered' || calling.signal.aborted) void reload(...changes);
        action.failed?.(reply, input, kind);
      });
      if (!outcome) return false;
      void reload(...changes);
      const { reply, sent, isEarlier } = outcome;
      if (isEarlier) {
        const told = { ...onlyEarlier, ...(action.earlierText && { message: action.earlierText }) };
        void confirm(told).then(() => action.earlier?.(reply, sent));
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
