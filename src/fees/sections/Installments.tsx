import { View } from 'react-native';
import { toPaise } from '@/basics';
import { Button, Card, ProgressBar, Row, space, Text } from '@/components';
import { money, moneyOf } from '../money';
import { type FeeInstallment, isLate, standingOf, wholeOf } from './amountDue';
import { InstallmentStatus } from './InstallmentStatus';
import { fineAtOffice, overdueSince } from './lateInstallment';

interface Props {
  installments: readonly FeeInstallment[];
  /** Gets its place in the list. */
  onPay: (at: number) => void;
  onPayWhole?: () => void;
}

export function Installments({ installments, onPay, onPayWhole }: Props) {
  return (
    <View style={{ gap: space.medium }}>
      {installments.map((installment, at) => (
        <Installment key={at} installment={installment} onPay={() => onPay(at)} />
      ))}
      {onPayWhole && <Button full kind="plain" label="Pay Whole Fees" onPress={onPayWhole} />}
    </View>
  );
}

function Installment({ installment, onPay }: { installment: FeeInstallment; onPay: () => void }) {
  const { installment_no: number, paidAmount, balance, installmentDateReadable } = installment;
  const { state, fine } = standingOf(installment);
  const whole = wholeOf(installment);
  const name = number === undefined ? 'Installment' : `Installment ${number}`;
  return (
    <Card>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small }}>
        <Text kind="heading" role="heading" style={{ flexGrow: 1 }}>
          {name}
        </Text>
        <InstallmentStatus
          state={state}
          open={installmentDateReadable && `Due ${installmentDateReadable}`}
          overdue={isLate(installment) ? overdueSince(installmentDateReadable) : undefined}
        />
      </View>
      <Row label="Installment Amount" value={whole > 0 ? money(whole) : moneyOf(installment.status)} />
      <Row label="Paid" value={moneyOf(paidAmount)} />
      <Row label="Balance" value={moneyOf(balance)} />
      {fine > 0 && <Row label="Fine" value={money(fine)} />}
      {state === 'fined' && <Text tone="quiet">{fineAtOffice}</Text>}
      <ProgressBar
        value={whole > 0 ? toPaise(paidAmount) / whole : 0}
        tone="green"
        label={`Paid of ${name}`}
      />
      {/* Without its number nobody could say what was paid. */}
      {state === 'open' && number !== undefined && (
        <Button full kind="tint" label={`Pay ${name}`} onPress={onPay} />
      )}
    </Card>
  );
}
