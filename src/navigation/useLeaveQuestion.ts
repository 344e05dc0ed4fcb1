import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { confirm, type Question } from '@/basics';
import { page } from '@/platform/page';
import { useSignedIn } from '@/storage';

export const unsaved: Question = {
  title: 'Leave without saving?',
  message: 'What you have entered has not been saved and will be lost.',
  yes: 'Leave',
  no: 'Stay',
};

/** Whether a dialog or a page over the screen may close: asks when something typed in it would be lost. */
export const mayClose = async (typed: boolean) => !typed || (await confirm(unsaved));

/**
 * Asks before the screen is left with something typed in it, however it is left. `isTyped` tells it at that moment:
 * a form that has just been saved may be closed before it is drawn again. A question that leaves nothing to decide
 * (`no: ''`) keeps the user there.
 */
export function useLeaveQuestion(typed: boolean, question: Question, isTyped = () => typed) {
  const navigation = useNavigation();
  const signedIn = useSignedIn() !== undefined;
  const asks = typed && signedIn;
  const over = useRef<AbortController>(undefined);
  useEffect(() => {
    if (!asks) return;
    const release = page.hold();
    const reason = new AbortController();
    over.current = reason;
    return () => {
      release();
      // Such as a form that has been saved meanwhile.
      reason.abort();
    };
  }, [asks]);
  usePreventRemove(asks, async ({ data }) => {
    const leaves = !isTyped() || ((await confirm(question, over.current?.signal)) && question.no !== '');
    if (leaves) navigation.dispatch(data.action);
  });
}
