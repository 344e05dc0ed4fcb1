import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect } from 'react';
import { confirm, type Question } from '@/basics';
import { page } from '@/platform/page';
import { useSignedIn } from '@/storage';

/** Asks before the screen is left with something typed in it, however it is left. */
export function useLeaveQuestion(typed: boolean, question: Question) {
  const navigation = useNavigation();
  const signedIn = useSignedIn() !== undefined;
  const asks = typed && signedIn;
  useEffect(() => (asks ? page.hold() : undefined), [asks]);
  usePreventRemove(asks, ({ data }) => {
    void confirm(question).then((leave) => leave && navigation.dispatch(data.action));
  });
}
