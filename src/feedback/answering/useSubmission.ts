import { useEffect, useEffectEvent, useState } from 'react';
import { type ApiCallResult, noConnection, type Reply, useAction } from '@/api';
import { show, toast } from '@/basics';

const pause = 5000;

interface Submission<Given> {
  /** The answers as they are now; none while one is missing. */
  given: () => Given | undefined;
  submit: (given: Given) => Promise<ApiCallResult>;
  /** After a lost answer: whether the portal has the answers. */
  arrived?: () => Promise<boolean>;
  /** Of the form that keeps them. */
  draft: string;
  /** How often a refused submission is sent again by itself. */
  repeats: number;
  onSaved: () => void;
}

/** An answer came, and it was no: the portal has kept nothing. */
const isRefusal = (reply: Reply) => reply.success !== undefined;

/**
 * Sends the answers. A refused submission is repeated a few times with the answers as they then are. There is
 * never more than one under way or waiting, and none is left behind when the screen goes.
 */
export function useSubmission<Given>({ given, submit, arrived, draft, repeats, onSaved }: Submission<Given>) {
  const [reply, setReply] = useState<Reply>();
  /** The repeat that waits for its time; 0 when none does. */
  const [next, setNext] = useState(0);
  const end = (answer: Reply) => {
    onSaved();
    setReply(answer);
  };
  const action = useAction({
    ask: ({ answers }: { answers: Given; repeat?: number }) => submit(answers),
    draft,
    arrived: async () => ((await arrived?.()) ? {} : undefined),
    earlier: end,
    done: end,
    failed: (refusal, { repeat = 0 }) => {
      if (!isRefusal(refusal)) return;
      const again = repeat < repeats;
      show(
        toast(again ? 'Uploading inprogress! Please wait.' : refusal.message || 'Something went wrong...'),
      );
      if (again) setNext(repeat + 1);
    },
    words: {
      offline: noConnection.retryToast,
      failed: (_message, answer) => (isRefusal(answer) ? undefined : toast('Something went wrong...')),
    },
  });

  const start = (repeat: number) => {
    setNext(0);
    const answers = given();
    if (answers) void action.run({ answers, ...(repeat > 0 && { repeat }) });
    else show(toast('Kindly solve all the questions before submitting the feedback.'));
  };
  const onTime = useEffectEvent(start);
  useEffect(() => {
    if (next === 0) return;
    const timer = setTimeout(() => onTime(next), pause);
    return () => clearTimeout(timer);
  }, [next]);

  return { start: () => start(0), sending: action.running, waiting: next > 0, reply };
}
