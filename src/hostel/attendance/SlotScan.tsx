import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { commonWords, isDone, useAction } from '@/api';
import { decodedName, personName } from '@/basics';
import { AttendanceCodeScanner, ProgressDialog, ResultDialog, resultTime, Screen } from '@/components';
import { useStaysInView } from '@/navigation';
import { store, useAccount } from '@/storage';
import { markPresent } from './requests';
import { readSlotCode, slotTimes } from './slots';

interface Result {
  failed: boolean;
  title: string;
  text?: string;
}

/** A resident scans the code of the hour at the hostel's desk, and is present. */
export default function SlotScan() {
  const account = useAccount();
  const inView = useIsFocused();
  useStaysInView(inView);
  const [result, setResult] = useState<Result>();
  const [rounds, setRounds] = useState(1);
  const again = () => setRounds((count) => count + 1);
  const marking = useAction({
    ask: (code: NonNullable<ReturnType<typeof readSlotCode>>) => markPresent(account, code),
    accept: ({ success }) => success === 'true',
    // Scanned twice, one is present all the same.
    mayRepeat: true,
    done: (reply) => {
      const { slot, time, message } = reply;
      if (!isDone(reply)) return setResult({ failed: true, title: message || 'Failed to marked attendace!' });
      const { studentData } = store.now();
      setResult({
        failed: false,
        title: personName(decodedName(studentData?.firstName), decodedName(studentData?.lastName)),
        text: [
          slot && `Slot Name: ${slot}`,
          time && `Time Slot: ${slotTimes(time)}`,
          message || 'Attendance has been Marked Successfully!',
        ]
          .filter(Boolean)
          .join('\n'),
      });
    },
    failed: () => void setTimeout(again, resultTime),
    words: commonWords,
  });
  const read = (text: string) => {
    const code = readSlotCode(text);
    if (code) void marking.run(code);
    else setResult({ failed: true, title: 'Invalid Attendance QR!' });
  };
  const scanAgain = () => {
    setResult(undefined);
    again();
  };
  return (
    <Screen ownScroll>
      <AttendanceCodeScanner
        isScanner
        isActive={inView && !marking.running && !result}
        reset={rounds}
        onRead={read}
      />
      <ProgressDialog open={marking.running} text="Please wait..." />
      <ResultDialog
        open={result !== undefined}
        failed={result?.failed}
        title={result?.title}
        text={result?.text}
        action={{ label: 'Scan Again', onPress: scanAgain }}
        onClose={scanAgain}
      />
    </Screen>
  );
}
