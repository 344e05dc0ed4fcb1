import { StyleSheet, View } from 'react-native';
import { Card } from '../page/Card';
import { Spinner } from '../page/Spinner';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import type { Scan } from './useScans';

/** So many earlier failures have room beside the last result. */
const mostLines = 3;

/**
 * Over the lower edge of a scanner, so that the camera stays free: the last result, a line for each failure that there was
 * no time to read yet, and in one what is still being asked.
 */
export function ScanResults({ scans }: { scans: readonly Scan[] }) {
  const results = scans.flatMap(({ result }) => result ?? []);
  const waiting = scans.length - results.length;
  const last = results.pop();
  const failures = results.filter(({ failed }) => failed).slice(-mostLines);
  return (
    <View style={styles.results} aria-live="assertive">
      {waiting > 0 && (
        <Card style={styles.line}>
          <Spinner />
          <Text>{waiting === 1 ? 'Checking ...' : `Checking ${waiting} codes ...`}</Text>
        </Card>
      )}
      {failures.length > 0 && (
        <Card>
          {failures.map(({ title, lines = [] }, at) => (
            <Text key={at} tone="red" numberOfLines={1}>
              {[title, ...lines].filter(Boolean).join(' · ')}
            </Text>
          ))}
        </Card>
      )}
      {last && (
        <Card style={styles.line}>
          <Icon
            name={last.failed ? 'times-circle' : 'check-circle'}
            size={40}
            color={last.failed ? colors.red : colors.green}
          />
          <View style={{ flex: 1 }}>
            <Text kind="title" tone={last.failed ? 'red' : 'plain'}>
              {last.title}
            </Text>
            {last.lines?.map((line) => !!line && <Text key={line}>{line}</Text>)}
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
