import { useState } from 'react';
import { firstRows, foundNew, isDone, readNow, useLoad, useUploadProgress, type Watched } from '@/api';
import { saysWhatWasSent, show, snackbar, textIn, wordIn } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  FilesField,
  NumberField,
  OpenForm,
  optionsFrom,
  ProgressDialog,
  pickedOf,
  Screen,
  type ShownFile,
  TextField,
} from '@/components';
import { getDepartments, getYearsOfInstitute } from '@/institute';
import { go, useKeptForm, useParams, useSaving } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { type Account, useAccount } from '@/storage';
import { documentTypes, judgeDocuments } from '../files';
import { type Committee, removedFiles, storedFiles } from '../records';
import { actionWords, committeeLists, getCommittee, getCommittees, sendWithFiles } from '../requests';
import { YesNo } from '../YesNo';

interface Form {
  objective?: string;
  title: string;
  description: string;
  day: string;
  year: string;
  level: string;
  department: string;
  least: string;
  most: string;
  /** "yes", "no", or "" where the portal hasn't told. */
  grievances: string;
  website: string;
  files: ShownFile[];
}

/** Only "no" and an empty text are a no. */
function yesNoOf(committee: Committee | undefined, told: unknown) {
  if (!committee) return 'no';
  if (told === undefined) return '';
  return textIn(told) === '' || textIn(told).toLowerCase() === 'no' ? 'no' : 'yes';
}

/** Only a committee of a department has one, should the portal leave out which kind it is. */
const levelOf = ({ CommitteeLevel, StreamId }: Partial<Committee>) =>
  (wordIn(CommitteeLevel) || (Number(StreamId) > 0 && 'department')) === 'department'
    ? 'department'
    : 'institute';

const startOf = (committee?: Committee): Form => ({
  objective: committee?.objective,
  title: committee?.Title ?? '',
  description: committee?.Description ?? '',
  day: committee?.FormationDate ?? '',
  year: textIn(committee?.AcademicYear),
  level: levelOf(committee ?? {}),
  department: textIn(committee?.StreamId),
  least: textIn(committee?.MinimumMembers),
  most: textIn(committee?.MaximumMembers),
  grievances: yesNoOf(committee, committee?.GrievanceConsider),
  website: yesNoOf(committee, committee?.displayCommitteeInfoOnWebsite),
  files: storedFiles(committee?.attachment_file_name_array),
});

const outside = (limit: string) => !(Number(limit) >= 1 && Number(limit) <= 500);

const problemsOf = ({ title, day, least, most, year, level, department, ...form }: Form) => ({
  title: title.length < 5 ? 'Committee title should be at least 5 characters long.' : undefined,
  day: day ? undefined : 'Please select a formation date.',
  least: outside(least) ? 'Minimum members should be between 1 to 500.' : undefined,
  most: outside(most) ? 'Maximum members should be between 1 to 500.' : undefined,
  year: year ? undefined : 'Please select academic year.',
  department: level === 'department' && !department ? 'Please select department.' : undefined,
  grievances: form.grievances ? undefined : 'Please say whether it takes up grievances.',
  website: form.website ? undefined : 'Please say whether the website shows it.',
});

function send(
  { instituteId, userId }: Account,
  form: Form,
  committee: Committee | undefined,
  files: PickedFile[],
  upload: Watched,
) {
  const common = {
    institute_id: instituteId,
    acayrArray: [form.year],
    name: form.title,
    description: form.description,
    stream_id: form.department,
    minimum_members: Number(form.least),
    maximum_members: Number(form.most),
    formation_date: form.day,
    grievance_consider_status: form.grievances,
    committee_level: form.level,
    display_committee_info_on_website: form.website,
  };
  if (!committee)
    return sendWithFiles('addCommittee', { ...common, acayr: 'academic', added_by: userId }, files, upload);
  return sendWithFiles(
    'updateCommittee',
    {
      ...common,
      objective: form.objective,
      unique_id: committee.UniqueId,
      updated_by: userId,
      removeAttachmentArray: removedFiles(committee.attachment_file_name_array, form.files),
    },
    files,
    upload,
  );
}

/** Founds a committee or changes one. */
export default function CommitteeForm() {
  const committee = useParams<'AddCommitteee' | 'EditCommitteee'>()?.committeeDeatils;
  return committee ? <Change committee={committee} /> : <Fields />;
}

const Change = ({ committee }: { committee: Committee }) => (
  <OpenForm load={useLoad({ ...getCommittee(useAccount(), committee), onReturn: false })}>
    {(now) => <Fields committee={{ ...committee, ...now }} />}
  </OpenForm>
);

function Fields({ committee: opened }: { committee?: Committee }) {
  const account = useAccount();
  const [start] = useState(() => startOf(opened));
  const form = useKeptForm<Form>({
    name: `committee ${opened?.UniqueId ?? ''}`,
    keep: ({ files: _, ...texts }) => texts,
    start,
    check: problemsOf,
  });
  const years = useLoad(
    getYearsOfInstitute('faculty', account.instituteId, { institute_id: account.instituteId }),
  );
  const departments = useLoad(getDepartments(account));
  const { percent, watch } = useUploadProgress();
  const { record: committee, ...saving } = useSaving<Form, Committee>({
    form,
    record: opened,
    valuesOf: startOf,
    now: (one) => readNow(getCommittee(account, one)),
    ask: (values, committee, signal) => {
      const files = pickedOf(values.files);
      return send(account, values, committee, files, watch(files, signal));
    },
    added: foundNew({
      rows: ({ title }) => firstRows(getCommittees(account, true, title, '')),
      idOf: ({ UniqueId }) => UniqueId,
      isSent: ({ Title, FormationDate }, { title, day }) =>
        saysWhatWasSent([Title, title], [FormationDate, day]),
    }),
    accept: isDone,
    changes: committeeLists,
    done: ({ message }) => show(snackbar(message || 'The committee is saved.', 'long')),
    opens: () => void go('CommiteeAndMeetingBottomNavigator'),
    words: actionWords,
  });
  const { level } = form.values;
  return (
    <Screen
      footer={
        <Button
          full
          label={committee ? 'Update' : 'Add Committee'}
          loading={saving.running}
          onPress={() => form.submit(saving.run, (problem) => show(snackbar(problem)))}
        />
      }
    >
      <TextField label="Committee Title" required {...form.field('title')} />
      <TextField label="Description" multiline {...form.field('description')} />
      <DateField label="Formation Date" required {...form.field('day')} />
      <Choice
        label="Academic Year"
        placeholder="Select Academic Year"
        required
        {...optionsFrom(years)}
        text={committee?.AcademicYearText}
        {...form.field('year')}
      />
      <Choice
        label="Committee Level"
        required
        options={[
          { value: 'institute', label: 'Institute' },
          { value: 'department', label: 'Department' },
        ]}
        {...form.field('level')}
      />
      {level === 'department' && (
        <Choice
          label="Department"
          placeholder="Select Department"
          required
          {...optionsFrom(departments)}
          text={committee?.StreamName}
          {...form.field('department')}
        />
      )}
      <NumberField label="Minimum Members" required {...form.field('least')} />
      <NumberField label="Maximum Members" required {...form.field('most')} />
      <YesNo label="Takes up grievances" {...form.field('grievances')} />
      <YesNo label="Shown on the institute’s website" {...form.field('website')} />
      <FilesField
        label="Documents"
        types={documentTypes}
        judge={judgeDocuments}
        hint="Pictures, PDF, CSV and XLSX, each up to 5 MB"
        {...form.field('files')}
      />
      <ProgressDialog
        open={saving.running}
        text="Saving the committee ..."
        percent={percent}
        callOff={saving.callOff}
      />
    </Screen>
  );
}
