/*
 * Sums up the learner's fees in one card, with a button that leads to the fees screens. Two
 * answers from the home data feed it: the fees themselves and whether there is a fee module at
 * all. They are merged into one `summary` and one `failed`, from which the title, the due date and
 * the three amounts are derived.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button, Card, Figure, rupees, Section, space, Text, type Tone } from '@/components';
import { noFees } from '@/fees';
import { go } from '@/navigation';
import { filled } from '@/storage';
import type { HomeData } from './useHomeData';

/**
 * Amounts come in paise, a hundredth of a rupee: 1250000 is passed on as 12500. An unknown amount
 * stays undefined so that it doesn't look like zero.
 */
const money = (paise?: number) => (paise === undefined ? undefined : rupees(paise / 100));

export function FeeCard({ feeModule, fees }: Pick<HomeData, 'feeModule' | 'fees'>) {
  // The width sets the limit for `long`: at 400 the three texts may have 25 characters together
  // (400 / 16), and from 26 on all of them change to the `heading` kind. Texts not yet known count
  // as empty.
  const { width } = useWindowDimensions();
  // Only an explicit `false` brings in `noFees`; while the answer about the module is still
  // undefined, there is no summary yet.
  const summary = fees.value ?? (feeModule.value === false ? noFees : undefined);
  const failed = fees.failed || feeModule.failed;
  // Without a summary all five are undefined. If a summary is there but lacks an amount, the
  // Figure below is told `failed`, since nothing more is to come for it.
  const { installment, total, paid, balance, dueDate } = summary ?? {};
  // `paid === 0` doesn't hold for undefined, so "Yet to pay" appears only when the amount is
  // known. A balance of 0 turns green for the same reason, and an unknown one is red.
  const amounts: { label: string; text?: string; tone: Tone }[] = [
    { label: 'Total Fees', text: money(total), tone: 'amber' },
    paid === 0
      ? { label: 'Paid Fees', text: 'Yet to pay', tone: 'amber' }
      : { label: 'Paid Fees', text: money(paid), tone: 'green' },
    { label: 'Pending Fees', text: money(balance), tone: balance === 0 ? 'green' : 'red' },
  ];
  // In the largest size only so many figures fit beside each other.
  const long = amounts.map(({ text }) => text).join('').length > width / 16;
  // Stays undefined until there is a summary or a failure, so no title is settled on too early.
  const title = installment ? 'Upcoming Installment' : summary || failed ? 'Fee Structure' : undefined;
  return (
    <Section title="Fees">
      <Card style={styles.card}>
        <View style={styles.head}>
          <View style={styles.title}>
            <Figure kind="heading" value={title} />
          </View>
          {filled(dueDate) && (
            <View style={styles.due}>
              <Text tone="quiet">Due Date</Text>
              <Text kind="strong" tone="red">
                {dueDate}
              </Text>
            </View>
          )}
        </View>
        <View style={styles.amounts}>
          {amounts.map(({ label, text, tone }) => (
            <View key={label}>
              <Figure
                value={text}
                failed={failed || summary !== undefined}
                kind={long ? 'heading' : 'amount'}
                tone={tone}
              />
              <Text tone="quiet">{label}</Text>
            </View>
          ))}
        </View>
        <Button full label="Pay Now" onPress={() => void go('FeesBottomNavigator')} />
      </Card>
    </Section>
  );
}

/**
 * The minimum height keeps the head from shrinking to the title's line when there is no due date.
 */
const styles = StyleSheet.create({
  card: { gap: space.medium },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.medium, minHeight: 42 },
  title: { flex: 1 },
  due: { alignItems: 'flex-end' },
  amounts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: space.tiny,
    rowGap: space.small,
  },
});
