import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { show, toast } from '@/basics';
import { Button, Card, HeaderButton, Section, Spinner, space, Text } from '@/components';
import { type Id, useAccount } from '@/storage';
import { countCode, crossOut, type OpenScan, openScansOf, showWhatCounts, useOpenScans } from './openScans';

/** Once the count is completed, nothing can be scanned again. */
export const codesToScan = (count: number, completed = false) =>
  [count, count === 1 ? 'code' : 'codes', completed ? 'not counted' : 'to scan again'].join(' ');

/** The first of them by name, and how many there are besides. */
export function namesOf(scans: OpenScan[]) {
  const names = scans.slice(0, 10).map(({ code }) => code);
  return [...names, ...(scans.length > 10 ? [`${scans.length - 10} more`] : [])].join(', ');
}

/** What was scanned and doesn't count: it stays here until it does, or is crossed out. */
export function ToScanAgain({ verificationId, completed }: { verificationId: Id; completed: boolean }) {
  const account = useAccount();
  const navigation = useNavigation();
  const { open, awaited } = useOpenScans(verificationId);

  const sendAgain = async () => {
    const sending = open.map((scan) => countCode(account, verificationId, scan));
    void showWhatCounts(verificationId);
    await Promise.all(sending);
    const { length } = await openScansOf(account, verificationId);
    if (length > 0 && !navigation.isFocused()) show(toast(codesToScan(length), 'long'));
  };

  if (open.length + awaited === 0) return null;
  return (
    <Card>
      {awaited > 0 && (
        <View style={styles.line}>
          <Spinner />
          <Text>{awaited === 1 ? 'Checking ...' : `Checking ${awaited} codes ...`}</Text>
        </View>
      )}
      {open.length > 0 && (
        <Section
          title={codesToScan(open.length, completed)}
          action={!completed && <Button kind="plain" label="Send Again" onPress={() => void sendAgain()} />}
        >
          {open.map((scan) => (
            <OpenCode
              key={`${scan.series}.${scan.code}`}
              scan={scan}
              onCross={() => void crossOut(account, [scan])}
            />
          ))}
        </Section>
      )}
    </Card>
  );
}

const OpenCode = ({
  scan: { code, seriesName, problem },
  onCross,
}: {
  scan: OpenScan;
  onCross: () => void;
}) => (
  <View style={styles.line}>
    <View style={{ flex: 1 }}>
      <Text kind="strong">{[code, seriesName].filter(Boolean).join(' · ')}</Text>
      <Text tone="red">{problem}</Text>
    </View>
    <HeaderButton icon="times" label={`Cross out ${code}`} onPress={onCross} />
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
