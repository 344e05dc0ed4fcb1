/*
 * Keeps a book of institutes that users refer and follows each through four steps. The length of
 * the steps array carries the progress: the status, the right to change a referral and its history
 * are all derived from it. A new referral starts with one step done, advanceReferral adds the
 * others in order, and a further call marks the reward. The lookups by e-mail and number search
 * the same book.
 */
import { type Handlers, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { dayAndTime, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

interface Referral {
  id: string;
  userId: string;
  /**
   * Entries that are added or changed get just the names listed in fieldNames.
   */
  fields: Record<string, unknown>;
  on: Date;
  /** When each step was done: referred, verified, mailed, activated. */
  steps: Date[];
  /**
   * Once set, it outranks both the steps and the reward in stateOf.
   */
  declined?: Date;
  remark: string;
  rewarded?: boolean;
}

/**
 * Begins with one finished referral: all four steps are done and it is rewarded. Its id, 31, is
 * the base from which new ids count on.
 */
export const referralBook = part((world): Referral[] => [
  {
    id: '31',
    userId: '311',
    fields: {
      institute_name: 'Godavari Institute of Management',
      instituteEmail: 'office@godavari.example.org',
      fullName: 'Madhav Sane',
      contact: '9822000031',
      email: 'madhav.sane@godavari.example.org',
    },
    on: world.inDays(-60),
    steps: [-60, -58, -55, -40].map((days) => world.inDays(days)),
    remark: 'Thank you for this reference.',
    rewarded: true,
  },
]);

/** The makers take a referral one step on, and reward it after the last. */
export function advanceReferral(world: World, id: string) {
  const referral = byId(referralBook(world), id);
  if (!referral) return;
  // A fresh referral has one step, so three calls fill it up to four and the fourth call sets the
  // reward.
  if (referral.steps.length < 4) referral.steps.push(world.now());
  else referral.rewarded = true;
}

/**
 * The order of the tests matters. A rewarded referral has more than one step too, so it would read
 * 'Verified' if the steps were looked at first. Two, three and four steps all give 'Verified'.
 */
const stateOf = ({ declined, rewarded, steps }: Referral) =>
  declined ? 'Declined' : rewarded ? 'Rewarded' : steps.length > 1 ? 'Verified' : 'Referred';

/**
 * Each position matches the same position in steps, so the order must not change. The length is
 * also the limit of four in advanceReferral.
 */
const names = ['Referred', 'Organization Verification', 'Reference Mail', 'Account Activation'];
const fieldNames = [
  ...['institute_name', 'instituteWebsite', 'instituteEmail', 'instituteContact'],
  ...['fullName', 'contact', 'email'],
];
/**
 * Copies only the listed names and drops the rest of the payload. A name that wasn't sent is
 * stored as undefined, so an update that leaves a field out clears its former value.
 */
const fieldsOf = (payload: Record<string, unknown>) =>
  Object.fromEntries(fieldNames.map((name) => [name, payload[name]]));

/** Somebody who is free is answered without success. */
const known = (field: string, text: string) => (world: World, value: unknown) =>
  referralBook(world).some(({ fields }) => sameId(fields[field], value))
    ? ok({ message: text })
    : refused('');

/**
 * The search covers the referrals of all users, not just those of the one who asks.
 */
const knownMail = known('email', 'This e-mail is referred already.');
const knownNumber = known('contact', 'This contact number is referred already.');

export const referrals: Handlers = {
  'api-app/helpDesk/helpDeskEarnRewards.php': {
    HelpdeskGetReferral: own('faculty_id', ({ payload, world }) => {
      const mine = referralBook(world).filter(({ userId }) => sameId(userId, payload.faculty_id));
      return ok({
        success: true,
        data: {
          referral_data: Object.fromEntries(
            mine.map((referral) => [
              referral.id,
              {
                unique_id: referral.id,
                status: stateOf(referral),
                readableReferred_on: readableDay(referral.on),
                institute_name: referral.fields.institute_name,
                institute_website: referral.fields.instituteWebsite,
                institute_email: referral.fields.instituteEmail,
                institute_contact: referral.fields.instituteContact,
                user_first_name: referral.fields.fullName,
                user_contact: referral.fields.contact,
                user_email: referral.fields.email,
              },
            ]),
          ),
        },
      });
    }),
    HelpdeskGetReferralEmail: ({ payload, world }) => knownMail(world, payload.email),
    HelpdeskGetReferralMobile: ({ payload, world }) => knownNumber(world, payload.contact),
    HelpdeskAddReferral: own('referred_by', ({ payload, world }) => {
      const all = referralBook(world);
      // With the one entry of the start, the first new id is 31 + 1 = 32. Ids stay unique as long
      // as nothing is taken out of the book. The single date in steps makes 'Referred' complete at
      // once.
      all.push({
        id: String(31 + all.length),
        userId: String(payload.referred_by),
        fields: fieldsOf(payload),
        on: world.now(),
        steps: [world.now()],
        remark: '',
      });
      return ok({ success: true, status: 'Success', message: 'Thank you, we will get in touch with them.' });
    }),
    HelpdeskUpdateReferral: ({ payload, world }) => {
      const referral = byId(referralBook(world), payload.uid);
      // A second step means that the verification is done, and from then on the fields are fixed.
      if (!referral || referral.steps.length > 1) return refused('This reference can no longer be changed.');
      referral.fields = fieldsOf(payload);
      return ok({ status: 'success', message: 'The reference is updated.' });
    },
    HelpDeskReferenceStatusHistory: ({ payload, world }) => {
      const referral = byId(referralBook(world), payload.referenceUid);
      if (!referral) return refused('This reference is not known.');
      // The history lists all four steps, reached or not. With two dates in steps, the first two
      // entries are completed and dated, and the last two have an empty date and remark.
      const steps = names.map((status, at) => {
        const done = referral.steps[at];
        return {
          status,
          is_completed: done !== undefined,
          updated_on: done ? dayAndTime(done) : '',
          remark: done ? referral.remark : '',
        };
      });
      const { declined } = referral;
      // Stands after the steps in every history, declined or not. Here is_completed is the text
      // "true" or "false", where the steps carry a boolean.
      const last = {
        status: 'Declined',
        is_completed: String(declined !== undefined),
        updated_on: declined ? dayAndTime(declined) : '',
        remark: referral.remark,
      };
      return ok({ success: true, data: { status_history: [...steps, last] } });
    },
  },
};
