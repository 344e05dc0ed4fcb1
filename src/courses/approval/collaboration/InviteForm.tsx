import { useState } from 'react';
import { acceptStatus, foundNew, noConnection, readNow, useAction } from '@/api';
import { isSameText, toast } from '@/basics';
import { Button, Card, Status, Text, TextField } from '@/components';
import { useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { courseWords } from '../../requests';
import { Fact } from './Fact';
import { readVerified, refusalOf, sendRequest, type Verified, verifyCollaborator } from './inviting';
import { collaborationLists, getSentRequests } from './requests';

interface Props {
  courseId: string;
  onSent: (message: string) => void;
}

interface Invitation {
  message: string;
  to: Verified;
}

/** A colleague is found by the e-mail address before the invitation goes out, to nobody else. */
export function InviteForm({ courseId, onSent }: Props) {
  const account = useAccount();
  const [found, setFound] = useState<{ email: string; verified: Verified }>();
  const form = useKeptForm({
    name: `courseInvitation.${courseId}`,
    keep: (typed) => typed,
    start: { email: '', message: '' },
    check: ({ email }) => (email.trim() ? undefined : { email: 'Please enter email for verification.' }),
  });
  const verified = found?.email === form.values.email ? found.verified : undefined;

  const verify = useAction<string>({
    ask: (email) => verifyCollaborator(account, courseId, email),
    mayRepeat: true,
    done: (reply, email) => {
      const refusal = refusalOf(reply);
      setFound(refusal ? undefined : { email, verified: readVerified(reply) });
      if (refusal) form.showErrors({ email: refusal });
    },
    words: courseWords,
  });

  const send = useAction({
    draft: form.draft,
    rowOf: ({ to }: Invitation) => String(to.receiverId),
    ask: ({ message, to }) => sendRequest(account, courseId, to, message),
    accept: acceptStatus,
    ...foundNew({
      rows: () => readNow(getSentRequests(account, courseId)),
      idOf: ({ id }) => id,
      // The list names whom it went to, but not by the address. Without a message it may be anybody's.
      isSent: ({ senderComment }, { message }: Invitation) =>
        message.trim() || senderComment ? isSameText(senderComment, message) : undefined,
    }),
    earlierText: 'Your first invitation has arrived after all, but not what you have changed in it since.',
    earlier: () => form.reset(),
    changes: collaborationLists,
    done: ({ message }) => {
      form.saved();
      onSent(message || 'The request has been sent.');
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message) => (message ? toast(message) : courseWords.failed),
    },
  });

  return (
    <Card>
      <TextField
        {...form.field('email')}
        hideLabel
        label="Email"
        placeholder="Email"
        keyboardType="email-address"
        autoCapitalize="none"
        disabled={verify.running || send.running}
      />
      {verified ? (
        <>
          <Status word="Verified" tone="green" icon="check" />
          <Text kind="heading">Sender information</Text>
          <Fact label="Instructor name" text={verified.createdByName} note={verified.instituteName} />
          <Fact label="Course title" text={verified.courseTitle} />
          {verified.collaborators.map(({ name, institute }, at) => (
            <Fact key={at} label="Other Collaborator" text={name} note={institute} />
          ))}
          <TextField
            {...form.field('message')}
            multiline
            hideLabel
            label="Message"
            placeholder="Message"
            disabled={send.running}
          />
          <Button
            full
            label="Send Request"
            loading={send.running}
            onPress={() => form.submit(({ message }) => send.run({ message, to: verified }))}
          />
        </>
      ) : (
        <Button
          full
          kind="tint"
          label="Verify"
          loading={verify.running}
          onPress={() => form.submit(({ email }) => verify.run(email))}
        />
      )}
    </Card>
  );
}
