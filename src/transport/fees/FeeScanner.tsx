import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noConnection, useAction } from '@/api';
import { type Paise, readIfGiven, show, snackbar, textIn, toRupees } from '@/basics';
import {
  Amount,
  AttendanceCodeScanner,
  Avatar,
  Card,
  EmptyState,
  Row,
  resultTime,
  Screen,
  SlidingSheet,
  Spinner,
  Status,
  space,
  Text,
} from '@/components';
import { useStaysInView } from '@/navigation';
import { academicYear, type Id, store } from '@/storage';
import { askFees, owed, readFees, type TransportFees } from './requests';

interface Scan {
  code: string;
  year: Id;
}

/** A learner's card in front of the camera shows what is due for the bus. */
export default function FeeScanner() {
  const inView = useIsFocused();
  useStaysInView(inView);
  const [open, setOpen] = useState(false);
  const [fees, setFees] = useState<TransportFees>();
  const [failures, setFailures] = useState(0);
  /** An answer about a card held up before this one shows nothing any more. */
  const newest = useRef('');
  const reading = useAction({
    rowOf: ({ code }: Scan) => code,
    ask: ({ code, year }: Scan) => askFees(code, year),
    isQuestion: true,
    // "fail" says that there is no fee.
    accept: ({ success }) => !!success && String(success) !== 'false',
    done: (reply, { code, year }) => {
      if (code === newest.current) setFees(readFees(reply, year));
    },
    failed: (_, { code }) => {
      if (code !== newest.current) return;
      setOpen(false);
      // The same card can be held up again.
      setTimeout(() => setFailures((count) => count + 1), resultTime);
    },
    words: {
      offline: noConnection.retryToast,
      failed: snackbar('Failed to retrieve data, Please try again later.', 'long'),
    },
  });

  const read = (code: string) => {
    if (!code) return;
    if (!code.startsWith('ST')) return show(snackbar('Invalid user ID.', 'long'));
    const year = academicYear(store.now());
    if (!year) return show(snackbar('Academic year Not Found.', 'long'));
    newest.current = code;
    setFees(undefined);
    setOpen(true);
    void reading.run({ code, year });
  };

  return (
    <Screen ownScroll>
      <View style={{ flex: 1 }}>
        <AttendanceCodeScanner isScanner isActive={inView} reset={failures} onRead={read} />
      </View>
      <Text center style={styles.caption}>
        Scan QR code to view transport fees.
      </Text>
      <SlidingSheet
        open={open}
        onClose={() => setOpen(false)}
        closeOnPressMask
        draggable
        label="Transport Fee"
        contentStyle={styles.sheet}
      >
        <Text kind="title">Transport Fee</Text>
        {fees ? <Fees fees={fees} /> : <Spinner />}
      </SlidingSheet>
    </Screen>
  );
}

function Fees({ fees: { learner, heads, pending, none } }: { fees: TransportFees }) {
  return (
    <View style={styles.fees}>
      <View style={styles.learner}>
        <Avatar name={learner.userName} source={learner.profileImage} size={56} />
        <View style={{ flex: 1 }}>
          <Text kind="heading">{learner.userName}</Text>
          <Text tone="quiet">{learner.userTextId}</Text>
        </View>
      </View>
      {none && <EmptyState icon="bus" text="There is no “Transport Fee Assigned”" />}
      {heads.length > 0 && (
        <Card>
          {pending === 0 ? (
            <Status word="No Pending Amount" tone="green" />
          ) : (
            <Row label="Total Pending Amount" value={<Money of={pending} kind="amount" tone="red" />} />
          )}
        </Card>
      )}
      {heads.map(({ feeHeadName, headAmount, amountPaid }, at) => (
        <Card key={at}>
          <Text kind="strong">{textIn(feeHeadName).trim()}</Text>
          <Row label="Total Amount" value={<Money of={readIfGiven(headAmount)} />} />
          <Row label="Paid Amount" value={<Money of={readIfGiven(amountPaid)} tone="green" />} />
          <Row label="Pending Amount" value={<Money of={owed(headAmount, amountPaid)} tone="red" />} />
        </Card>
      ))}
    </View>
  );
}

interface MoneyProps {
  /** Nothing where the portal's amount can't be read: that isn't zero. */
  of?: Paise;
  kind?: 'amount' | 'strong';
  tone?: 'green' | 'red';
}

const Money = ({ of: paise, kind = 'strong', tone }: MoneyProps) =>
  paise === undefined ? (
    <Text tone="amber">Not known</Text>
  ) : (
    <Amount kind={kind} tone={tone} value={toRupees(paise)} end="/-" />
  );

const styles = StyleSheet.create({
  caption: { padding: space.page },
  sheet: { padding: space.page, gap: space.medium },
  fees: { gap: space.medium },
  learner: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
