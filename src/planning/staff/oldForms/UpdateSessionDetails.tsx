import { useRoute } from '@react-navigation/native';
import { useAction } from '@/api';
import { formatDate, show, toast, writeDay } from '@/basics';
import { Button, DateField, Screen, TextField, TimeField } from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import type { Id } from '@/storage';
import { callOlder } from '../requests';

/** What is stored about a session, by the names of the fields that are sent. */
export type StoredDetails = Partial<Record<string, string>>;

interface Form {
  date: { name: string; label: string; placeholder: string };
  start: string;
  end: string;
  texts: { name: string; label: string; maxLength?: number }[];
  button: string;
}

/** By the screens that show them. */
const forms = {
  UpdateProposedDetails: {
    date: {
      name: 'sessionDate',
      label: 'Date of session to be planned ( Proposed Date )',
      placeholder: 'Select session date',
    },
    start: 'startTime',
    end: 'endTime',
    texts: [
      { name: 'proposedtopic', label: 'Proposed Topic ( Max 500 characters )', maxLength: 500 },
      { name: 'proposedcontent', label: 'Proposed Syllabus ( Max 1000 characters )', maxLength: 1000 },
    ],
    button: 'Update Session',
  },
  UpdateCompletionDetails: {
    date: {
      name: 'completionDate',
      label: 'Completion Date',
      placeholder: 'Select session completion date',
    },
    start: 'completionStartTime',
    end: 'completionEndTime',
    texts: [
      { name: 'completiontopic', label: 'Completion Topic ( * Max 500 characters )', maxLength: 500 },
      { name: 'completioncontent', label: 'Completion Content ( * Max 1000 characters )', maxLength: 1000 },
      { name: 'comment', label: 'Comment ( Max 500 characters )', maxLength: 500 },
      {
        name: 'contentBeyondSyllabus',
        label: 'Content Beyond Syllabus ( Max 1000 characters )',
        maxLength: 1000,
      },
      { name: 'teachingMethod', label: 'Select Teaching Methodologies' },
    ],
    button: 'Update',
  },
} satisfies Record<string, Form>;

/** The script takes "9:05AM" and "2024-3-5". */
const written = ({ date, start, end }: Form, values: StoredDetails) => ({
  ...values,
  [start]: formatDate(values[start], 'h:mmA'),
  [end]: formatDate(values[end], 'h:mmA'),
  [date.name]: formatDate(values[date.name], 'YYYY-M-D'),
});

const save = (sessionid: Id, values: StoredDetails) =>
  callOlder('fields')('app/faculty/CreateAndUpdateSession.php', '', {
    Process: 'UPDATE',
    sessionid,
    ...values,
  });

/** The planned or the completed details of a session, beginning with what is stored. */
export default function UpdateSessionDetails() {
  const kind = useRoute().name as keyof typeof forms;
  const { sessionid, stored } = useParams<typeof kind>();
  const form: Form = forms[kind];
  const names = [form.start, form.end, form.date.name, ...form.texts.map(({ name }) => name)];
  const { field, submit, saved } = useKeptForm<StoredDetails>({
    name: `${kind}.${sessionid}`,
    keep: (typed) => typed,
    start: Object.fromEntries(names.map((name) => [name, stored[name] ?? ''])),
  });
  const { run, running } = useAction<StoredDetails>({
    ask: (values) => save(sessionid, written(form, values)),
    mayRepeat: true,
    done: ({ message }) => {
      saved();
      show(toast(message || 'Session updated successfully.'));
    },
    words: {
      offline: toast('Please check internet connectivity and try again.'),
      failed: (message) => toast(message ?? 'Something went wrong, try again later...'),
    },
  });

  return (
    <Screen footer={<Button full label={form.button} loading={running} onPress={() => submit(run)} />}>
      <DateField
        required
        label={form.date.label}
        placeholder={form.date.placeholder}
        from={kind === 'UpdateProposedDetails' ? writeDay(new Date()) : undefined}
        {...field(form.date.name)}
      />
      <TimeField required label="Start Time" placeholder="Select session start time" {...field(form.start)} />
      <TimeField required label="End Time" placeholder="Select session end time" {...field(form.end)} />
      {form.texts.map(({ name, ...text }) => (
        <TextField key={name} {...text} multiline placeholder="Not Updated" {...field(name)} />
      ))}
    </Screen>
  );
}
