import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { dateText, readRupees, show, snackbar, toPaise, toRupees } from '@/basics';
import { Button, Card, colors, ErrorState, Row, Section, space, Text, TextField } from '@/components';
import { GatewayChoice, type Payment } from '@/payments';
import { useRatingPrompt } from '@/rating';
import { useAccount, useStored } from '@/storage';
import { FeePage } from '../area/FeePage';
import { OnlineOnly } from '../area/OnlineOnly';
import { moneyOf, payLabel } from '../money';
import { headWisePayment } from '../payments';
import { type FeesConfiguration, getHeadWiseFees } from '../requests';
import { InstallmentStatus } from '../sections/InstallmentStatus';
import { fineAtOffice, overdueSince } from '../sections/lateInstallment';
import { stillDue } from '../stillDue';
import { useGateways } from '../useGateways';
import {
  filterFeeStructures,
  filterInstallments,
  type HeadEntries,
  type HeadWiseFeeData,
  type InstallmentFine,
  limited,
  type PayableFees,
  type PayableHead,
  payableFees,
} from './headWise';

interface Props {
  configuration: FeesConfiguration;
  load: Load<HeadWiseFeeData | null>;
  data: HeadWiseFeeData;
}

/** The learner says for each head how much to pay, and pays it all at once. */
export function HeadWiseFees({ configuration, load, data }: Props) {
  const account = useAccount();
  const stored = useStored();
  const [entries, setEntries] = useState<HeadEntries>({});
  const [known, setKnown] = useState(data);
  if (known !== data) {
    setKnown(data);
    setEntries({});
  }
  const [payment, setPayment] = useState<Payment>();
  const gateways = useGateways(payment);
  const { askForRating, ratingPrompt } = useRatingPrompt();
  const fees = payableFees(data, configuration.modifiable ? entries : undefined);
  const semesters = [...new Set(fees.installments.map(({ semester }) => semester))];
  const fieldOf = (head: PayableHead) => ({
    head,
    text: configuration.modifiable ? (entries[head.key] ?? '') : String(toRupees(head.balance)),
    disabled: !configuration.modifiable,
    onChange: (text: string) => setEntries({ ...entries, [head.key]: text }),
  });

  const pay = () => {
    const problem = fees.installments.find((installment) => installment.problem)?.problem;
    if (problem) return show(snackbar(problem, 'long'));
    if (!stored.studentData) return;
    setPayment({
      ...headWisePayment(account, {
        due: fees.total,
        studentSid: data.studentSid,
        studentGid: data.studentGid,
        installmentObj: filterInstallments(fees),
        feeStructureObj: filterFeeStructures(fees),
        record: stored.studentData,
      }),
      stillDue: stillDue(getHeadWiseFees(account), data, (now) => (now ? payableFees(now).total : 0)),
    });
  };

  return (
    <FeePage
      footer={
        load.failed ? undefined : (
          <OnlineOnly configuration={configuration}>
            <Button
              full
              label={payLabel(fees.total)}
              disabled={fees.total === 0 || load.asking}
              onPress={pay}
            />
          </OnlineOnly>
        )
      }
    >
      {load.failed && <ErrorState text="The latest balances could not be loaded." onRetry={load.refresh} />}
      {semesters.map((semester) => (
        <Section key={semester} title={`Semester ${semester}`}>
          {fees.installments
            .filter((installment) => installment.semester === semester)
            .map((installment) => (
              <Installment key={installment.number} {...installment} fieldOf={fieldOf} />
            ))}
        </Section>
      ))}
      {fees.structures.map(({ template, structure, heads }) => (
        <Section key={template} title={`Template - ${structure.templateName || '-'}`}>
          <Card style={styles.card}>
            {heads.map((payable) => (
              <View key={payable.key} style={styles.head}>
                <Row label="Fee Head" value={payable.head.headName} />
                <Row label="Total Amount" value={moneyOf(payable.head.amount)} />
                <Row label="Balance Amount" value={moneyOf(payable.head.balanceAmount)} />
                <HeadAmount {...fieldOf(payable)} />
              </View>
            ))}
          </Card>
        </Section>
      ))}
      <GatewayChoice
        payment={payment}
        {...gateways}
        onClose={() => setPayment(undefined)}
        onEnd={({ state }) => state === 'paid' && void askForRating()}
      />
      {ratingPrompt}
    </FeePage>
  );
}

interface FieldProps {
  head: PayableHead;
  text: string;
  disabled: boolean;
  onChange: (text: string) => void;
}

type InstallmentProps = PayableFees['installments'][number] & { fieldOf: (head: PayableHead) => FieldProps };

function Installment({ number, installment, heads, state, problem, fine, fieldOf }: InstallmentProps) {
  return (
    <Card style={styles.card}>
      <View style={styles.title}>
        <Text kind="heading" role="heading" style={{ flexGrow: 1 }}>{`Installment ${number}`}</Text>
        <InstallmentStatus
          state={state}
          overdue={toPaise(fine?.payableFine) > 0 ? overdueSince(dateText(installment.dueDate)) : undefined}
        />
      </View>
      {heads.map((payable) => (
        <View key={payable.key} style={styles.head}>
          <Row label="Fee Head" value={payable.head.headName} />
          <Row label="Installment Amount" value={moneyOf(payable.head.installmentAmount)} />
          <Row label="Installment Balance Amount" value={moneyOf(payable.head.installmentBalanceAmount)} />
          <HeadAmount {...fieldOf(payable)} />
        </View>
      ))}
      {!!problem && (
        <Text role="alert" tone="red">
          {problem}
        </Text>
      )}
      {state !== 'paid' && fine && <Fine fine={fine} dueDate={installment.dueDate} />}
      {state === 'fined' && <Text tone="quiet">{fineAtOffice}</Text>}
    </Card>
  );
}

/** What was paid already has no field. */
function HeadAmount({ head, text, disabled, onChange }: FieldProps) {
  if (head.balance === 0) return null;
  return (
    <TextField
      placeholder="Enter Amount"
      keyboardType="decimal-pad"
      disabled={disabled}
      value={text}
      onChange={onChange}
      onBlur={() => {
        if (text && limited(text, head.balance) !== readRupees(text))
          onChange(String(toRupees(limited(text, head.balance))));
      }}
    />
  );
}

function Fine({ fine, dueDate }: { fine: InstallmentFine; dueDate?: string }) {
  const { dueDaysCount, payableFine, flag, dueDateObj = [] } = fine;
  const perRange = flag === 'date_range' ? 'Fine For Date Range' : 'Fine Per Day';
  return (
    <View style={styles.head}>
      <Text tone="quiet">{`Due Date : ${dateText(dueDate) ?? '-'} | Exceeded Days : ${dueDaysCount ?? '-'}`}</Text>
      <Text tone={toPaise(payableFine) > 0 ? 'red' : 'quiet'}>{`Fine Amount : ${moneyOf(payableFine)}`}</Text>
      {Object.values(dueDateObj).map(({ startDay, endDay, fineAmount }, at) => (
        <Text key={at} kind="note" tone="quiet">
          {`From Day ${startDay ?? '-'} To Day ${endDay ?? '-'}, ${perRange} ${fineAmount ?? '-'}`}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.medium },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  head: { gap: space.small, paddingTop: space.medium, borderTopWidth: 1, borderColor: colors.line },
});
