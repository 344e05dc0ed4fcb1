import { useState } from 'react';
import { noConnection, useAction, useInstituteTime, useUploadProgress } from '@/api';
import { confirm, toast } from '@/basics';
import { Attachments, Button, Card, EmptyState, ProgressDialog, type ShownFile, Text } from '@/components';
import { useLeaveQuestion } from '@/navigation';
import { files, type PickedFile } from '@/platform/files';
import { useRatingPrompt } from '@/rating';
import { filled, useAccount } from '@/storage';
import { type AssignmentItem, isEvaluated, isOpen } from '../assignment';
import { isStored, listAction, removeAssignment, uploadAssignment } from './requests';

const largest = 25 * 1024 * 1024;
const tooLarge = `File size should not be greater than 25 MB.
You may refer following apps from play store to compress your file
 1) Compress File
 2) Smallpdf`;

const leaveQuestion = {
  title: 'Leave without uploading?',
  message: 'The file you have chosen is not uploaded yet.',
  yes: 'Leave',
  no: 'Stay',
};

const offline = noConnection.toast;

const storedFile = ({ learner_attachment_path: uri }: AssignmentItem): ShownFile | undefined =>
  filled(uri) ? { uri, name: uri.split('/').at(-1) ?? '' } : undefined;

/** The one file that answers an assignment: picked, handed in, and taken back while that is allowed. */
export function useAnswerFile(item: AssignmentItem, onNoPrompt?: (why: 'answered' | 'off') => void) {
  const account = useAccount();
  const now = useInstituteTime();
  const [handedIn, setHandedIn] = useState(storedFile(item));
  const [picked, setPicked] = useState<PickedFile>();
  /** Only in the assignment's days and hours, and before it is evaluated. */
  const canChange = isOpen(item, now) && !isEvaluated(item);
  const { askForRating, ratingPrompt } = useRatingPrompt({ onNoPrompt });
  useLeaveQuestion(picked !== undefined && canChange, leaveQuestion);

  const { percent, watch } = useUploadProgress();
  const upload = useAction({
    ask: (file: PickedFile, _, signal) => uploadAssignment(account, item, file, watch([file], signal)),
    // The same file again takes the place of the one before.
    mayRepeat: true,
    changes: [listAction],
    accept: ({ success, status }) => success === 'true' && status !== 'fail',
    done: (_reply, file) => {
      setHandedIn(file);
      setPicked(undefined);
      void askForRating();
    },
    // Called off, it may have arrived all the same: whoever discards it then sees it handed in.
    failed: async (_reply, file, problem) => {
      if (problem === 'refused' || problem === 'offline') return;
      if (await isStored(account, item).catch(() => false)) setHandedIn((known) => known ?? file);
    },
    words: { offline, failed: (message) => toast(message ?? 'Failed to fetch assignments.', 'long') },
  });
  const remove = useAction({
    ask: () => removeAssignment(account, item),
    arrived: async () => ((await isStored(account, item)) ? undefined : {}),
    changes: [listAction],
    done: () => setHandedIn(undefined),
    words: { offline, failed: (message) => toast(message ?? 'Failed to remove attachment.', 'long') },
  });

  return {
    handedIn,
    picked,
    browse: async () => {
      const types = ['application/pdf', 'image/*'];
      const [file] = (await files.pickDocument({ types, multiple: false })) ?? [];
      if (file && (file.size ?? 0) >= largest) void confirm({ title: 'Alert', message: tooLarge, no: '' });
      else if (file) setPicked(file);
    },
    discard: () => setPicked(undefined),
    canChange,
    upload: () => picked && void upload.run(picked),
    remove: async () => {
      const question = { title: 'Remove', message: 'Do you want to remove the file you have handed in?' };
      if (await confirm({ ...question, yes: 'Yes' })) void remove.run();
    },
    progress: {
      open: upload.running || remove.running,
      text: upload.running ? 'Uploading Assignment' : 'Removing Assignment',
      percent: upload.running ? percent : undefined,
      callOff: upload.running ? upload.callOff : undefined,
    },
    ratingPrompt,
  };
}

type Answer = ReturnType<typeof useAnswerFile>;

/** The answer's file, or the way to choose one. */
export function AnswerFile({ handedIn, picked, browse, discard, canChange, progress, ratingPrompt }: Answer) {
  const file = picked ?? handedIn;
  return (
    <Card>
      {file ? (
        <>
          <Text kind="strong" tone={picked ? 'amber' : 'green'}>
            {picked ? 'Not uploaded yet' : 'Uploaded'}
          </Text>
          <Attachments files={[file]} onRemove={picked && discard} />
          {picked && !canChange && <Text tone="quiet">The assignment can't be handed in now.</Text>}
        </>
      ) : (
        <>
          <EmptyState icon="cloud-upload-alt" text="Upload your file (max 25 MB)." />
          <Button full kind="tint" label="Browse File" onPress={() => void browse()} />
        </>
      )}
      <ProgressDialog {...progress} />
      {ratingPrompt}
    </Card>
  );
}

/** The one thing to do with the file, at the foot of the screen. */
export function AnswerButton({ handedIn, picked, canChange, upload, remove }: Answer) {
  if (!canChange || !(picked ?? handedIn)) return null;
  return picked ? (
    <Button full label="Upload" onPress={upload} />
  ) : (
    <Button full kind="tint" label="Remove" onPress={() => void remove()} />
  );
}
