import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, getCurrentServerTime, useAction, useServerTime } from '@/api';
import { shortened, snackbar } from '@/basics';
import { Button, Dialog, space, Text, UploadProgress } from '@/components';
import { useAccount } from '@/storage';
import { CodeBoxes } from './CodeBoxes';
import { verifyCode } from './requests';

interface Props {
  title: string;
  email: string;
  /** Belongs to the last code that was sent. */
  codeId: string;
  /** How much of the files has been sent, once they are on their way. */
  percent?: number;
  callOff: () => void;
  /** Sends another one, and answers whether it has. */
  resend: { run: () => Promise<boolean>; running: boolean };
  /** Runs once the portal has accepted the code. */
  onVerified: () => Promise<unknown>;
  onClose: () => void;
}

/** Asks for the code that the learner got by e-mail. */
export function VerifyOTPRequestComponent({
  title,
  email,
  codeId,
  percent,
  callOff,
  resend,
  onVerified,
  onClose,
}: Props) {
  const account = useAccount();
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const verify = useAction({
    ask: () => verifyCode(account, codeId, code),
    accept: acceptStatus,
    mayRepeat: true,
    done: onVerified,
    failed: ({ message }, _, problem) =>
      setError((problem === 'refused' && message) || 'The OTP could not be checked. Please try again.'),
    words: { offline: snackbar('Please Check Your Internet Connection') },
  });
  const validateOTPRequest = () => (code ? void verify.run() : setError('Please Enter OTP.'));

  return (
    <Dialog
      open
      // A code that is accepted sends the request: who could go on meanwhile might send a second one.
      onClose={verify.running ? undefined : onClose}
      title={shortened(title, 25)}
      cancel={percent === undefined ? undefined : { label: 'Cancel', onPress: callOff }}
      action={{ label: 'Verify', loading: verify.running, onPress: validateOTPRequest }}
    >
      <View>
        <Text kind="strong">OTP Verification</Text>
        <Text tone="quiet">OTP was Sent successfully. Please check you registerd Email Address.</Text>
      </View>
      <CodeBoxes value={code} onChange={setCode} failed={!!error} onSubmit={validateOTPRequest} />
      {!!error && (
        <Text role="alert" tone="red">
          {error}
        </Text>
      )}
      {percent === undefined ? (
        <>
          <Text tone="quiet">
            {'OTP was Sent on  '}
            <Text kind="strong">{email}</Text>
            {' If you have not received please click on'}
          </Text>
          <ResendLink
            key={codeId}
            disabled={verify.running}
            loading={resend.running}
            onPress={async () => {
              if (!(await resend.run())) return;
              setCode('');
              setError('');
            }}
          />
        </>
      ) : (
        <UploadProgress percent={percent} />
      )}
    </Dialog>
  );
}

const patience = 30_000;

interface LinkProps {
  disabled: boolean;
  loading: boolean;
  onPress: () => void;
}

/** Another code can be sent half a minute after the last one. */
function ResendLink({ onPress, disabled, loading }: LinkProps) {
  const [from] = useState(() => getCurrentServerTime().getTime() + patience);
  const left = Math.ceil((from - useServerTime(1000).getTime()) / 1000);
  return (
    <View style={styles.link}>
      <Button
        kind="plain"
        label={left > 0 ? `Resend OTP in ${left}s` : 'Resend OTP'}
        disabled={disabled || left > 0}
        loading={loading}
        onPress={onPress}
      />
    </View>
  );
}

// Its words go on from the sentence above.
const styles = StyleSheet.create({ link: { marginLeft: -space.page, marginTop: -space.page } });
