import { useAction } from '@/api';
import { show, toast } from '@/basics';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { ruleWords } from '../changes/useEditGate';
import { type AddingPlace, createRefusal } from '../model/sessionRules';
import { callRules } from '../requests';
import type { CreateSessionItems } from '../routes';

/** Opens the form of a new session, if the rules of the course's semester allow one; otherwise says why not. */
export function useNewSession(place: AddingPlace) {
  const account = useAccount();
  const { run, running } = useAction<CreateSessionItems>({
    ask: ({ course }) => callRules(account, course),
    isQuestion: true,
    opens: ({ data }, items) => {
      const rules = data?.[items.course.semesterId];
      const refusal = createRefusal(items.sessionType, rules, place);
      if (refusal) show(toast(refusal, 'long'));
      else void go('CreateNewSession', { items, rules });
    },
    words: ruleWords,
  });
  return { createSession: (items: CreateSessionItems) => void run(items), loadingRule: running };
}
