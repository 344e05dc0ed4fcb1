import { useState } from 'react';
import { allRows, readNow, useLoad } from '@/api';
import { formatDate, sameId, saysWhatWasSent, textIn, timeIn } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  EmptyState,
  OpenForm,
  optionsFrom,
  ProgressDialog,
  Screen,
  Section,
  TextField,
  TimeField,
} from '@/components';
import { getLearnerSemestersOfYear, getYearsOfInstitute } from '@/institute';
import { useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { FileSets } from '../FileSets';
import { type FileSet, idOfSet, isUnnamed, setsOfTraining, setsToSend } from '../fileSets';
import { departmentOf, type Slot, slotsOf, type Training, unknownIn } from '../records';
import {
  getCategories,
  getTraining,
  getTrainings,
  noTrainingFilter,
  trainingAction,
  trainingGone,
  trainingsAction,
} from '../requests';
import { useSaveOwn } from '../useSaveOwn';
import type { Upload } from '../useUpload';

interface Form {
  title: string;
  year: string;
  department: string;
  group: string;
  category: string;
  organization: string;
  person: string;
  overview: string;
  topic: string;
  day: string;
  from: string;
  to: string;
  location: string;
  sets: FileSet[];
}

export function startOf(training?: Training): Form {
  const slot: Slot = (training && slotsOf(training)[0]) ?? {};
  return {
    title: training?.Title ?? '',
    year: textIn(training?.aca_yr),
    department: training ? departmentOf(training) : '',
    group: textIn(training?.groupId),
    category: textIn(training?.category_id),
    organization: training?.Organization ?? training?.organization_name ?? '',
    person: training?.ResourcePerson ?? '',
    overview: training?.OverView ?? '',
    topic: slot.slot_title ?? '',
    day: formatDate(slot.Date, 'YYYY-MM-DD'),
    from: timeIn(slot.rawStartTime ?? slot.start_time),
    to: timeIn(slot.rawEndTime ?? slot.end_time),
    location: slot.location ?? '',
    sets: setsOfTraining(training),
  };
}

/** A new training needs its times; a stored one takes only plain letters in its overview. */
export function problemsOf(form: Form, isNew: boolean) {
  const missing = isNew ? 'Please fill all required fields.' : 'Please required fields.';
  const needed = (value: string) => (value ? undefined : missing);
  return {
    title: needed(form.title),
    year: needed(form.year),
    department: needed(form.department),
    group: needed(form.group),
    overview:
      !isNew && /[^A-Za-z0-9 ]/.test(form.overview)
        ? 'Only numbers and charcters are allowed for overview'
        : undefined,
    topic: needed(form.topic),
    day: needed(form.day),
    from: isNew ? needed(form.from) : undefined,
    to: isNew ? needed(form.to) : undefined,
    location: needed(form.location),
    sets: form.sets.some(isUnnamed) ? 'Please Enter attachment name' : undefined,
  };
}

const optional = [
  ['category_id', 'category', 'category'],
  ['Organization', 'organization', 'organisation'],
  ['ResourcePerson', 'person', 'resource person'],
  ['OverView', 'overview', 'text about it'],
] as const;

const timeToSend = (clock: string) => (clock ? `${clock}:00` : '');

function uploadOf(
  { instituteId, learnerId }: Account,
  form: Form,
  id: Id | undefined,
  before: FileSet[],
): Upload {
  const { objects, parts, removed } = setsToSend(form.sets, before);
  const payload = {
    institute_id: instituteId,
    aca_yr: form.year,
    stream_id_array: [form.department],
    title: form.title,
    resource_person: form.person,
    organization_name: form.organization,
    overview: form.overview,
    groupId: form.group,
    slots: [
      {
        topic: form.topic,
        location: form.location,
        date: form.day,
        startTime: timeToSend(form.from),
        endTime: timeToSend(form.to),
        slotTypeArray: [],
        slotLink: '',
        slotMeetingId: '',
        slotPassword: '',
      },
    ],
    file_name_object_array: objects,
  };
  if (id === undefined)
    return ['tnpLearnerAddTraining', { ...payload, category_id: form.category, added_by: learnerId }, parts];
  return [
    'tnpLearnerUpdateTraining',
    {
      ...payload,
      category_id: form.category || undefined,
      training_id: id,
      updated_by: learnerId,
      remove_file_name_object: removed,
    },
    parts,
  ];
}

/** A training that one attends on one's own. */
export default function TrainingForm() {
  const trainingDetails = useParams<'AddTraining' | 'EditTraining'>()?.trainingDetails;
  return trainingDetails ? <Change id={trainingDetails.TrainingId} /> : <Fields />;
}

const Change = ({ id }: { id: Id }) => (
  <OpenForm load={useLoad({ ...getTraining(useAccount(), id), onReturn: false })}>
    {(training) =>
      training ? <Fields training={training} /> : <EmptyState icon="chalkboard-teacher" text={trainingGone} />
    }
  </OpenForm>
);

function Fields({ training }: { training?: Training }) {
  const account = useAccount();
  const [start] = useState(() => startOf(training));
  const form = useKeptForm<Form>({
    name: `training ${training?.TrainingId ?? ''}`,
    keep: ({ sets: _, ...texts }) => texts,
    start,
    rowIds: { sets: idOfSet },
    check: (values) => problemsOf(values, !training),
  });
  const { year, department } = form.values;
  const years = useLoad(
    getYearsOfInstitute('learner', account.instituteId, { institute_id: account.instituteId }),
  );
  const categories = useLoad(getCategories(account));
  const semesters = useLoad({
    ...getLearnerSemestersOfYear({ ...account, yearId: year }),
    when: year !== '',
  });
  const departments = [
    ...new Map((semesters.value ?? []).map((one) => [String(one.streamid), one.streamname ?? ''])),
  ].map(([value, label]) => ({ value, label }));
  const groups = (semesters.value ?? [])
    .filter(({ streamid }) => !department || sameId(streamid, department))
    .map(({ groupid, groupname }) => ({ value: String(groupid), label: groupname }));

  const { saving, percent, isNew, submit } = useSaveOwn<Form, Training>({
    form,
    openedId: training?.TrainingId,
    added: {
      rows: ({ title }) =>
        allRows(getTrainings(account, { ...noTrainingFilter, search: title, addedBy: 'learner' })),
      idOf: ({ TrainingId }) => TrainingId,
      isSent: ({ Title, organization_name }, { title, organization }) =>
        saysWhatWasSent([Title, title], [organization_name, organization]),
    },
    read: async (id) => {
      const now = await readNow(getTraining(account, id));
      return now ? startOf({ ...training, ...now }) : undefined;
    },
    unknown: (values) => unknownIn(training, values, optional),
    uploadOf: (values, id, before) => uploadOf(account, values, id, before),
    changes: [trainingsAction, trainingAction],
    tab: 'Training',
  });
  return (
    <Screen
      footer={
        <Button full label={isNew ? 'Add Training' : 'Update'} loading={saving.running} onPress={submit} />
      }
    >
      <TextField label="Title" required {...form.field('title')} />
      <Choice
        label="Academic Year"
        placeholder="Select Academic Year"
        required
        {...optionsFrom(years)}
        {...form.field('year')}
        // Each year has its own departments and groups.
        onChange={(id) => form.change({ year: id, department: '', group: '' })}
      />
      <Choice
        label="Department"
        placeholder="Select Department"
        required
        {...optionsFrom({ ...semesters, value: departments })}
        disabled={!year}
        {...form.field('department')}
        onChange={(id) => form.change({ department: id, group: '' })}
      />
      <Choice
        label="Group"
        placeholder="Select Group"
        required
        {...optionsFrom({ ...semesters, value: groups })}
        disabled={!year}
        {...form.field('group')}
      />
      <Choice
        label="Category"
        placeholder="Select Training Category"
        {...optionsFrom(categories)}
        text={form.values.category && training?.Category}
        {...form.field('category')}
        onClear={() => form.change({ category: '' })}
      />
      <TextField label="Organisation" {...form.field('organization')} />
      <TextField label="Resource Person" {...form.field('person')} />
      <TextField label="Overview" multiline {...form.field('overview')} />
      <TextField label="Topic" required {...form.field('topic')} />
      <DateField label="Date" required {...form.field('day')} />
      <TimeField label="Start Time" required={!training} {...form.field('from')} />
      <TimeField label="End Time" required={!training} {...form.field('to')} />
      <TextField label="Location" required {...form.field('location')} />
      <Section title="Attachments">
        <FileSets {...form.field('sets')} />
      </Section>
      <ProgressDialog
        open={saving.running}
        text="Saving the training ..."
        percent={percent}
        callOff={saving.callOff}
      />
    </Screen>
  );
}
