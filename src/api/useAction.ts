import { useRef, useState } from 'react';
import { type Accept, ask, Problem, sayProblem, type Words } from './ask';
import { reload } from './reload';
import type { ApiCallResult, Reply } from './result';

export interface Action<Input> {
  /** For rows of a list: names the row, so that one that is under way doesn't hold up the others. */
  rowOf?: (input: Input) => string;
  /** Sent once: after a lost answer nobody knows whether it was done, and the user is told so. */
  ask: (input: Input) => Promise<ApiCallResult>;
  /** Doing it twice does no harm: it is sent again after a lost answer, and has failed when none comes. */
  mayRepeat?: boolean;
  accept?: Accept;
  /** After a lost answer: finds out whether it was done after all, and gives what `done` takes. */
  arrived?: (input: Input) => Promise<Reply | undefined>;
  /** What it changes: the loads and lists with these names are asked anew, also when the answer was lost. */
  changes?: readonly string[];
  /** Runs only when the portal said that it is done. */
  done?: (reply: Reply, input: Input) => unknown;
  /** Runs after the problem has been said; what was typed stays. */
  failed?: (reply: Reply, input: Input, problem: Problem['kind']) => unknown;
  words?: Words;
}

/** Does something at the portal. While it is under way a second tap does nothing. */
export function useAction<Input = void>({ rowOf, changes = [], words, ...action }: Action<Input>) {
  const [running, setRunning] = useState(false);
  const busy = useRef(new Set<string>());

  const send = async (input: Input) => {
    try {
      return await ask(() => action.ask(input), action);
    } catch (error) {
      const lost = error instanceof Problem && error.kind === 'unanswered';
      const reply = lost ? await action.arrived?.(input).catch(() => undefined) : undefined;
      if (reply) return reply;
      throw error;
    }
  };

  const run = async (input: Input): Promise<boolean> => {
    const row = rowOf?.(input) ?? '';
    if (busy.current.has(row)) return false;
    busy.current.add(row);
    setRunning(true);
    try {
      const reply = await send(input).catch((error) => {
        sayProblem(error, words, { action: !action.mayRepeat });
        const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
        if (kind === 'unanswered') void reload(...changes);
        action.failed?.(reply, input, kind);
      });
      if (!reply) return false;
      void reload(...changes);
      await action.done?.(reply, input);
      return true;
    } finally {
      busy.current.delete(row);
      setRunning(busy.current.size > 0);
    }
  };

  return { run, running };
}
