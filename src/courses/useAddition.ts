import { useRef } from 'react';
import { type Action, type ApiCallResult, type Reply, useAction } from '@/api';

interface Addition<Input> extends Action<Input> {
  /** Whether it is there by now. */
  arrived: (input: Input) => Promise<Reply | undefined>;
}

/** `useAction` for what must not be added twice: when it isn't known whether it was, the next try looks for it first. */
export function useAddition<Input = void>({ ask, arrived, ...action }: Addition<Input>) {
  const unsure = useRef(false);
  return useAction<Input>({
    ...action,
    arrived,
    async ask(input): Promise<ApiCallResult> {
      const found = unsure.current && (await arrived(input));
      if (found) {
        const APIResult = { success: 'true', status: 'success', ...found };
        return { success: true, expired: false, APIResult };
      }
      const result = await ask(input);
      unsure.current = !!result.unanswered;
      return result;
    },
  });
}
