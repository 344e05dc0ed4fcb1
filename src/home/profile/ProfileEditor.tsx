import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useAction } from '@/api';
import { show, writeDay } from '@/basics';
import { Button, DateField, Loaded, Screen, Text, TextField } from '@/components';
import { useLeaveQuestion } from '@/navigation';
import { messagesFor } from './detailMessages';
import { forAccount, useProfile } from './forAccount';
import { PasswordDialog } from './PasswordDialog';
import { ProfileHead } from './ProfileHead';
import { type Details, detailNames, mapDetails, type ProfileKind } from './profile';

function ProfileEditor({ kind }: { kind: ProfileKind }) {
  const { profile, replace, ...load } = useProfile(kind);
  // Only what was typed: a reload brings the other fields up to date and never touches these.
  const [typed, setTyped] = useState<Partial<Details>>({});
  const [messages, setMessages] = useState<Partial<Details>>({});
  const [changingPassword, setChangingPassword] = useState(false);
  const inputs = {
    firstName: useRef<TextInput>(null),
    lastName: useRef<TextInput>(null),
    dateOfBirth: undefined,
    mobileNumber: useRef<TextInput>(null),
    emailId: useRef<TextInput>(null),
  };

  const saving = useAction({
    ...kind.save,
    done: async (_, saved: Details) => {
      await kind.keep(saved);
      replace({ ...profile, ...saved });
      setTyped((now) => unsaved(now, saved));
      show({ kind: 'success', text: kind.savedText, duration: 3000 });
    },
  });

  useLeaveQuestion(
    detailNames.some((name) => (typed[name] ?? profile[name]) !== profile[name]),
    {
      title: 'Leave your profile?',
      message: 'Your changes have not been saved and will be lost.',
      yes: 'Leave',
      no: 'Stay',
    },
  );

  function checkDataAndUpdateInfo() {
    const details = mapDetails({ ...profile, ...typed }, (text) => text.trim());
    const found = messagesFor(details, kind);
    setMessages(found);
    const wrong = detailNames.find((name) => found[name]);
    if (wrong) inputs[wrong]?.current?.focus();
    else void saving.run(details);
  }

  const change = (name: keyof Details) => (text: string) => {
    setTyped({ ...typed, [name]: text });
    setMessages({ ...messages, [name]: '' });
  };
  const field = (name: keyof Details) => ({
    ref: inputs[name],
    value: typed[name] ?? profile[name],
    required: kind.required.includes(name),
    error: messages[name],
    onChangeText: change(name),
  });

  const form = (
    <>
      <TextField
        {...field('firstName')}
        label="First Name"
        autoComplete="given-name"
        next={inputs.lastName}
      />
      <TextField {...field('lastName')} label="Last Name" autoComplete="family-name" />
      <DateField
        label="Date of Birth"
        to={writeDay(new Date())}
        value={typed.dateOfBirth ?? profile.dateOfBirth}
        onChange={change('dateOfBirth')}
      />
      <TextField
        {...field('mobileNumber')}
        label="Mobile Number"
        keyboardType="phone-pad"
        autoComplete="tel"
        next={inputs.emailId}
      />
      <TextField
        {...field('emailId')}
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
        {() => form}
      </Loaded>
      {kind.changesPassword && (
        <Button full kind="tint" label="Change Password" onPress={() => setChangingPassword(true)} />
      )}
      {changingPassword && <PasswordDialog onClose={() => setChangingPassword(false)} />}
    </Screen>
  );
}

/** What was typed on while the rest was being saved. */
const unsaved = (typed: Partial<Details>, saved: Details): Partial<Details> =>
  Object.fromEntries(
    Object.entries(typed).filter(([name, text]) => text.trim() !== saved[name as keyof Details]),
  );

export default forAccount(ProfileEditor);
