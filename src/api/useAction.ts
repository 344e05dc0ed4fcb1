import { useRef, useState } from 'react';
import { ask, Problem, sayProblem, type Words } from './ask';
import type { ApiCallResult, Reply } from './result';

export interface Action<Input> {
  /** For rows of a list: names the row, so that one that is under way doesn't hold up the others. */
  rowOf?: (input: Input) => string;
  ask: (input: Input) => Promise<ApiCallResult>;
  /** Runs only when the portal said that it is done. */
  done?: (reply: Reply, input: Input) => unknown;
  /** Runs after the problem has been said; what was typed stays. */
  failed?: (reply: Reply, input: Input) => unknown;
  words?: Words;
}

/** Does something at the portal. While it is under way a second tap does nothing. */
export function useAction<Input = void>({ rowOf, ask: request, done, failed, words }: Action<Input>) {
  const [running, setRunning] = useState(false);
  const busy = useRef(new Set<string>());

  const run = async (input: Input): Promise<boolean> => {
    const row = rowOf?.(input) ?? '';
    if (busy.current.has(row)) return false;
    busy.current.add(row);
    setRunning(true);
    try {
      const reply = await ask(() => request(input)).catch((problem) => {
        sayProblem(problem, words);
        failed?.(problem instanceof Problem ? problem.reply : {}, input);
      });
      if (reply) await done?.(reply, input);
      return reply !== undefined;
    } finally {
      busy.current.delete(row);
      setRunning(busy.current.size > 0);
    }
  };

  return { run, running };
}
