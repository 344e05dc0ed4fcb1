import { allRows, foundNew, useAction } from '@/api';
import { saysWhatWasSent, show, toast } from '@/basics';
import { Button, Screen, TextField } from '@/components';
import { closeScreen, useKeptForm } from '@/navigation';
import { store, useAccount } from '@/storage';
import { actionWords, call, getOrganizations, isTaken, organizationsAction } from '../requests';

const start = {
  name: '',
  about_company: '',
  country: '',
  state: '',
  city: '',
  email: '',
  contact_no: '',
  website: '',
};
type Form = typeof start;

const fields: { name: keyof Form; label: string }[] = [
  { name: 'name', label: 'Organization Name' },
  { name: 'about_company', label: 'About Organization' },
  { name: 'country', label: 'Country' },
  { name: 'state', label: 'State' },
  { name: 'city', label: 'City' },
  { name: 'email', label: 'Email Address' },
  { name: 'contact_no', label: 'Contact' },
  { name: 'website', label: 'Company Website' },
];

const keyboards = { email: 'email-address', contact_no: 'number-pad', website: 'url' } as const;

/** Words between dots, or anything in quotes; then a domain, or four numbers in brackets. */
const word = String.raw`[^<>()[\]\\.,;:\s@"]+`;
const address = new RegExp(
  String.raw`^(${word}(\.${word})*|".+")@(([a-z\d-]+\.)+[a-z]{2,}|\[\d{1,3}(\.\d{1,3}){3}\])$`,
  'i',
);

export function problemsOf(form: Form): Partial<Form> {
  const missing = fields
    .filter(({ name }) => name !== 'email' && !form[name].trim())
    .map(({ name }) => [name, 'All fields are required']);
  return {
    ...(!/^\d{10}$/.test(form.contact_no) && { contact_no: 'Please enter correct contact number' }),
    ...(!address.test(form.email) && { email: 'Please enter correct email address' }),
    ...Object.fromEntries(missing),
  };
}

/** An organisation that isn't on the list; staff look at it before others see it. */
export default function AddOrganization() {
  const account = useAccount();
  const { instituteId, learnerId } = account;
  const form = useKeptForm<Form>({
    name: 'organization',
    keep: (typed) => typed,
    start,
    // In the order of the screen.
    check: (values) => {
      const problems = problemsOf(values);
      return Object.fromEntries(fields.map(({ name }) => [name, problems[name]]));
    },
  });
  const adding = useAction({
    draft: form.draft,
    ...foundNew({
      rows: ({ name }: Form) => allRows(getOrganizations(account, name.trim())),
      idOf: ({ organizationId }) => organizationId,
      isSent: (row, { name, city }) => saysWhatWasSent([row.name, name], [row.city, city]),
    }),
    ask: (values) =>
      call('tnp_addOrganizationDetails', {
        ...values,
        institute_id: instituteId,
        incorporation_date: '',
        address: '',
        acad_yr: store.now().studentData?.academicYear,
        added_by: learnerId,
        pincode: '',
        userRole: '',
        logo: '',
        extension: '',
      }),
    accept: isTaken,
    changes: [organizationsAction],
    done: () => {
      form.saved();
      show(
        toast('You have successfully added an organization. Please wait for the faculty approval.', 'long'),
      );
      closeScreen('AddOrganization');
    },
    words: actionWords,
  });
  return (
    <Screen
      footer={
        <Button
          full
          label="Add Organization"
          loading={adding.running}
          onPress={() => form.submit(adding.run, (problem) => show(toast(problem)))}
        />
      }
    >
      {fields.map(({ name, label }) => (
        <TextField
          key={name}
          label={label}
          required
          placeholder={`Enter ${label}`}
          multiline={name === 'about_company'}
          maxLength={name === 'contact_no' ? 10 : 150}
          keyboardType={name in keyboards ? keyboards[name as keyof typeof keyboards] : undefined}
          autoCapitalize={name === 'email' || name === 'website' ? 'none' : undefined}
          {...form.field(name)}
        />
      ))}
    </Screen>
  );
}
