/*
 * Draws one request as a pressable card from a single row. Status, date, payment word and tone are
 * worked out by the helpers in standing, so a change of those rules belongs there and not here.
 */
import { StyleSheet, View } from 'react-native';
import { shortened } from '@/basics';
import { Card, Status, space, Text } from '@/components';
import { type CertificateRequestRow, titleOf } from './records';
import { appliedOn, paymentOf, standingOf } from './standing';

/** One request: what was asked for, how far the office is, and whether the fee is paid. */
export function RequestCard({ row, onPress }: { row: CertificateRequestRow; onPress?: () => void }) {
  const payment = paymentOf(row);
  return (
    <Card onPress={onPress}>
      <View style={styles.line}>
        <Text tone="quiet" style={styles.start}>
          {`ID : ${shortened(row.series_Text ?? '', 30, ' ..')}`}
        </Text>
        <Status {...standingOf(row)} />
      </View>
      <Text kind="heading">{titleOf(row)}</Text>
      <View style={styles.line}>
        <Text tone="quiet" style={styles.start}>
          {appliedOn(row)}
        </Text>
        <Text kind="strong" tone={payment.tone} style={{ marginLeft: 'auto' }}>
          {payment.word}
        </Text>
      </View>
    </Card>
  );
}

/**
 * The growing text takes the free width and pushes the status to the right edge. Lines may wrap,
 * so the payment word has its own automatic left margin, which keeps it on the right even when it
 * lands alone on a second line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  start: { flexGrow: 1, flexShrink: 1 },
});
