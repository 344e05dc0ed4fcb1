import { mailedCode } from './features/certificates/certificateCodes';
import { decideCertificates } from './features/certificates/certificateData';
import { allCourses, enrolmentOf } from './features/courses/courseData';
import { approveExamForms } from './features/exams/examFormData';
import { decidePaymentRequests } from './features/fees/paymentRequests';
import { leaveBook } from './features/leave/leaveData';
import { decideMentorRequests } from './features/mentoring/mentors';
import { noticeRights } from './features/notices/noticeSettings';
import type { Reply } from './handlers';
import type { Lack } from './incomplete';
import { learnerHomes } from './learnerHomes';
import type { World } from './world';

/**
 * What happens to one request: the portal refuses it, fails before doing anything, does it but loses the
 * answer, answers late, or gives the reply at hand without doing anything.
 */
export type Mishap = 'refuse' | 'fail' | 'lose' | { slow: number } | { reply: Reply };

export interface SwitchState {
  offline: boolean;
  lack?: Lack;
  unkind?: boolean;
  oddRow?: boolean;
}

/** Steers the world from a test. Accounts are named by their user names. */
export function makeSwitches(world: World, mishaps: Map<string, Mishap[]>, state: SwitchState) {
  const mark =
    (accounts: Set<string>) =>
    (userName: string, on = true) => {
      const account = world.accountNamed(userName);
      if (!account) throw new Error(`nobody is named ${userName}`);
      if (on) accounts.add(account.id);
      else accounts.delete(account.id);
    };
  return {
    /** The next requests answer "401" until the application renews its token. */
    expireTokens: (userName?: string) => world.sessions.set('expired', userName),
    /** Ends the sessions of an account: "403", and no renewal. */
    revoke: (userName: string) => world.sessions.set('revoked', userName),
    refuseRenewal(on = true) {
      world.sessions.renewalRefused = on;
    },
    /**
     * The next request for `action`; called twice, or with a number, the next ones. It is '' where a script does only
     * one thing, which has no name.
     */
    once(action: string, mishap: Mishap, times = 1) {
      mishaps.set(action, [...(mishaps.get(action) ?? []), ...Array<Mishap>(times).fill(mishap)]);
    },
    /** What the portal publishes as its latest build. */
    build({ android, ios, ...messages }: Partial<PublishedBuild>) {
      Object.assign(
        world.settings.build,
        messages,
        android !== undefined && { appversion: String(android) },
        ios !== undefined && { iosVersion: String(ios) },
      );
    },
    /** The portal's clock, which runs on from there. */
    time: (now: Date | string) => world.setTime(new Date(now)),
    accountLocked: mark(world.settings.lockedAccounts),
    feesBlocked: mark(world.settings.blockedForFees),
    /** Moves the account's enrolments in all courses back, so that what comes with delays has come. */
    enrolledDaysAgo(userName: string, days: number) {
      const account = world.accountNamed(userName);
      for (const course of allCourses(world)) {
        const enrolment = enrolmentOf(course, account?.id);
        if (enrolment) enrolment.addedOn = world.inDays(-days, '11:20');
      }
    },
    /** The accounts office approves or rejects all payment requests that wait. */
    decidePaymentRequests: (approved = true) => decidePaymentRequests(world, approved),
    /** Gives a member of staff rights, such as "manage_notice" and "manage_notice_category". */
    grant(userName: string, ...rights: string[]) {
      const account = world.accountNamed(userName);
      if (account?.kind === 'faculty') account.grants.push(...rights);
    },
    /** New notices wait for their approval. */
    noticesWait(on = true) {
      noticeRights(world).noticesWait = on;
    },
    /** The faculty decides about all requests for a mentor that wait. */
    decideMentorRequests: (approved = true) => decideMentorRequests(world, approved),
    /** The exam section asks for the fees of all forms that wait. */
    approveExamForms: () => approveExamForms(world),
    /** The office decides about all requests for certificates that wait and are paid. */
    decideCertificates: (approved = true) => decideCertificates(world, approved),
    /** The code in the last e-mail to an account. */
    mailedCode: (userName: string) => mailedCode(world, userName),
    /** Another life of the account `learner`, chosen before it signs in. */
    learnerHome(life: keyof typeof learnerHomes) {
      const learner = world.accountNamed('learner');
      if (learner?.kind === 'student') learnerHomes[life](world, learner);
    },
    /** Which leave service the institute uses, and whether lessons must be taken over first. */
    leaveService(settings: { newer?: boolean; mustTransfer?: boolean }) {
      Object.assign(leaveBook(world).settings, settings);
    },
    offline(on = true) {
      state.offline = on;
    },
    /** Answers lack values from now on; without an argument they are whole again. */
    incomplete(lack?: Lack) {
      state.lack = lack;
    },
    /** Answers say the same from now on, but in the forms of the older system: short pages, other keys and letters. */
    unkind(on = true) {
      state.unkind = on;
    },
    /** Each list has one row more from now on, of which little can be read. */
    oddRow(on = true) {
      state.oddRow = on;
    },
  };
}

interface PublishedBuild {
  android: number | string;
  ios: number | string;
  learnermessage: string;
  instructormessage: string;
  updateds: string[];
}
