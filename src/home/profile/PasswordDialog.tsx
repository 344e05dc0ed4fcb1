import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { useAction } from '@/api';
import { show, toast } from '@/basics';
import { Dialog, TextField } from '@/components';
import { useForm } from '@/navigation';
import { messageBeforeSending, messagesWhileTyping, type Passwords } from './passwords';
import { updatePassword } from './requests';

const aboutOldPassword = 'OldPassword';
const changedBefore =
  'Your first attempt got no answer and may have changed the password already: try the new one here.';

export function PasswordDialog({ onClose }: { onClose: () => void }) {
  const form = useForm<Passwords>({
    start: { oldPassword: '', newPassword: '', comfirmPassword: '' },
    check: messageBeforeSending,
    question: false,
  });
  const newField = useRef<TextInput>(null);
  const confirmField = useRef<TextInput>(null);

  /** An attempt whose answer got lost may have changed it, and then the old one is no longer the old one. */
  const mayBeChanged = useRef(false);
  const update = useAction({
    ask: updatePassword,
    done: () => {
      onClose();
      show({ kind: 'success', text: 'Password Updated Successfully !', duration: 3000 });
    },
    failed: ({ messageType, message }, _, problem) => {
      if (messageType === aboutOldPassword)
        form.showErrors({ oldPassword: mayBeChanged.current ? changedBefore : message });
      if (problem === 'unanswered') mayBeChanged.current = true;
    },
    words: {
      offline: toast('Please check your internet connectivity and try again'),
      failed: (message, { messageType }) =>
        messageType === aboutOldPassword
          ? undefined
          : toast(message ?? 'Failed to update password, please try again.', 'long'),
    },
  });
  const onSubmit = () => form.submit(update.run);

  const whileTyping = messagesWhileTyping(form.typed);
  const field = (name: keyof Passwords) => ({
    ...form.field(name),
    password: true,
    // What is typed now wouldn't be the new password.
    disabled: update.running,
    error: form.errors[name] ?? whileTyping[name],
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
