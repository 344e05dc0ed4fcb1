import { acceptStatus, foundNew, type Reply, useAction, type Words } from '@/api';
import { isSameText } from '@/basics';
import { useAccount, useKept, useStored } from '@/storage';
import { ownName } from '../ownName';
import { type Comment, postComment, postsNow, threadsAction } from './threads';

interface Options extends Comment {
  words: Words;
  done: (comment: string, reply: Reply) => void;
}

/** What is written stays on the device until it is posted: each question and each reply its own. */
export function useComment({ words, done, ...about }: Options) {
  const account = useAccount();
  const me = ownName(account, useStored());
  const name = `courseComment.${about.courseId}.${about.thread ?? ''}`;
  const draft = useKept(account, name, '');
  const post = useAction({
    draft: name,
    ask: (comment: string) => postComment(account, about, comment),
    accept: acceptStatus,
    ...foundNew({
      rows: () => postsNow(account, about),
      idOf: ({ id }) => id,
      // Two may write the same. Where somebody else's name stands there, the user is asked.
      isSent: (post, comment: string) =>
        isSameText(post.comment, comment) && (!post.name || isSameText(post.name, me) || undefined),
    }),
    changes: [threadsAction],
    words,
    done(reply, comment) {
      // What was changed after the answer to it got lost hasn't been posted.
      if (comment === draft.value) draft.change('');
      done(comment, reply);
    },
  });
  return {
    draft,
    post: {
      running: post.running,
      run: () => post.run(draft.value),
    },
    isEmpty: draft.value.trim() === '',
  };
}
