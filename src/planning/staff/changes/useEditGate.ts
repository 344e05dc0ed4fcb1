/*
 * Stands between the wish to change a session and the screen that changes it. A wish is first held
 * against what can be judged without the rules of the semester; only if nothing speaks against it
 * there are the rules fetched and the full check made. A refusal at either step ends in a long
 * toast, and otherwise the chosen screen opens.
 */
import { instituteNow, useAction } from '@/api';
import { show, toast } from '@/basics';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { editRefusal, type Place, refusedAtOnce } from '../model/sessionRules';
import type { PlanningSession } from '../model/sessions';
import { callRules } from '../requests';

type EditingRoute = 'UpdateSessionScreen' | 'UpdateAttendence' | 'AttendanceQrScreen';

interface Wish {
  session: PlanningSession;
  route: EditingRoute;
}

const problem = toast('Something went wrong, please try again later.');
/** When the rules of a semester can't be had. */
export const ruleWords = { offline: problem, failed: problem };

/** Opens what changes a session, if the rules of its semester allow that now; otherwise says why not. */
export function useEditGate(place: Place) {
  const account = useAccount();
  const { run, running } = useAction<Wish>({
    ask: ({ session }) => callRules(account, session.course),
    isQuestion: true,
    // The time is read afresh here, because the answer may come well after the press. A semester
    // without an entry gives an undefined rule, which editRefusal has to judge too. The same rule
    // goes along to the screen that opens.
    opens: ({ data }, { session, route }) => {
      const configurationRule = data?.[session.course.semesterId];
      const now = instituteNow();
      const refusal = editRefusal(session, configurationRule, { place, teacherId: account.userId, now });
      if (refusal) show(toast(refusal, 'long'));
      else void go(route, { item: session, configurationRule });
    },
    words: ruleWords,
  });

  const sessionRulesAndRedirect = (session: PlanningSession, route: EditingRoute) => {
    const refusal = refusedAtOnce(session, place, { now: instituteNow() });
    if (refusal) show(toast(refusal, 'long'));
    else void run({ session, route });
  };
  return { sessionRulesAndRedirect, loadingRule: running };
}
