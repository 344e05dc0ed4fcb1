import { acceptTrue, makeApiCall, toLoad } from '@/api';
import { commonFunction, isYes, listIn, toast, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Account, Id } from '@/storage';

const script = 'api-app/helpDesk/helpDeskEarnRewards.php';
export const call = (action: string, payload: object) => makeApiCall.faculty(script, action, payload);

const offline = toast('Something went wrong, please check your internet connectivity and try again.');
export const words = {
  offline,
  failed: (message?: string) =>
    toast(message || 'Something went wrong, please try again after some time.', 'long'),
};

export interface Referral {
  unique_id: Id;
  status?: string;
  readableReferred_on?: string;
  institute_name?: string;
  institute_website?: string;
  institute_email?: string;
  institute_contact?: Id;
  user_first_name?: string;
  user_last_name?: string;
  user_designation?: string;
  user_email?: string;
  user_contact?: Id;
  remark?: string;
  expiry?: string;
}

const tones: Record<string, Tone> = { Rewarded: 'green', Referred: 'amber', Declined: 'red' };

export const stateOf = ({ status }: Referral) => {
  const word = commonFunction.toCamelCase(status);
  return Object.hasOwn(tones, word)
    ? { word, tone: tones[word] as Tone }
    : { word: 'In-Progress', tone: 'blue' as const };
};

export const referralsAction = 'HelpdeskGetReferral';

/** The newest first; an answer without success means that there are none. */
export const getReferrals = ({ instituteId, userId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    script,
    referralsAction,
    { iid: instituteId, faculty_id: userId },
    (reply) => (acceptTrue(reply) ? listIn<Referral>(reply.data?.referral_data).reverse() : []),
    { accept: () => true, words },
  );

interface HistoryEntry {
  status?: string;
  is_completed?: boolean | string;
  updated_on?: string;
  remark?: string;
}

export interface History {
  /** How many steps are done. */
  done: number;
  isDeclined: boolean;
  remark: string;
  dates: string[];
  declinedOn: string;
}

export function readHistory(entries: readonly HistoryEntry[]): History {
  const isDone = ({ is_completed }: HistoryEntry) => isYes(is_completed);
  const decline = entries.find(({ status }) => wordIn(status) === 'declined');
  const steps = entries.filter((entry) => entry !== decline);
  return {
    done: steps.filter(isDone).length,
    isDeclined: !!decline && isDone(decline),
    remark: entries.findLast(isDone)?.remark ?? '',
    dates: steps.map((entry) => (isDone(entry) ? (entry.updated_on ?? '') : '')),
    declinedOn: decline?.updated_on ?? '',
  };
}

export const historyAction = 'HelpDeskReferenceStatusHistory';

export const getHistory = ({ unique_id }: Referral) =>
  toLoad(
    makeApiCall.faculty,
    script,
    historyAction,
    { referenceUid: unique_id },
    ({ data }) => readHistory(listIn<HistoryEntry>(data?.status_history)),
    { accept: acceptTrue, words: { offline } },
  );

const steps = [
  {
    done: ['Referred', 'Your referral is received at orvastine Software.'],
    ahead: ['Referred', 'Your referral is received at orvastine Software.'],
  },
  {
    done: ['Organization Verified', 'Referred Organization is verified successfully.'],
    ahead: [
      'Organization Verification',
      'The referred organization is currently under review by the orvastine team.',
    ],
  },
  {
    done: ['Reference E-mail Sent', 'Reference E-mail has been sent to Interested Organization.'],
    ahead: [
      'Reference E-mail',
      'An E-mail with Login Activation link will be sent to interested Organization.',
    ],
  },
  {
    done: ['Account Activated', 'A trial account has been created.'],
    ahead: ['Account Activation', 'An account created by interested organization will help you earn reward.'],
  },
] as const;

/** The way of a referral, as far as it has come; the first step is always done. */
export function stepsOf({ done, isDeclined, dates, declinedOn }: History) {
  const way = steps.map((step, at) => {
    const isDone = at === 0 || at < done;
    const [title, text] = isDone ? step.done : step.ahead;
    const tone: Tone = isDone ? 'green' : at === Math.max(done, 1) ? 'amber' : 'quiet';
    return { title, text, date: dates[at] ?? '', tone };
  });
  if (!isDeclined) return way;
  const declined = {
    title: 'Declined',
    text: 'Referred Organization verification request has been declined.',
    date: declinedOn,
    tone: 'red' as Tone,
  };
  return [...way.slice(0, 1), declined];
}
