import { StyleSheet, View } from 'react-native';
import { Card } from '../page/Card';
import { Spinner } from '../page/Spinner';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import type { Scan } from './useScans';

/** Over the lower edge of a scanner: the last result, and in one line what is still being asked, so that the camera stays free. */
export function ScanResults({ scans }: { scans: readonly Scan[] }) {
  const result = scans.findLast((scan) => scan.result)?.result;
  const waiting = scans.filter((scan) => !scan.result).length;
  return (
    <View style={styles.results} aria-live="assertive">
      {waiting > 0 && (
        <Card style={styles.line}>
          <Spinner />
          <Text>{waiting === 1 ? 'Checking ...' : `Checking ${waiting} codes ...`}</Text>
        </Card>
      )}
      {result && (
        <Card style={styles.line}>
          <Icon
            name={result.failed ? 'times-circle' : 'check-circle'}
            size={40}
            color={result.failed ? colors.red : colors.green}
          />
          <View style={{ flex: 1 }}>
            <Text kind="title" tone={result.failed ? 'red' : 'plain'}>
              {result.title}
            </Text>
            {result.lines?.map((line) => !!line && <Text key={line}>{line}</Text>)}
          </View>
        </Card>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  results: {
    position: 'absolute',
    left: space.page,
    right: space.page,
    bottom: space.page,
    gap: space.small,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.page },
});
