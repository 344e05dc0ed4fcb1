import { useRef, useState } from 'react';
import { type Accept, ask, Problem, sayProblem, type Words } from './ask';
import { reload } from './reload';
import type { ApiCallResult, Reply } from './result';

export interface Action<Input, Before = undefined> {
  /**
   * For one of several things, such as the rows of a list: names it, so that one that is under way doesn't hold up the
   * others, and one whose answer was lost isn't taken for another.
   */
  rowOf?: (input: Input) => string;
  /** Sent once: after a lost answer nobody knows whether it was done, and the user is told so. */
  ask: (input: Input) => Promise<ApiCallResult>;
  /** Doing it twice does no harm: it is sent again after a lost answer, and has failed when none comes. */
  mayRepeat?: boolean;
  accept?: Accept;
  /**
   * After a lost answer: finds out whether it was done after all, and gives what `done` takes. While that can't be found
   * out either, the next attempt begins with it, so that nothing is done twice.
   */
  arrived?: (input: Input, before: Before) => Promise<Reply | undefined>;
  /** What `arrived` has to know to tell what is new. It is asked just before; without it nothing is sent. */
  before?: () => Promise<Before>;
  /** What it changes: the loads and lists with these names are asked anew, also when the answer was lost. */
  changes?: readonly string[];
  /** Runs only when the portal said that it is done, with what it has done. */
  done?: (reply: Reply, input: Input) => unknown;
  /** Runs after the problem has been said; what was typed stays. */
  failed?: (reply: Reply, input: Input, problem: Problem['kind']) => unknown;
  words?: Words;
}

/** Does something at the portal. While it is under way a second tap does nothing. */
export function useAction<Input = void, Before = undefined>(options: Action<Input, Before>) {
  const { rowOf, changes = [], words, ...action } = options;
  const [running, setRunning] = useState(false);
  const busy = useRef(new Set<string>());

  /** What was sent without anybody knowing whether it arrived, by row. */
  const lost = useRef(new Map<string, { sent: Input; before: Before }>());

  const askBefore = async () => {
    try {
      return (await action.before?.()) as Before;
    } catch (error) {
      // Nothing was sent, so nobody has to wonder whether it arrived.
      throw error instanceof Problem && error.kind === 'unanswered' ? new Problem('refused') : error;
    }
  };

  const send = async (input: Input, row: string): Promise<{ reply: Reply; sent: Input }> => {
    const earlier = lost.current.get(row);
    if (action.arrived && earlier) {
      const reply = await action.arrived(earlier.sent, earlier.before);
      lost.current.delete(row);
      if (reply) return { reply, sent: earlier.sent };
    }
    const before = await askBefore();
    try {
      return { reply: await ask(() => action.ask(input), action), sent: input };
    } catch (error) {
      if (!action.arrived || !(error instanceof Problem) || error.kind !== 'unanswered') throw error;
      lost.current.set(row, { sent: input, before });
      const reply = await action.arrived(input, before).catch(() => undefined);
      if (!reply) throw error;
      lost.current.delete(row);
      return { reply, sent: input };
    }
  };

  const run = async (input: Input): Promise<boolean> => {
    const row = rowOf?.(input) ?? '';
    if (busy.current.has(row)) return false;
    busy.current.add(row);
    setRunning(true);
    try {
      const answer = await send(input, row).catch((error) => {
        sayProblem(error, words, { action: !action.mayRepeat });
        const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
        if (kind === 'unanswered') void reload(...changes);
        action.failed?.(reply, input, kind);
      });
      if (!answer) return false;
      void reload(...changes);
      await action.done?.(answer.reply, answer.sent);
      return true;
    } finally {
      busy.current.delete(row);
      setRunning(busy.current.size > 0);
    }
  };

  return { run, running };
}
