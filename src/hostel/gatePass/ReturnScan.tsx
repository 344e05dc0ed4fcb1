/*
 * Reads gate pass codes with the camera and records each valid one as a return. A code that
 * `readCode` can't split ends at once as failed; the others go through `recording`, whose outcome
 * is handed to `end` under the same code and so reaches the list of results. The camera is active
 * only while the screen is focused.
 */
import { useIsFocused } from '@react-navigation/native';
import { isDone, useAction } from '@/api';
import { personName, toast } from '@/basics';
import { CustomScanner, ScanResults, Screen, useScans } from '@/components';
import { useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { passesAction, recordReturn } from './requests';
import { readCode } from './rules';

/** At the gate: the code of a gate pass tells that its resident is back. */
export default function ReturnScan() {
  const account = useAccount();
  const inView = useIsFocused();
  useStaysInView(inView);
  // The callback names `recording` before it is declared. That works because a scan comes only
  // after rendering, while `recording` in its turn needs `end` from here.
  const { scans, scanner, end } = useScans((code) => {
    if (readCode(code)) void recording.run(code);
    else end(code, { failed: true, title: 'Invalid Gate Pass!' });
  });
  const recording = useAction({
    rowOf: (code: string) => code,
    // The cast holds because only codes that `readCode` has accepted are run.
    ask: (code: string) => recordReturn(account, readCode(code) as NonNullable<ReturnType<typeof readCode>>),
    // A reply without a name isn't accepted, as the name is the title of the result.
    accept: (reply) => isDone(reply) && personName(reply.student_first_name, reply.student_last_name) !== '',
    changes: [passesAction],
    done: ({ student_first_name, student_last_name, message }, code) =>
      end(code, {
        failed: false,
        title: personName(student_first_name, student_last_name),
        lines: [message || 'In Time have been Marked Successfully!'],
      }),
    failed: ({ message }, code, problem) =>
      end(code, {
        failed: true,
        title:
          problem === 'offline'
            ? 'Please connect to Internet!'
            : problem === 'unanswered'
              ? 'No answer came'
              : message || 'Please scan a valid QR Code',
        lines: [problem === 'unanswered' ? 'Scan it again to see whether it counted.' : undefined],
      }),
    // What went wrong stands on the result.
    words: { unknown: toast('') },
  });
  return (
    <Screen ownScroll>
      <CustomScanner isScanner isActive={inView} {...scanner} />
      <ScanResults scans={scans} />
    </Screen>
  );
}
