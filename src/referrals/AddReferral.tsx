import { useState } from 'react';
import { acceptTrue, ask, Problem, readNow, useAction } from '@/api';
import { isSameText, sameId, show, textIn, toast } from '@/basics';
import { Button, Screen, Section, TextField } from '@/components';
import { go, goBack, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { call, getReferrals, historyAction, type Referral, referralsAction, words } from './referrals';

const startOf = (referral?: Referral) => ({
  fullName: textIn(referral?.user_first_name),
  emailId: textIn(referral?.user_email),
  contactNumber: textIn(referral?.user_contact),
  orgFullName: textIn(referral?.institute_name),
  orgLink: textIn(referral?.institute_website),
  orgEmailId: textIn(referral?.institute_email),
  orgContactNumber: textIn(referral?.institute_contact),
});
type Form = ReturnType<typeof startOf>;

const isSaved = (referral: Referral, form: Form) =>
  Object.entries(startOf(referral)).every(
    ([name, value]) => value.trim() === form[name as keyof Form].trim(),
  );

const mail = /^[^\s@]+@[^\s@.][^\s@]*\.[^\s@]*[^\s@.]$/;

export function problemsOf(form: Form): Partial<Form> {
  const needed = (value: string) => (value.trim() ? undefined : 'Please fill all required data.');
  const valid = (isValid: boolean, name: string) => (isValid ? undefined : `Please add valid ${name}.`);
  const { emailId, contactNumber, orgEmailId, orgContactNumber } = form;
  return {
    fullName: needed(form.fullName),
    emailId: needed(emailId) ?? valid(mail.test(emailId), 'Email Id'),
    contactNumber: needed(contactNumber) ?? valid(contactNumber.trim().length >= 10, 'Contact Number'),
    orgFullName: needed(form.orgFullName),
    orgEmailId: valid(!orgEmailId.trim() || mail.test(orgEmailId), 'Organization Email Id'),
    orgContactNumber: valid(
      !orgContactNumber.trim() || orgContactNumber.trim().length >= 6,
      'Organization Contact Number',
    ),
  };
}

/** What is known of a person whom somebody has referred already; nothing for one who is free. */
async function findingOf(action: string, payload: object) {
  // Somebody who is free is answered without success.
  const reply = await ask(() => call(action, payload), { accept: () => true, mayRepeat: true });
  return acceptTrue(reply) && reply.message ? String(reply.message) : undefined;
}

/** Recommends the system to an institute, or corrects that. */
export default function AddReferral() {
  const opened = useParams<'AddReferral'>()?.referralDetails;
  const account = useAccount();
  const { instituteId, userId } = account;
  /** What is corrected: also one that has arrived though its answer got lost. */
  const [referral, setReferral] = useState(opened);
  const form = useKeptForm<Form>({
    name: `referral ${opened?.unique_id ?? ''}`,
    keep: (typed) => typed,
    start: startOf(opened),
    check: problemsOf,
  });
  const sending = useAction<Form, void>({
    draft: form.draft,
    before: async ({ emailId, contactNumber }) => {
      // A correction may have arrived unheard: what it says is known because of this very reference.
      const out = referral && form.out;
      const isNew = (value: string, ...known: unknown[]) => !known.map(textIn).includes(value);
      const found = {
        emailId: isNew(emailId, referral?.user_email, out?.emailId)
          ? await findingOf('HelpdeskGetReferralEmail', { iid: instituteId, email: emailId })
          : undefined,
        contactNumber: isNew(contactNumber, referral?.user_contact, out?.contactNumber)
          ? await findingOf('HelpdeskGetReferralMobile', { iid: instituteId, contact: contactNumber })
          : undefined,
      };
      // It stands at the field.
      if (form.showErrors(found)) throw new Problem('ended');
    },
    latest: async () => {
      const all = referral && (await readNow(getReferrals(account)));
      const now = all?.find(({ unique_id }) => sameId(unique_id, referral?.unique_id));
      return form.onTop(now ? startOf({ ...referral, ...now }) : {});
    },
    ask: (values) => {
      const payload = {
        institute_name: values.orgFullName,
        instituteWebsite: values.orgLink,
        instituteEmail: values.orgEmailId,
        instituteContact: values.orgContactNumber,
        fullName: values.fullName,
        contact: values.contactNumber,
        email: values.emailId,
      };
      return referral
        ? call('HelpdeskUpdateReferral', {
            uid: referral.unique_id,
            ...payload,
            referred_by_iid: instituteId,
          })
        : call('HelpdeskAddReferral', { ...payload, referred_by: userId, referred_by_iid: instituteId });
    },
    accept: (reply) => acceptTrue(reply) && textIn(reply.status).toLowerCase() === 'success',
    arrived: async (sent) => {
      const found = (await readNow(getReferrals(account))).find((one) =>
        referral
          ? one.unique_id === referral.unique_id && isSaved(one, sent)
          : isSameText(one.user_email, sent.emailId),
      );
      return found && { found };
    },
    overwrites: referral !== undefined,
    earlier: ({ found }, sent) => {
      const { emailId, contactNumber } = form.values;
      // Somebody else, who takes no place of the one before.
      if (emailId !== sent.emailId && contactNumber !== sent.contactNumber) return;
      setReferral(found);
    },
    changes: [referralsAction, historyAction],
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'Thank you for your reference.', 'long'));
    },
    opens: (_, values) =>
      opened
        ? void go('ReferralDetails', {
            referralDetails: {
              ...opened,
              institute_contact: values.orgContactNumber,
              institute_email: values.orgEmailId,
              institute_name: values.orgFullName,
              institute_website: values.orgLink,
              user_contact: values.contactNumber,
              user_email: values.emailId,
              user_first_name: values.fullName,
            },
          })
        : void goBack(),
    words,
  });
  return (
    <Screen
      footer={
        <Button
          full
          label={referral ? 'Update' : 'Refer'}
          loading={sending.running}
          onPress={() => form.submit(sending.run, (problem) => show(toast(problem)))}
        />
      }
    >
      <Section title="Contact Person">
        <TextField label="Full Name" required {...form.field('fullName')} />
        <TextField
          label="Email Id"
          required
          keyboardType="email-address"
          autoCapitalize="none"
          {...form.field('emailId')}
        />
        <TextField
          label="Contact Number"
          required
          keyboardType="phone-pad"
          {...form.field('contactNumber')}
        />
      </Section>
      <Section title="Organization">
        <TextField label="Organization Name" required {...form.field('orgFullName')} />
        <TextField label="Website" keyboardType="url" autoCapitalize="none" {...form.field('orgLink')} />
        <TextField
          label="Organization Email Id"
          keyboardType="email-address"
          autoCapitalize="none"
          {...form.field('orgEmailId')}
        />
        <TextField
          label="Organization Contact Number"
          keyboardType="phone-pad"
          {...form.field('orgContactNumber')}
        />
      </Section>
    </Screen>
  );
}
