/*
 * Holds what a teacher can do to an existing session besides editing it: cancel it, delete it or
 * link it to Zoom. Each way leads through a check for refusals and a question, and only a yes
 * starts the request. The three requests share their defaults through useChange, while a fourth
 * action fetches the rules of the semester when cancelling depends on them.
 */
import { type Action, Problem, readNow, reload, useAction } from '@/api';
import { confirm, show, toast } from '@/basics';
import { useAccount } from '@/storage';
import { cancelRefusal, deleteRefusal, linkRefusal, type Place } from '../model/sessionRules';
import type { PlanningSession } from '../model/sessions';
import {
  callRules,
  cancelSession,
  deleteSession,
  getSessionRecord,
  linkSessionToZoom,
  sessionLists,
} from '../requests';
import { ruleWords } from './useEditGate';

const words = {
  offline: toast('Please check internet connectivity and try again.'),
  failed: toast('Something went wrong, try again later...'),
};

const authenticationFailed = () => ({
  title: 'Authentication failed',
  message: 'please login through web portal and authenticate before linking session to Zoom.',
});

/** Zoom has to know the teacher before a session can be linked. */
const notLinked: Record<Place, (message: string) => { title: string; message: string }> = {
  dayPlan: (message) => ({ title: 'Fail', message }),
  courseLectures: authenticationFailed,
  courseSessionList: authenticationFailed,
};

/**
 * The defaults come first and the given change is spread last, so a change can replace its words,
 * as deleting and linking do. The request itself has no default, hence the Pick that makes it
 * required.
 */
const useChange = (change: Partial<Action<PlanningSession>> & Pick<Action<PlanningSession>, 'ask'>) =>
  useAction<PlanningSession>({
    rowOf: ({ sessionId }) => String(sessionId),
    changes: sessionLists,
    words,
    ...change,
  });

/** Cancels, deletes and links sessions, each after a question. The lists that show them follow. */
export function useSessionChanges(place: Place) {
  const account = useAccount();
  const by = { place, teacherId: account.userId };

  const cancelling = useChange({
    ask: (session) => cancelSession(account, session),
    // Cancelled is cancelled.
    mayRepeat: true,
    done: () => show(toast('Session has been cancelled.')),
  });
  const deleting = useChange({
    // Held and completed since the list was read, it has an attendance to lose.
    before: async (session) => {
      // The record is read again just before deleting, and its completion status replaces the one
      // from the list. If no record comes back there is nothing to check, and the deletion goes
      // on.
      const now = await readNow(getSessionRecord(account, session));
      const refusal =
        now && deleteRefusal({ ...session, completionStatus: now.completionStatus }, account.userId);
      // The reason travels inside the Problem, where the failure handler and the failure words
      // below both look for it.
      if (refusal) throw new Problem('refused', { refusal });
    },
    ask: deleteSession,
    // Tells from the record whether the deletion took place: an empty answer object if the session
    // is no longer there, undefined if it still is.
    arrived: async (session) => ((await readNow(getSessionRecord(account, session))) ? undefined : {}),
    done: () => show(toast('Session has been deleted.')),
    // A refusal here means that the lists are behind the record, so they are loaded again. Other
    // failures leave them alone.
    failed: ({ refusal }) => refusal && reload(...sessionLists),
    words: { ...words, failed: (_, { refusal }) => (refusal ? toast(refusal, 'long') : words.failed) },
  });
  const linking = useChange({
    ask: (session) => linkSessionToZoom(account, session),
    // The outcome is read from the text of the reply: only a message containing "successfully", in
    // lower case, counts as linked. Otherwise the place decides what is shown: the day plan
    // repeats the message, and the course pages ask for authentication.
    done({ data = '' }) {
      const message = String(data);
      const linked = message.includes('successfully');
      void confirm({ ...(linked ? { title: 'Success', message } : notLinked[place](message)), no: '' });
    },
    words: { ...words, failed: toast('Something went wrong while integrating, try again later...') },
  });

  /** Says what speaks against it, or asks and does it. */
  async function ifSure(refusal: string | undefined, wish: string, change: () => unknown) {
    if (refusal) return show(toast(refusal, 'long'));
    const sure = await confirm({ message: `Are you sure you want to ${wish}?`, yes: 'Yes', no: 'No' });
    if (sure) void change();
  }
  // Serves both ways of cancelling: called directly when no rules are needed, and by the check
  // below once they are there.
  const cancelIfSure = (session: PlanningSession, refusal?: string) =>
    void ifSure(refusal, 'cancel this session', () => cancelling.run(session));

  const checking = useAction<PlanningSession>({
    ask: ({ course }) => callRules(account, course),
    isQuestion: true,
    opens: ({ data }, session) =>
      cancelIfSure(session, cancelRefusal(session, data?.[session.course.semesterId], by)),
    words: ruleWords,
  });

  return {
    cancel(session: PlanningSession) {
      // The first check runs without rules, so an obstacle that needs none is told without a
      // request. The course session list asks right away; the other places fetch the rules first
      // and then check again with them.
      const refusal = cancelRefusal(session, undefined, by);
      if (refusal || place === 'courseSessionList') cancelIfSure(session, refusal);
      else void checking.run(session);
    },
    remove: (session: PlanningSession) =>
      void ifSure(deleteRefusal(session, account.userId), 'delete this session', () => deleting.run(session)),
    link: (session: PlanningSession) =>
      void ifSure(linkRefusal(session, by), 'integrate this session with Zoom', () => linking.run(session)),
    running: [checking, cancelling, deleting, linking].some(({ running }) => running),
  };
}
