/*
 * Adds a person from outside the institute or changes one who is stored already. `startOf` turns a
 * record into form values, `useKeptForm` holds them, and `useSaving` sends them with the photo and
 * the picked files. The same `startOf` serves to compare stored people with what was sent, which
 * is how an addition is recognised when its outcome has to be looked up.
 */
import { useState } from 'react';
import { findRow } from '@/api';
import { fileAddress, sameId, show, snackbar } from '@/basics';
import {
  Avatar,
  Button,
  Choice,
  chooseFiles,
  DateField,
  FilesField,
  pickedOf,
  Screen,
  type ShownFile,
  TextField,
  upTo,
} from '@/components';
import { closeScreen, useKeptForm, useParams, useSaving } from '@/navigation';
import { files as device } from '@/platform/files';
import { useAccount } from '@/storage';
import { removedFiles, storedFiles } from '../records';
import { actionWords, sendWithFiles } from '../requests';
import { type ExternalMember, externalsAction, getExternals } from './requests';

interface Form {
  fname: string;
  lname: string;
  contact: string;
  email: string;
  designation: string;
  gender: string;
  about: string;
  dob: string;
  /** Where the newly picked one lies on the device. */
  photo: string;
  files: ShownFile[];
}

/**
 * Every field gets a value, so a new person and a record with gaps both give a complete form.
 * `photo` starts empty even if the record has one, because it stands for a new pick only.
 */
const startOf = (member?: ExternalMember): Form => ({
  fname: member?.FirstName ?? '',
  lname: member?.LastName ?? '',
  contact: String(member?.Contact ?? ''),
  email: member?.Email ?? '',
  designation: member?.designation ?? '',
  gender: member?.gender ?? '',
  about: member?.about ?? '',
  dob: member?.dob ?? '',
  photo: '',
  files: storedFiles(member?.attachment_file_name_array),
});

/**
 * Leaves out the photo and the files and trims the rest. `Object.values` follows the order in
 * which the keys were set, so two results can be compared only if both forms have the key order of
 * `startOf`.
 */
const textsOf = ({ photo: _photo, files: _files, ...texts }: Form) =>
  Object.values(texts).map((text) => text.trim());

const judgePhoto = upTo(10_590_617, '10 MB');
const judgeFiles = upTo(25_000_000, '25 MB');

/** Somebody from outside who can join committees. */
export default function ExternalMemberForm() {
  const opened = useParams<'ExternalMember'>()?.member;
  const account = useAccount();
  const { instituteId, userId } = account;
  // Worked out on the first render only, so later renders hand the form the same object.
  const [start] = useState(() => startOf(opened));
  const form = useKeptForm<Form>({
    name: `person from outside ${opened?.uniqueId ?? ''}`,
    // The photo and the files stay out of what is kept; the typed texts alone go in.
    keep: ({ photo: _photo, files: _files, ...texts }) => texts,
    start,
    check: ({ fname, email }) => ({
      fname: fname.trim() ? undefined : 'Please enter the first name',
      email: email && !/^\S+@\S+\.\S+$/.test(email) ? 'Please enter a valid e-mail address' : undefined,
    }),
  });
  // From here on `member` is the record that the hook gives back, not `opened`. Whether there is
  // one decides the button's label and the picture shown.
  const { record: member, ...saving } = useSaving<Form, ExternalMember>({
    form,
    record: opened,
    // A stored record can't tell which picture was picked on this device, so `photo` is undefined
    // here instead of the empty text from `startOf`.
    valuesOf: (one) => ({ ...startOf(one), photo: undefined }),
    now: (one) => findRow(getExternals(account), ({ uniqueId }) => sameId(uniqueId, one.uniqueId)),
    // The photo travels beside the payload as base64, and its entry is sent empty when none was
    // picked. An update also names the stored files that are gone from the form; an addition has
    // none to compare with.
    ask: async ({ photo, files, ...texts }, member) => {
      const beside = [{ name: 'photo', value: photo ? await device.readBase64(photo) : '' }];
      const payload = { institute_id: instituteId, ...texts };
      return member
        ? sendWithFiles(
            'updateExternalMember',
            {
              ...payload,
              unique_id: member.uniqueId,
              updated_by: userId,
              removeAttachmentArray: removedFiles(member.attachment_file_name_array, files),
            },
            pickedOf(files),
            {},
            beside,
          )
        : sendWithFiles('addExternalMember', { ...payload, added_by: userId }, pickedOf(files), {}, beside);
    },
    // The text 'false' is truthy, so it has to be ruled out by itself.
    accept: ({ success, status }) => !!success && success !== 'false' && status === 'success',
    // The portal would take the same person in twice.
    added: {
      // Looks for somebody whose texts all equal those sent. Photo and files don't count, and
      // spaces around a text make no difference: 'Ann ' matches a stored 'Ann'. Without a match
      // the result is empty, not an object.
      arrived: async (sent) => {
        const isSent = (one: ExternalMember) => textsOf(startOf(one)).join('\n') === textsOf(sent).join('\n');
        const found = await findRow(getExternals(account), isSent);
        return found && { found };
      },
    },
    changes: [externalsAction],
    done: ({ message }) => {
      show(snackbar(message || 'The external member is saved.', 'long'));
      closeScreen('ExternalMember');
    },
    words: actionWords,
  });
  // When no file comes back, `file` is undefined and the photo picked before stays.
  const pickPhoto = async () => {
    const [file] = await chooseFiles({ single: true, types: ['image/*'], judge: judgePhoto });
    if (file) form.change({ photo: file.uri });
  };
  const { photo } = form.values;
  // Shown until a new photo is picked; the picked one goes first in the `Avatar`.
  const stored = fileAddress(member?.serverPath, member?.photo);
  return (
    <Screen
      footer={
        <Button
          full
          label={member ? 'Update' : 'Add'}
          loading={saving.running}
          onPress={() => form.submit(saving.run, (problem) => show(snackbar(problem)))}
        />
      }
    >
      <Avatar name={form.values.fname} source={photo || stored} size={72} />
      <Button kind="tint" icon="camera" label="Choose Photo" onPress={() => void pickPhoto()} />
      <TextField label="First Name" required {...form.field('fname')} />
      <TextField label="Last Name" {...form.field('lname')} />
      <TextField label="Contact" keyboardType="phone-pad" {...form.field('contact')} />
      <TextField label="Email" keyboardType="email-address" autoCapitalize="none" {...form.field('email')} />
      <TextField label="Designation" {...form.field('designation')} />
      <Choice
        label="Gender"
        options={[
          { value: 'male', label: 'Male' },
          { value: 'female', label: 'Female' },
          { value: 'other', label: 'Other' },
        ]}
        {...form.field('gender')}
      />
      <DateField label="Date of Birth" {...form.field('dob')} />
      <TextField label="About" multiline {...form.field('about')} />
      <FilesField
        label="Attachments"
        types={['image/*']}
        judge={judgeFiles}
        hint="Pictures, each up to 25 MB"
        {...form.field('files')}
      />
    </Screen>
  );
}
