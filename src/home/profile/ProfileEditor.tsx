import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useAction } from '@/api';
import { Button } from '@/components/Button';
import { DateField } from '@/components/DateField';
import { ErrorState } from '@/components/ErrorState';
import { show } from '@/components/notices';
import { Screen } from '@/components/Screen';
import { Skeleton } from '@/components/Skeleton';
import { Text } from '@/components/Text';
import { TextField } from '@/components/TextField';
import { messagesFor } from './detailMessages';
import { forAccount, useProfile } from './forAccount';
import { PasswordDialog } from './PasswordDialog';
import { ProfileHead } from './ProfileHead';
import type { Details, ProfileKind } from './profile';

function ProfileEditor({ kind }: { kind: ProfileKind }) {
  const { profile, answered, asking, refresh, replace } = useProfile(kind);
  // Only what was typed: a reload brings the other fields up to date and never touches these.
  const [typed, setTyped] = useState<Partial<Details>>({});
  const [messages, setMessages] = useState<Partial<Details>>({});
  const [changingPassword, setChangingPassword] = useState(false);
  const lastName = useRef<TextInput>(null);
  const emailId = useRef<TextInput>(null);

  const saving = useAction({
    ...kind.save,
    done: async (_, saved: Details) => {
      await kind.keep(saved);
      replace({ ...profile, ...saved });
      setTyped((now) => differing(now, saved));
      show({ kind: 'success', text: kind.savedText, duration: 3000 });
    },
  });

  function checkDataAndUpdateInfo() {
    const { firstName, lastName, dateOfBirth, mobileNumber, emailId } = { ...profile, ...typed };
    const details = trimmed({ firstName, lastName, dateOfBirth, mobileNumber, emailId });
    const found = messagesFor(details, kind);
    setMessages(found);
    if (Object.keys(found).length === 0) void saving.run(details);
  }

  const change = (name: keyof Details) => (text: string) => {
    setTyped({ ...typed, [name]: text });
    setMessages({ ...messages, [name]: undefined });
  };
  const field = (name: keyof Details) => ({
    value: typed[name] ?? profile[name],
    required: kind.required.includes(name),
    error: messages[name],
    onChangeText: change(name),
  });

  return (
    <Screen
      footer={
        answered && (
          <Button full label="Update Information" loading={saving.running} onPress={checkDataAndUpdateInfo} />
        )
      }
    >
      <ProfileHead kind={kind} profile={profile} />
      {kind.photo.note && (
        <Text tone="quiet" center>
          {kind.photo.note}
        </Text>
      )}
      {answered ? (
        <>
          <TextField {...field('firstName')} label="First Name" autoComplete="given-name" next={lastName} />
          <TextField {...field('lastName')} ref={lastName} label="Last Name" autoComplete="family-name" />
          <DateField
            label="Date of Birth"
            value={typed.dateOfBirth ?? profile.dateOfBirth}
            onChange={change('dateOfBirth')}
          />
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
      ) : asking ? (
        <Skeleton count={5} height={72} />
      ) : (
        <ErrorState onRetry={refresh} />
      )}
      {kind.changesPassword && (
        <Button full kind="tint" label="Change Password" onPress={() => setChangingPassword(true)} />
      )}
      {changingPassword && <PasswordDialog onClose={() => setChangingPassword(false)} />}
    </Screen>
  );
}

const trimmed = (details: Details) =>
  Object.fromEntries(
    Object.entries(details).map(([name, text]) => [name, text.trim()]),
  ) as unknown as Details;

/** What was typed on while the rest was being saved. */
const differing = (typed: Partial<Details>, saved: Details): Partial<Details> =>
  Object.fromEntries(
    Object.entries(typed).filter(([name, text]) => text.trim() !== saved[name as keyof Details]),
  );

export default forAccount(ProfileEditor);
