import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { readNow, useAction } from '@/api';
import { show, writeDay } from '@/basics';
import { Button, DateField, Loaded, Screen, Text, TextField } from '@/components';
import { useForm } from '@/navigation';
import { messagesFor } from './detailMessages';
import { forAccount, useProfile } from './forAccount';
import { PasswordDialog } from './PasswordDialog';
import { ProfileHead } from './ProfileHead';
import { type Details, mapDetails, type ProfileKind } from './profile';

function ProfileEditor({ kind }: { kind: ProfileKind }) {
  const { profile, stored, replace, ...load } = useProfile(kind);
  const [changingPassword, setChangingPassword] = useState(false);
  const lastName = useRef<TextInput>(null);
  const emailId = useRef<TextInput>(null);
  const form = useForm<Details>({
    start: mapDetails(profile, (text) => text),
    check: (details) => messagesFor(trimmed(details), kind),
    question: {
      title: 'Leave your profile?',
      message: 'Your changes have not been saved and will be lost.',
      yes: 'Leave',
      no: 'Stay',
    },
  });
  const saving = useAction({
    ...kind.save,
    latest: async () => trimmed(form.onTop(mapDetails(await readNow(kind.details(stored)), (text) => text))),
    done: async (_, saved: Details) => {
      await kind.keep(saved);
      replace({ ...profile, ...saved });
      form.saved();
      show({ kind: 'success', text: kind.savedText, duration: 3000 });
    },
  });
  const checkDataAndUpdateInfo = () => form.submit((details) => saving.run(trimmed(details)));

  const field = (name: keyof Details) => ({
    ...form.field(name),
    required: kind.required.includes(name),
  });

  const fields = (
    <>
      <TextField {...field('firstName')} label="First Name" autoComplete="given-name" next={lastName} />
      <TextField {...field('lastName')} ref={lastName} label="Last Name" autoComplete="family-name" />
      <DateField label="Date of Birth" to={writeDay(new Date())} {...field('dateOfBirth')} />
      <TextField
        {...field('mobileNumber')}
        label="Mobile Number"
        keyboardType="phone-pad"
        autoComplete="tel"
        next={emailId}
      />
      <TextField
        {...field('emailId')}
        ref={emailId}
        label="Email"
        keyboardType="email-address"
        autoCapitalize="none"
        autoComplete="email"
        onSubmit={checkDataAndUpdateInfo}
      />
    </>
  );
  const save = (
    <Button full label="Update Information" loading={saving.running} onPress={checkDataAndUpdateInfo} />
  );

  return (
    <Screen footer={load.value && save}>
      <ProfileHead kind={kind} profile={profile} />
      {kind.photo.note && (
        <Text tone="quiet" center>
          {kind.photo.note}
        </Text>
      )}
      <Loaded load={load} count={5} height={72}>
        {() => fields}
      </Loaded>
      {kind.changesPassword && (
        <Button full kind="tint" label="Change Password" onPress={() => setChangingPassword(true)} />
      )}
      {changingPassword && <PasswordDialog onClose={() => setChangingPassword(false)} />}
    </Screen>
  );
}

const trimmed = (details: Details) => mapDetails(details, (text) => text.trim());

export default forAccount(ProfileEditor);
