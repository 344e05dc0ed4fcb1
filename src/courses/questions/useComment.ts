import { acceptStatus, type Reply, useAction, type Words } from '@/api';
import { useAccount, useKept } from '@/storage';
import { type Comment, isPosted, postComment } from './threads';

interface Options extends Comment {
  words: Words;
  done: (comment: string, reply: Reply) => void;
}

/** What is written stays on the device until it is posted: each question and each reply its own. */
export function useComment({ words, done, ...about }: Options) {
  const account = useAccount();
  const draft = useKept(account, `courseComment.${about.courseId}.${about.thread ?? ''}`, '');
  const post = useAction({
    ask: () => postComment(account, about, draft.value),
    accept: acceptStatus,
    arrived: async () => ((await isPosted(account, about, draft.value)) ? {} : undefined),
    words,
    done(reply) {
      draft.change('');
      done(draft.value, reply);
    },
  });
  return { draft, post, isEmpty: draft.value.trim() === '' };
}
