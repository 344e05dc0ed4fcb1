import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  AccessionCodeScanner,
  Choice,
  optionsFrom,
  ScanResults,
  Screen,
  space,
  Text,
  useScans,
} from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { getAccessionSeries } from '../catalogue/requests';
import { countCode, showWhatCounts, useOpenScans } from './openScans';
import { namesOf } from './ToScanAgain';

/** Along the shelves: each code goes out at once, and its verdict names it, however late it comes. */
export default function AccessionScanner() {
  const { uniqueId } = useParams<'ScannerScreen'>();
  const account = useAccount();
  const series = useLoad(getAccessionSeries(account, account.instituteId, 'api-app/library/instructor.php'));
  const [chosen, setChosen] = useState<Id>('');
  const { scans, scanner, end } = useScans((code) => {
    const seriesName = series.value?.find(({ value }) => value === chosen)?.label;
    void countCode(account, uniqueId, { code, series: chosen, seriesName }).then((result) =>
      end(code, result),
    );
  });
  const { open } = useOpenScans(uniqueId);
  useStaysInView();
  useEffect(() => () => void showWhatCounts(uniqueId), [uniqueId]);

  return (
    <Screen ownScroll>
      <View style={styles.head}>
        <Choice
          label="Accssion Series"
          placeholder="Accssion Series"
          {...optionsFrom(series)}
          value={chosen || undefined}
          onChange={setChosen}
          onClear={() => setChosen('')}
        />
        {open.length > 0 && <Text tone="red" numberOfLines={2}>{`To scan again: ${namesOf(open)}`}</Text>}
      </View>
      <View style={styles.scanner}>
        <AccessionCodeScanner isScanner isActive {...scanner} />
        <ScanResults scans={scans} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { padding: space.page, gap: space.small },
  scanner: { flex: 1 },
});
