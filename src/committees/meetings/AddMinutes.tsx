import { useRef } from 'react';
import { foundNew, Problem, readNow, useAction, useLoad, useUploadProgress } from '@/api';
import { confirm, encodeToBase64, show, snackbar } from '@/basics';
import {
  Attachments,
  Button,
  chooseFiles,
  Loaded,
  ProgressDialog,
  Screen,
  Section,
  TextField,
  upTo,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { files as device, type PickedFile } from '@/platform/files';
import { type Id, useAccount } from '@/storage';
import { actionWords, call, script, sendWithFiles } from '../requests';
import { getMinutes, minutesAction } from './minutes';

/** Ten megabytes, with a little room. */
const judge = upTo(10_590_617, '10 MB');

type Kind = 'files' | 'photos';

const changedMeanwhile = {
  title: 'Not saved yet',
  message:
    'Somebody has changed the minutes meanwhile. Their text now stands above yours: please make one of both and save again.',
  yes: 'OK',
  no: '',
} as const;

/** The portal may keep blanks and line ends in its own way. */
const isSame = (one = '', other = '') =>
  one.split(/\s+/).join(' ').trim() === other.split(/\s+/).join(' ').trim();

/** "application/pdf" gives "pdf". */
const extensionOf = ({ type, name }: PickedFile) => type.split('/')[1] ?? name.split('.').at(-1) ?? '';

/** The minutes of a meeting with their files and photos. */
export default function AddMinutes() {
  const { meetingDetails } = useParams<'AddMOM'>();
  const account = useAccount();
  const meeting = { institute_id: account.instituteId, meeting_id: meetingDetails.meetingId };
  const minutes = useLoad(getMinutes(account, meetingDetails.meetingId));
  // A small phone may close the application while a file is chosen.
  const form = useKeptForm({
    name: `minutes ${meetingDetails.meetingId}`,
    keep: (typed) => typed,
    when: minutes.value !== undefined,
    // `before`: what the writing began with, by which a colleague's newer minutes are told.
    start: { text: minutes.value?.text ?? '', before: minutes.value?.text ?? '' },
  });
  const said = ({ message }: { message?: string }) => {
    if (message) show(snackbar(message, 'long'));
  };
  const common = { changes: [minutesAction], words: actionWords };
  const lastSent = useRef<string>(undefined);

  const saving = useAction({
    ...common,
    before: async ({ text, before }: typeof form.values) => {
      const now = (await readNow(getMinutes(account, meetingDetails.meetingId))).text;
      if ([text, before, lastSent.current].some((known) => isSame(known, now))) return;
      form.change({ text: `${now}\n\n${text}`, before: now });
      void confirm(changedMeanwhile);
      throw new Problem('ended');
    },
    ask: ({ text }) => {
      lastSent.current = text;
      return call(script, 'updateMeetingMOM', {
        ...meeting,
        description: encodeToBase64(text),
        updated_by: account.userId,
      });
    },
    mayRepeat: true,
    done: (reply) => {
      form.saved();
      said(reply);
    },
  });
  const { percent, watch } = useUploadProgress();
  const adding = useAction({
    ...common,
    ask: async ({ kind, file }: { kind: Kind; file: PickedFile }, _, signal) => {
      const upload = watch([file], signal);
      const content = await device.readBase64(file.uri);
      const extension = extensionOf(file);
      return kind === 'files'
        ? sendWithFiles(
            'updateMeetingAttachment',
            { ...meeting, extension, file: content, updated_by: account.userId },
            [],
            upload,
          )
        : sendWithFiles(
            'uploadMeetingPhotos',
            { ...meeting, photos_data: JSON.stringify([{ file: content, extension }]) },
            [],
            upload,
          );
    },
    // The portal names files itself, so a new one may be somebody else's.
    ...foundNew({
      rows: async ({ kind }: { kind: Kind; file: PickedFile }) =>
        (await readNow(getMinutes(account, meetingDetails.meetingId)))[kind],
      idOf: ({ id }) => id,
      isSent: () => undefined,
    }),
    rowOf: ({ kind, file }) => `${kind} ${file.name} ${file.size}`,
    done: said,
  });
  const removing = useAction({
    ...common,
    ask: ({ kind, id }: { kind: Kind; id: Id }) =>
      kind === 'files'
        ? call(script, 'removeMeetingAttachment', {
            ...meeting,
            attachment_id: id,
            updated_by: account.userId,
          })
        : call(script, 'removeMeetingPhoto', { ...meeting, attachment_name: id }),
    mayRepeat: true,
    done: said,
  });

  const add = async (kind: Kind) => {
    const types = ['image/*', 'application/pdf'];
    const [file] = await chooseFiles({ single: true, types, judge });
    if (file) void adding.run({ kind, file });
  };
  const remove = async (kind: Kind, { id, name }: { id: Id; name: string }) => {
    if (await confirm({ title: 'Remove this file?', message: name, yes: 'Remove', no: 'Cancel' }))
      void removing.run({ kind, id });
  };
  return (
    <Screen
      footer={
        <Button
          full
          label="Save Minutes"
          loading={saving.running}
          disabled={!minutes.value || !form.changed}
          onPress={() => form.submit(saving.run)}
        />
      }
    >
      <Loaded load={minutes}>
        {(known) => (
          <>
            <TextField
              label="Minutes"
              multiline
              {...form.field('text')}
              onChange={(text) => form.change(({ before }) => ({ text, before }))}
            />
            {(['files', 'photos'] as const).map((kind) => (
              <Section key={kind} title={kind === 'files' ? 'Attachments' : 'Photos'}>
                <Attachments
                  files={known[kind]}
                  addLabel={kind === 'files' ? 'Add Attachment' : 'Add Photo'}
                  note="A picture or a PDF, up to 10 MB"
                  onAdd={() => void add(kind)}
                  onRemove={(file) => void remove(kind, file)}
                />
              </Section>
            ))}
          </>
        )}
      </Loaded>
      <ProgressDialog
        open={adding.running || removing.running}
        text="Please wait..."
        percent={adding.running ? percent : undefined}
        callOff={adding.callOff}
      />
    </Screen>
  );
}
