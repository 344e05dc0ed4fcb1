import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { decodedName, personName, show, toast } from '@/basics';
import { Button, CustomScanner, colors, Icon, Row, Screen, Spinner, space, Text } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { goBack } from '@/navigation';
import { position } from '@/platform/position';
import { type Stored, useAccount, useStored } from '@/storage';
import { awaitedVerdict, enterOrLeave, sectionIn, type Verdict } from './entry';
import { noPosition } from './ScanButton';

const ownName = ({ facultyData, studentData }: Stored) =>
  facultyData
    ? personName(facultyData.firstName, facultyData.lastName)
    : personName(decodedName(studentData?.firstName), decodedName(studentData?.lastName));

/** So long the same code isn't read again when nothing could be sent. */
const pause = 4000;

/** The open scanners: each shows what comes of a scan, whichever of them has sent it. */
const doors = new Set<{ isFocused(): boolean }>();

/** In or out of a section of the library by the code at its door. Each scan turns one into the other. */
export default function LibraryEntry() {
  const account = useAccount();
  const own = ownName(useStored());
  const linked = useLinkedInstitutes();
  const [verdict, setVerdict] = useState<Verdict>();
  const [busy, setBusy] = useState(false);
  const [rounds, setRounds] = useState(1);
  const navigation = useNavigation();

  /** Shows what comes of a scan. Who has gone on meanwhile still has to know whether they count as inside. */
  const follow = async (awaited: Promise<Verdict | undefined>) => {
    const told = await awaited;
    setVerdict(told);
    if (told && ![...doors].some((door) => door.isFocused())) show(toast(told.message, 'long'));
  };
  useEffect(() => {
    doors.add(navigation);
    const awaited = awaitedVerdict();
    if (awaited) {
      setBusy(true);
      void follow(awaited).finally(() => setBusy(false));
    }
    return () => {
      doors.delete(navigation);
    };
  }, []);

  const read = async (code: string) => {
    const sectionId = sectionIn(code);
    if (!sectionId) return show(toast('Invalid QR Code'));
    setBusy(true);
    try {
      const here = await position.current();
      // Whoever has left by then would be let in or out without seeing it.
      if (!navigation.isFocused()) return;
      const institutes = linked.value?.ids ?? [account.instituteId];
      await follow(enterOrLeave(account, { sectionId, position: here, institutes }, own));
    } catch {
      show(noPosition);
    } finally {
      setBusy(false);
      setTimeout(() => setRounds((count) => count + 1), pause);
    }
  };

  if (verdict) return <Outcome verdict={verdict} onAgain={() => setVerdict(undefined)} />;
  const waits = busy || linked.value === undefined;
  return (
    <View style={styles.page}>
      <CustomScanner isScanner isActive={!waits} reset={rounds} onRead={(code) => void read(code)} />
      {waits && (
        <View role="status" style={styles.cover}>
          <Spinner large />
        </View>
      )}
    </View>
  );
}

function Outcome({ verdict, onAgain }: { verdict: Verdict; onAgain: () => void }) {
  const { failed, name, message, more, times } = verdict;
  return (
    <Screen
      footer={
        failed ? (
          <Button full icon="qrcode" label="Scan Again" onPress={onAgain} />
        ) : (
          <Button full label="Back" onPress={() => void goBack()} />
        )
      }
    >
      <View style={styles.outcome} aria-live="assertive">
        <Icon
          name={failed ? 'times-circle' : 'check-circle'}
          size={72}
          color={failed ? colors.red : colors.green}
        />
        {!!name && (
          <Text kind="title" center>
            {name}
          </Text>
        )}
        <Text kind="heading" center>
          {message}
        </Text>
        {!!more && <Text center>{more}</Text>}
      </View>
      {times.map(({ label, time }) => (
        <Row key={label} label={label} value={time} />
      ))}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.card,
  },
  outcome: { alignItems: 'center', gap: space.medium, paddingVertical: space.large },
});
