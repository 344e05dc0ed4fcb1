import { StyleSheet, View } from 'react-native';
import { Card } from '../page/Card';
import { Spinner } from '../page/Spinner';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import type { Scan } from './useScans';

/** The camera stays free above so many. */
const mostCards = 3;

/**
 * Over the lower edge of a scanner: the last result, the failures that there was no time to read yet, and in one line what
 * is still being asked.
 */
export function ScanResults({ scans }: { scans: readonly Scan[] }) {
  const results = scans.flatMap(({ result }) => result ?? []);
  const waiting = scans.length - results.length;
  const shown = results.filter((result) => result.failed || result === results.at(-1)).slice(-mostCards);
  return (
    <View style={styles.results} aria-live="assertive">
      {waiting > 0 && (
        <Card style={styles.line}>
          <Spinner />
          <Text>{waiting === 1 ? 'Checking ...' : `Checking ${waiting} codes ...`}</Text>
        </Card>
      )}
      {shown.map(({ failed, title, lines }, at) => (
        <Card key={at} style={styles.line}>
          <Icon
            name={failed ? 'times-circle' : 'check-circle'}
            size={shown.length > 1 ? 24 : 40}
            color={failed ? colors.red : colors.green}
          />
          <View style={{ flex: 1 }}>
            <Text kind="title" tone={failed ? 'red' : 'plain'}>
              {title}
            </Text>
            {lines?.map((line) => !!line && <Text key={line}>{line}</Text>)}
          </View>
        </Card>
      ))}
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
