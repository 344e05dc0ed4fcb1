import { useState } from 'react';
import { type Accept, useAction } from '@/api';
import { show, toast } from '@/basics';
import { Attachments, Button, Card, Section, Text } from '@/components';
import { useForm } from '@/navigation';
import { FileSets } from './FileSets';
import { type FileSet, isUnnamed, setsToSend } from './fileSets';
import { actionWords, sendFiles } from './requests';

interface Props {
  stored: FileSet[];
  action: string;
  payload: object;
  accept: Accept;
  /** The load that shows them. */
  changes: string;
}

/** The learner's files for an opening or a training, and the way to add more. */
export function OwnFiles({ stored, action, payload, accept, changes }: Props) {
  const [round, setRound] = useState(0);
  return (
    <Section title="My Attachments">
      {stored.map(({ stamp, name, files }) => (
        <Card key={stamp}>
          <Text kind="heading">{name}</Text>
          <Attachments files={files} />
        </Card>
      ))}
      <NewSets key={round} {...{ action, payload, accept, changes }} onAdded={() => setRound(round + 1)} />
    </Section>
  );
}

function NewSets({
  action,
  payload,
  accept,
  changes,
  onAdded,
}: Omit<Props, 'stored'> & { onAdded: () => void }) {
  const form = useForm<{ sets: FileSet[] }>({
    start: { sets: [] },
    check: ({ sets }) => ({ sets: sets.some(isUnnamed) ? 'Please Enter attachment name' : undefined }),
  });
  const { sets } = form.values;
  const sending = useAction({
    ask: (added: FileSet[]) => {
      const { objects, parts } = setsToSend(added, [], Date.now());
      return sendFiles(
        action,
        { ...payload, file_name_object_array: objects, remove_file_name_object: [] },
        parts,
      );
    },
    accept,
    changes: [changes],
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
      <FileSets {...form.field('sets')} disabled={sending.running} />
      {hasFiles && (
        <Button
          full
          label="Upload"
          loading={sending.running}
          onPress={() =>
            form.submit(
              (values) => sending.run(values.sets),
              (problem) => show(toast(problem)),
            )
          }
        />
      )}
    </>
  );
}
