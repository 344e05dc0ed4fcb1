import { useState } from 'react';
import { type Accept, useAction } from '@/api';
import { show, toast } from '@/basics';
import { Attachments, Button, Card, ProgressDialog, Section, Text } from '@/components';
import { useForm } from '@/navigation';
import { FileSets } from './FileSets';
import { type FileSet, foundSets, isUnnamed, setsToSend, withoutSent } from './fileSets';
import { actionWords } from './requests';
import { useUpload } from './useUpload';

interface Props {
  stored: FileSet[];
  /** Asks the portal for them anew. */
  readStored: () => Promise<FileSet[]>;
  action: string;
  payload: object;
  accept: Accept;
  /** The loads that show them. */
  changes: string[];
}

/** The learner's files for an opening or a training, and the way to add more. */
export function OwnFiles({ stored, ...sending }: Props) {
  const [round, setRound] = useState(0);
  return (
    <Section title="My Attachments">
      <Sets sets={stored} />
      <NewSets key={round} stored={stored} {...sending} onAdded={() => setRound(round + 1)} />
    </Section>
  );
}

const Sets = ({ sets }: { sets: FileSet[] }) =>
  sets.map(({ name, files }, at) => (
    <Card key={at}>
      <Text kind="heading">{name}</Text>
      <Attachments files={files} />
    </Card>
  ));

/** Files that can only be looked at. */
export const StoredFiles = ({ title, sets }: { title: string; sets: FileSet[] }) =>
  sets.length > 0 && (
    <Section title={title}>
      <Sets sets={sets} />
    </Section>
  );

function NewSets({
  stored,
  readStored,
  action,
  payload,
  accept,
  changes,
  onAdded,
}: Props & { onAdded: () => void }) {
  const form = useForm<{ sets: FileSet[] }>({
    start: { sets: [] },
    check: ({ sets }) => ({ sets: sets.some(isUnnamed) ? 'Please Enter attachment name' : undefined }),
  });
  const { sets } = form.values;
  const { upload, percent } = useUpload();
  const sending = useAction({
    ...foundSets(readStored),
    earlier: (_, sent) => form.change(withoutSent(sent.sets)),
    ask: (added, _, signal) => {
      const { objects, parts } = setsToSend([...stored, ...added.sets], stored);
      return upload(
        signal,
        action,
        { ...payload, file_name_object_array: objects, remove_file_name_object: [] },
        parts,
      );
    },
    accept,
    changes,
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'The files are added.', 'long'));
      onAdded();
    },
    words: actionWords,
  });
  const hasFiles = sets.some(({ files }) => files.length > 0);
  return (
    <>
      <FileSets {...form.field('sets')} />
      {hasFiles && (
        <Button
          full
          label="Upload"
          loading={sending.running}
          onPress={() => form.submit(sending.run, (problem) => show(toast(problem)))}
        />
      )}
      <ProgressDialog
        open={sending.running}
        text="Sending your files ..."
        percent={percent}
        callOff={sending.callOff}
      />
    </>
  );
}
