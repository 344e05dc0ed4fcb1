import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { decodedName, personName, show, toast } from '@/basics';
import { Button, CustomScanner, colors, Icon, Row, Screen, Spinner, space, Text } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { goBack } from '@/navigation';
import { position } from '@/platform/position';
import { type Stored, useAccount, useStored } from '@/storage';
import { addEntry, sectionIn, type Verdict, verdictOf } from './entry';
import { noPosition } from './ScanButton';

const unknown: Verdict = {
  failed: true,
  name: '',
  message: 'No answer came. Your scan may have counted.',
  more: 'The next scan shows it: if it says that you have just left, scan once more to be in again.',
  times: [],
};

const ownName = ({ facultyData, studentData }: Stored) =>
  facultyData
    ? personName(facultyData.firstName, facultyData.lastName)
    : personName(decodedName(studentData?.firstName), decodedName(studentData?.lastName));

/** So long the same code isn't read again when nothing could be sent. */
const pause = 4000;

/** In or out of a section of the library by the code at its door. Each scan turns one into the other. */
export default function LibraryEntry() {
  const account = useAccount();
  const own = ownName(useStored());
  const linked = useLinkedInstitutes();
  const [verdict, setVerdict] = useState<Verdict>();
  const [locating, setLocating] = useState(false);
  const [rounds, setRounds] = useState(1);
  const navigation = useNavigation();

  const tell = (told: Verdict) => {
    setVerdict(told);
    // Who has gone on meanwhile still has to know whether they count as inside.
    if (!navigation.isFocused()) show(toast(told.message, 'long'));
  };

  const marking = useAction({
    ask: (entry: Parameters<typeof addEntry>[1]) => addEntry(account, entry),
    accept: () => true,
    done: (reply) => tell(verdictOf(reply, own, account.kind === 'faculty')),
    failed: (reply, _, problem) => {
      if (problem === 'unanswered') tell(unknown);
      if (problem === 'refused') tell(verdictOf(reply, own, account.kind === 'faculty'));
    },
    words: { offline: toast('Please connect to Internet!'), unknown: toast('') },
  });

  const read = async (code: string) => {
    const sectionId = sectionIn(code);
    if (!sectionId) return show(toast('Invalid QR Code'));
    setLocating(true);
    try {
      const here = await position.current();
      // Whoever has left by then would be let in or out without seeing it.
      if (!navigation.isFocused()) return;
      await marking.run({
        sectionId,
        position: here,
        institutes: linked.value?.ids ?? [account.instituteId],
      });
    } catch {
      show(noPosition);
    } finally {
      setLocating(false);
      setTimeout(() => setRounds((count) => count + 1), pause);
    }
  };

  if (verdict) return <Outcome verdict={verdict} onAgain={() => setVerdict(undefined)} />;
  const busy = locating || marking.running || linked.value === undefined;
  return (
    <View style={styles.page}>
      <CustomScanner isScanner isActive={!busy} reset={rounds} onRead={(code) => void read(code)} />
      {busy && (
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
