import { View } from 'react-native';
import { readRupees, toPaise, toRupees } from '@/basics';
import { Button, Card, ProgressBar, Row, Status, space, Text } from '@/components';
import type { Id } from '@/storage';
import { moneyOf } from '../money';
import type { FeeInstallment } from './amountDue';

/** Its amount comes as `status`, which for some fees is a word instead. */
const wholeOf = ({ status, paidAmount, balance }: FeeInstallment) =>
  readRupees(status) ?? toPaise(paidAmount) + toPaise(balance);

interface Props {
  installments: readonly FeeInstallment[];
  onPay: (number: Id) => void;
  onPayWhole?: () => void;
}

export function Installments({ installments, onPay, onPayWhole }: Props) {
  return (
    <View style={{ gap: space.medium }}>
      {installments.map((installment) => (
        <Installment key={installment.installment_no} installment={installment} onPay={onPay} />
      ))}
      {onPayWhole && <Button full kind="plain" label="Pay Whole Fees" onPress={onPayWhole} />}
    </View>
  );
}

function Installment({ installment, onPay }: Pick<Props, 'onPay'> & { installment: FeeInstallment }) {
  const {
    installment_no: number,
    paidAmount,
    balance,
    balanceFineAmount,
    installmentDateReadable,
  } = installment;
  const whole = wholeOf(installment);
  const open = toPaise(balance) > 0;
  const name = number === undefined ? 'Installment' : `Installment ${number}`;
  return (
    <Card>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small }}>
        <Text kind="heading" role="heading" style={{ flexGrow: 1 }}>
          {name}
        </Text>
        {!open && <Status word="Paid" tone="green" icon="check" />}
        {open && !!installmentDateReadable && <Status word={`Due ${installmentDateReadable}`} tone="amber" />}
      </View>
      <Row label="Installment Amount" value={moneyOf(toRupees(whole))} />
      <Row label="Paid" value={moneyOf(paidAmount)} />
      <Row label="Balance" value={moneyOf(balance)} />
      {toPaise(balanceFineAmount) > 0 && <Row label="Fine" value={moneyOf(balanceFineAmount)} />}
      <ProgressBar
        value={whole > 0 ? toPaise(paidAmount) / whole : 0}
        tone="green"
        label={`Paid of ${name}`}
      />
      {/* Without its number nobody could say what was paid. */}
      {open && number !== undefined && (
        <Button full kind="tint" label={`Pay ${name}`} onPress={() => onPay(number)} />
      )}
    </Card>
  );
}
