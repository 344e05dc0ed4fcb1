/*
 * Turns a scanned code into an attendance request through one state, step, which goes from
 * scanning to sending to an outcome. The scanner is active only in the first of these, and an
 * outcome opens the result dialog. Closing the dialog leaves the screen after a success and
 * resumes scanning after a failure.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AttendanceCodeScanner, colors, ResultDialog, Spinner, space, Text } from '@/components';
import { useAccount } from '@/storage';
import { markAttendance, type Outcome } from './markAttendance';

/** Marks the learner present by the code on the teacher's screen. */
export default function QRAttendence() {
  const account = useAccount();
  const navigation = useNavigation();
  const [step, setStep] = useState<'scanning' | 'sending' | Outcome>('scanning');
  const [failures, setFailures] = useState(0);
  const outcome = typeof step === 'object' ? step : undefined;

  const send = async (code: string) => {
    // Once a render has left scanning, further reads are dropped, so a code still in view sends
    // nothing more.
    if (step !== 'scanning') return;
    setStep('sending');
    // No outcome means that the session has ended, so scanning resumes without a dialog.
    setStep((await markAttendance(account, code)) ?? 'scanning');
  };

  const closeOutcome = () => {
    if (!outcome?.failed) return navigation.goBack();
    setStep('scanning');
    // The count is the scanner's reset value, so each closed failure hands it a new one.
    setFailures(failures + 1);
  };

  return (
    <View style={styles.page}>
      <AttendanceCodeScanner onRead={send} isScanner isActive={step === 'scanning'} reset={failures} />
      {step === 'sending' && (
        <View role="status" style={styles.sending}>
          <Spinner large />
          <Text>Attendance Updating</Text>
        </View>
      )}
      <ResultDialog
        open={outcome !== undefined}
        failed={outcome?.failed}
        text={outcome?.text}
        onClose={closeOutcome}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  sending: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.medium,
    backgroundColor: colors.ground,
  },
});
