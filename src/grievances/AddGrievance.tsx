import { foundNew, isDone, readNow, useAction, useUploadProgress } from '@/api';
import { type Notice, saysWhatWasSent, show, snackbar, writeDay } from '@/basics';
import {
  Button,
  DateField,
  endingOf,
  FilesField,
  ProgressDialog,
  pickedOf,
  Screen,
  type ShownFile,
  TextField,
} from '@/components';
import { closeScreen, useKeptForm } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import { addGrievance, getOwn, type NewGrievance, ownAction, retryLater } from './requests';

const most = 5;
const largest = 5 * 1024 * 1024;
const endings = ['pdf', 'jpeg', 'png', 'jpg'];

/** What may be attached, each file judged by itself. */
export function judgeFiles(picked: readonly PickedFile[], held: number) {
  const accepted: PickedFile[] = [];
  const said = new Set<string>();
  for (const file of picked) {
    if (!endings.includes(endingOf(file.name))) said.add('Unsupported image format');
    else if ((file.size ?? 0) > largest) said.add('Image size should be less than or equal to 5 MB');
    else if (held + accepted.length === most) said.add('Cannot add more than five attachments.');
    else accepted.push(file);
  }
  return { accepted, said: [...said].map((text): Notice => snackbar(text, 'long')) };
}

interface Form {
  day: string;
  subject: string;
  description: string;
  files: ShownFile[];
}

/** Says once what is wrong; nothing of it is lost on the way. */
export default function AddGrievance() {
  const account = useAccount();
  const missing = 'Please fill all mandatory fields, to proceed adding grievance.';
  const form = useKeptForm<Form>({
    name: 'grievance',
    keep: ({ files: _, ...texts }) => texts,
    start: { day: writeDay(new Date()), subject: '', description: '', files: [] },
    check: ({ day, subject, description }) => ({
      day: day ? undefined : missing,
      subject: subject.trim() ? undefined : missing,
      description: description.trim() ? undefined : missing,
    }),
  });
  const { percent, watch } = useUploadProgress();
  const sending = useAction<NewGrievance, string[]>({
    draft: form.draft,
    ask: (grievance, _, signal) => addGrievance(account, grievance, watch(grievance.files, signal)),
    accept: isDone,
    ...foundNew({
      rows: () => readNow(getOwn(account, '', '')),
      idOf: ({ Uniqueid }) => Uniqueid,
      isSent: (one, { subject, description }: NewGrievance) =>
        saysWhatWasSent([one.Subject, subject], [one.Description, description]),
    }),
    changes: [ownAction],
    done: ({ message }) => {
      form.saved();
      show(snackbar(message || 'Your grievance has been added.', 'long'));
      closeScreen('AddGrievance');
    },
    words: {
      offline: retryLater,
      failed: (message) =>
        snackbar(
          message || 'Something went wrong while adding your request. Please try again later.',
          'long',
        ),
    },
  });
  return (
    <Screen
      footer={
        <Button
          full
          label="Add"
          loading={sending.running}
          onPress={() =>
            form.submit(
              ({ files, ...texts }) => sending.run({ ...texts, files: pickedOf(files) }),
              (problem) => show(snackbar(problem, 'long')),
            )
          }
        />
      }
    >
      <DateField label="Date" required {...form.field('day')} />
      <TextField
        label="Subject"
        required
        placeholder="Enter Grievance Subject Name"
        maxLength={100}
        note="(Max 100 characters are allowed.)"
        {...form.field('subject')}
      />
      <TextField
        label="Description"
        required
        multiline
        placeholder="Enter Grievance Description"
        maxLength={1500}
        note="(Max 1500 characters are allowed.)"
        {...form.field('description')}
      />
      <FilesField
        label="Attachments"
        types={['image/*', 'application/pdf']}
        hint="Up to 5 files (.pdf, .jpeg, .png, .jpg), each up to 5 MB"
        judge={(picked, held) => judgeFiles(picked, held.length)}
        {...form.field('files')}
      />
      <ProgressDialog
        open={sending.running}
        text="Adding your grievance ..."
        percent={percent}
        callOff={sending.callOff}
      />
    </Screen>
  );
}
