import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { confirm, type Question } from '@/basics';
import { useSignedIn } from '@/storage';

/** Asks before the screen is left with something typed in it, however it is left. */
export function useLeaveQuestion(typed: boolean, question: Question) {
  const navigation = useNavigation();
  const signedIn = useSignedIn() !== undefined;
  usePreventRemove(typed && signedIn, ({ data }) => {
    void confirm(question).then((leave) => leave && navigation.dispatch(data.action));
  });
}
