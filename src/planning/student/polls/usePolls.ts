/*
 * Loads the polls of a lecture, keeps the learner's drafts and submits them. Drafts are kept by
 * account and lecture, then by poll and question. A successful submission is noted in `sent` and
 * followed by a refresh, after which the portal's own answers take the place of the draft.
 */
import { useState } from 'react';
import { commonWords, readNow, useAction, useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
import type { Answers } from '@/components';
import { useKept } from '@/storage';
import { useLearner } from '../learner';
import { givenAnswers, isSubmitted, type SessionPoll } from './polls';
import { getPollList, type PolledSession, submitPoll } from './requests';

const idOf = ({ uniqueId }: SessionPoll) => String(uniqueId);

/** The polls of a lecture and what the learner enters in them. */
export function usePolls(session: PolledSession) {
  const account = useLearner();
  /** By poll: neither moving to another poll nor a restart loses anything. */
  const written = useKept<Record<string, Answers>>(account, `polls.${session.sessionId}`, {});
  const drafts = written.value;
  // Bridges the time until a refreshed list says the same, and holds even if that refresh fails.
  const [sent, setSent] = useState<string[]>([]);

  const load = useLoad(getPollList(account, session));
  const submit = useAction({
    rowOf: ({ id }: { id: string; answers: Answers }) => id,
    arrived: async ({ id }) => {
      // A submission whose reply was lost may have arrived: a fresh list tells, and undefined
      // means that this poll isn't submitted there.
      const now = await readNow(getPollList(account, session));
      const isThere = now.some((poll) => idOf(poll) === id && isSubmitted(poll));
      return isThere ? { message: 'Your answers have been submitted.' } : undefined;
    },
    ask: ({ id, answers }) => submitPoll(account, session, id, answers),
    done: async ({ status, message = '' }, { id }) => {
      if (status !== 'fail') {
        setSent((before) => [...before, id]);
        await load.refresh();
      }
      show(toast(message, 'long'));
    },
    words: commonWords,
  });

  return {
    load,
    sending: submit.running,
    isSent: (poll: SessionPoll) => isSubmitted(poll) || sent.includes(idOf(poll)),
    // Goes by the portal's word alone, not by `sent`: until the refreshed list arrives, the draft
    // still shows what was submitted.
    answersTo: (poll: SessionPoll) => (isSubmitted(poll) ? givenAnswers(poll) : (drafts[idOf(poll)] ?? {})),
    answer: (poll: SessionPoll, questionId: string, given: string[]) =>
      written.change({ ...drafts, [idOf(poll)]: { ...drafts[idOf(poll)], [questionId]: given } }),
    send: (poll: SessionPoll) => void submit.run({ id: idOf(poll), answers: drafts[idOf(poll)] ?? {} }),
    /** Whether the polls may be closed: answers that weren't sent are asked about. */
    mayClose: async () => {
      const isOver = (id: string) =>
        sent.includes(id) || load.value?.some((poll) => idOf(poll) === id && isSubmitted(poll));
      // Without drafts `every` is true and nothing is asked. With drafts for polls 1 and 2, of
      // which only 1 is sent, the learner is asked.
      const closes =
        Object.keys(drafts).every(isOver) ||
        (await confirm({
          title: 'Discard your answers?',
          message: 'They have not been submitted and will be lost.',
          yes: 'Discard',
          no: 'Stay',
        }));
      // Closing drops the drafts of all polls of the lecture; a failure to do so doesn't keep the
      // page from closing.
      if (closes) void written.forget().catch(() => {});
      return closes;
    },
  };
}
