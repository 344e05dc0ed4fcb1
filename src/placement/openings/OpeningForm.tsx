import { useEffect, useState } from 'react';
import { allRows, readNow, useLoad } from '@/api';
import { capitalised, readDay, saysWhatWasSent } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  EmptyState,
  OpenForm,
  PickedField,
  ProgressDialog,
  Screen,
  Section,
  TextField,
} from '@/components';
import { go, useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { FileSets } from '../FileSets';
import { type FileSet, idOfSet, isUnnamed, setsOfOpening, setsToSend } from '../fileSets';
import { type Opening, type OpeningDetails, unknownIn } from '../records';
import {
  getOpening,
  getOpenings,
  noOpeningFilter,
  openingAction,
  openingGone,
  openingsAction,
} from '../requests';
import { useSaveOwn } from '../useSaveOwn';
import type { Upload } from '../useUpload';

interface Form {
  organization?: { id: Id; name: string };
  type: string;
  position: string;
  ctc: string;
  location: string;
  eligibility: string;
  address: string;
  responsibilities: string;
  from: string;
  to: string;
  sets: FileSet[];
}

/** Where there is none the portal may say "0000-00-00". */
const dayOf = (stored = '') => (readDay(stored) ? stored : '');

const startOf = (opening?: OpeningDetails): Form => ({
  organization: opening?.organisationId
    ? { id: opening.organisationId, name: opening.organisationName ?? '' }
    : undefined,
  type: capitalised(opening?.type),
  position: opening?.position ?? '',
  ctc: String(opening?.offeredCtc ?? ''),
  location: opening?.jobLocation ?? '',
  eligibility: opening?.eligibility ?? '',
  address: opening?.interviewAddress ?? '',
  responsibilities: opening?.responsibilities ?? '',
  from: dayOf(opening?.applicantsFrom_date),
  to: dayOf(opening?.applicantsTo_date),
  sets: setsOfOpening(opening),
});

const missing = 'Please fill Required fields';

/** A new opening needs its pay and first day too. */
export const problemsOf = (form: Form, isNew: boolean) => ({
  organization: form.organization ? undefined : missing,
  type: form.type ? undefined : missing,
  position: form.position ? undefined : missing,
  ctc: isNew && !form.ctc ? missing : undefined,
  from: isNew && !form.from ? missing : undefined,
  to: form.from && form.to && form.to < form.from ? 'The last day lies before the first one.' : undefined,
  sets: form.sets.some(isUnnamed) ? 'Please Enter attachment name' : undefined,
});

const optional = [
  ['offeredCtc', 'ctc', 'CTC'],
  ['jobLocation', 'location', 'location'],
  ['eligibility', 'eligibility', 'note on eligibility'],
  ['interviewAddress', 'address', 'place for interviews'],
  ['responsibilities', 'responsibilities', 'list of responsibilities'],
  ['applicantsFrom_date', 'from', 'first day'],
  ['applicantsTo_date', 'to', 'last day'],
] as const;

function uploadOf(
  { instituteId, learnerId, yearId }: Account,
  form: Form,
  id: Id | undefined,
  before: FileSet[],
): Upload {
  const { objects, parts, removed } = setsToSend(form.sets, before);
  const payload = {
    institute_id: instituteId,
    companyId: form.organization?.id,
    position: form.position,
    vacancies: '',
    jobLocation: form.location,
    eligibility: form.eligibility,
    type: form.type,
    drive_id: '',
    interview_address: form.address,
    offered_CTC: form.ctc,
    experience: '',
    responsibilities: form.responsibilities,
    application_deadline: '',
    from_date: form.from,
    to_date: form.to,
    file_name_object_array: objects,
  };
  if (id === undefined)
    return ['tnpLeanerAddOpeningDetails', { ...payload, acad_yr: yearId, added_by: learnerId }, parts];
  return [
    'tnpLearnerUpdateOpeningDetails',
    {
      ...payload,
      opening_id: id,
      updated_by: learnerId,
      remove_file_name_object: Object.keys(removed).length > 0 ? removed : [],
    },
    parts,
  ];
}

/** An opening that one has found oneself. */
export default function OpeningForm() {
  const opening = useParams<'AddOpening' | 'EditOpening'>()?.openingDetails;
  return opening ? <Change id={opening.openingId} /> : <Fields />;
}

const Change = ({ id }: { id: Id }) => (
  <OpenForm load={useLoad({ ...getOpening(useAccount(), id), onReturn: false })}>
    {(opening) =>
      opening ? <Fields opening={opening} /> : <EmptyState icon="briefcase" text={openingGone} />
    }
  </OpenForm>
);

function Fields({ opening }: { opening?: OpeningDetails }) {
  const selectedOrg = useParams<'AddOpening' | 'EditOpening'>()?.selectedOrg;
  const account = useAccount();
  const [start] = useState(() => startOf(opening));
  const form = useKeptForm<Form>({
    name: `opening ${opening?.openingId ?? ''}`,
    keep: ({ sets: _, ...texts }) => texts,
    start,
    rowIds: { sets: idOfSet },
    check: (values) => problemsOf(values, !opening),
  });
  // Chosen on a page of its own, which comes back here.
  useEffect(() => {
    if (!selectedOrg) return;
    form.change({ organization: { id: selectedOrg.organizationId, name: selectedOrg.name ?? '' } });
  }, [selectedOrg]);
  const { saving, percent, isNew, submit } = useSaveOwn<Form, Opening>({
    form,
    openedId: opening?.openingId,
    added: {
      rows: () => allRows(getOpenings(account, { ...noOpeningFilter, addedBy: 'learner' })),
      idOf: ({ unique_id }) => unique_id,
      isSent: ({ title, organisationName, job_location }, { position, organization, location }) =>
        saysWhatWasSent([title, position], [organisationName, organization?.name], [job_location, location]),
    },
    read: async (id) => {
      const now = await readNow(getOpening(account, id));
      return now ? startOf({ ...opening, ...now }) : undefined;
    },
    unknown: (values) => unknownIn(opening, values, optional),
    uploadOf: (values, id, before) => uploadOf(account, values, id, before),
    changes: [openingsAction, openingAction],
    tab: 'Opening',
  });
  const { organization } = form.values;
  return (
    <Screen
      footer={
        <Button full label={isNew ? 'Add Opening' : 'Update'} loading={saving.running} onPress={submit} />
      }
    >
      <PickedField
        label="Organisation"
        required
        placeholder="Select Organisation"
        icon="chevron-right"
        text={organization?.name}
        error={form.errors.organization}
        onPress={() =>
          void go('OrganizationList', {
            route: opening ? 'EditOpening' : 'AddOpening',
            openingDetails: opening,
          })
        }
      />
      <Choice
        label="Type"
        placeholder="Select Type"
        required
        options={['Job', 'Internship'].map((value) => ({ value, label: value }))}
        {...form.field('type')}
      />
      <TextField label="Position" required {...form.field('position')} />
      <TextField
        label="Offered CTC (LPA)"
        required={!opening}
        keyboardType="decimal-pad"
        {...form.field('ctc')}
      />
      <TextField label="Job Location" {...form.field('location')} />
      <TextField label="Eligibility" multiline {...form.field('eligibility')} />
      <TextField label="Interview Address" multiline {...form.field('address')} />
      <TextField label="Responsibilities" multiline {...form.field('responsibilities')} />
      <DateField label="From Date" required={!opening} {...form.field('from')} />
      <DateField label="To Date" from={form.values.from} {...form.field('to')} />
      <Section title="Attachments">
        <FileSets {...form.field('sets')} />
      </Section>
      <ProgressDialog
        open={saving.running}
        text="Saving the opening ..."
        percent={percent}
        callOff={saving.callOff}
      />
    </Screen>
  );
}
