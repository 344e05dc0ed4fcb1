import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useAction } from '@/api';
import { show, toast } from '@/basics';
import { Dialog, TextField } from '@/components';
import { type Messages, messageBeforeSending, messagesWhileTyping, type Passwords } from './passwords';
import { updatePassword } from './requests';

const aboutOldPassword = 'OldPassword';

export function PasswordDialog({ onClose }: { onClose: () => void }) {
  const [typed, setTyped] = useState<Partial<Passwords>>({});
  const [refusal, setRefusal] = useState<Messages>({});
  const newField = useRef<TextInput>(null);
  const confirmField = useRef<TextInput>(null);

  const update = useAction({
    ask: updatePassword,
    done: () => {
      onClose();
      show({ kind: 'success', text: 'Password Updated Successfully !', duration: 3000 });
    },
    failed: ({ messageType, message }) =>
      setRefusal(messageType === aboutOldPassword ? { oldPassword: message } : {}),
    words: {
      offline: toast('Please check your internet connectivity and try again'),
      failed: (message, { messageType }) =>
        messageType === aboutOldPassword
          ? undefined
          : toast(message ?? 'Failed to update password, please try again.', 'long'),
    },
  });

  function onSubmit() {
    const passwords = { oldPassword: '', newPassword: '', comfirmPassword: '', ...typed };
    const problem = messageBeforeSending(passwords);
    setRefusal(problem ?? {});
    if (!problem) void update.run(passwords);
  }

  const messages = { ...messagesWhileTyping(typed), ...refusal };
  const field = (name: keyof Passwords) => ({
    password: true,
    value: typed[name] ?? '',
    error: messages[name],
    onChangeText: (text: string) => {
      setTyped({ ...typed, [name]: text });
      setRefusal({});
    },
  });
  return (
    <Dialog
      open
      onClose={update.running ? undefined : onClose}
      title="Change Password"
      action={{ label: 'Update Password', onPress: onSubmit, loading: update.running }}
      cancel={{ label: 'Cancel', onPress: onClose, disabled: update.running }}
    >
      <TextField
        {...field('oldPassword')}
        label="Old Password"
        autoComplete="current-password"
        next={newField}
      />
      <TextField
        {...field('newPassword')}
        ref={newField}
        label="New Password"
        autoComplete="new-password"
        next={confirmField}
      />
      <TextField
        {...field('comfirmPassword')}
        ref={confirmField}
        label="Confirm Password"
        autoComplete="new-password"
        onSubmit={onSubmit}
      />
    </Dialog>
  );
}
