import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, useAction, useLoad } from '@/api';
import { toast } from '@/basics';
import {
  AccessionCodeScanner,
  Choice,
  optionsFrom,
  ScanResults,
  Screen,
  space,
  useScans,
} from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { getAccessionSeries } from '../catalogue/requests';
import { addScan, countsAction, type ScannedCode, scannedAction, verificationsAction } from './requests';

/** Along the shelves: each code goes out at once, and its verdict names it, however late it comes. */
export default function AccessionScanner() {
  const { uniqueId } = useParams<'ScannerScreen'>();
  const account = useAccount();
  const series = useLoad(getAccessionSeries(account, account.instituteId, 'api-app/library/instructor.php'));
  const [chosen, setChosen] = useState<Id>('');
  const { scans, rounds, begin, end } = useScans();
  useStaysInView();

  const recording = useAction({
    rowOf: ({ code }: ScannedCode) => code,
    ask: (scan) => addScan(account, uniqueId, scan),
    accept: acceptStatus,
    changes: [countsAction, scannedAction, verificationsAction],
    done: ({ message = '' }, { code }) =>
      end(code, { failed: message.includes('already scanned'), title: code, lines: [message] }),
    failed: ({ message }, { code }, problem) =>
      end(code, {
        failed: true,
        title: code,
        lines: [
          problem === 'offline'
            ? 'Please Check Your Internet Connection'
            : problem === 'unanswered'
              ? 'No answer came: scan it again to see whether it counted.'
              : message || 'Something went wrong, please try again after a while ...',
        ],
      }),
    // What went wrong stands on the code's own card.
    words: { unknown: toast('') },
  });

  return (
    <Screen ownScroll>
      <View style={styles.series}>
        <Choice
          label="Accssion Series"
          placeholder="Accssion Series"
          {...optionsFrom(series)}
          value={chosen || undefined}
          onChange={setChosen}
          onClear={() => setChosen('')}
        />
      </View>
      <View style={styles.scanner}>
        <AccessionCodeScanner
          isScanner
          isActive
          reset={rounds}
          onRead={(code) => {
            if (begin(code)) void recording.run({ code, series: chosen });
          }}
        />
        <ScanResults scans={scans} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  series: { padding: space.page },
  scanner: { flex: 1 },
});
