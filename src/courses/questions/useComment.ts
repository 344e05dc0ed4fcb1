import { acceptStatus, type Reply, useAction, type Words } from '@/api';
import { useAccount, useKept } from '@/storage';
import { type Comment, isPosted, postComment } from './threads';

interface Options extends Comment {
  /** What others have written there by now: two may write the same. */
  posts: { id: string }[];
  words: Words;
  done: (comment: string, reply: Reply) => void;
}

/** What is written stays on the device until it is posted: each question and each reply its own. */
export function useComment({ posts, words, done, ...about }: Options) {
  const account = useAccount();
  const draft = useKept(account, `courseComment.${about.courseId}.${about.thread ?? ''}`, '');
  const post = useAction({
    ask: ({ comment }: { comment: string; known: string[] }) => postComment(account, about, comment),
    accept: acceptStatus,
    arrived: async ({ comment, known }) =>
      (await isPosted(account, about, comment, known)) ? {} : undefined,
    words,
    done(reply, { comment }) {
      // What was changed after the answer to it got lost hasn't been posted.
      if (comment === draft.value) draft.change('');
      done(comment, reply);
    },
  });
  return {
    draft,
    post: {
      running: post.running,
      run: () => post.run({ comment: draft.value, known: posts.map(({ id }) => id) }),
    },
    isEmpty: draft.value.trim() === '',
  };
}
