import { useState } from 'react';
import { type Load, useLoad } from '@/api';
import { type Paise, readRupees, sameId, show, snackbar, toRupees } from '@/basics';
import { Button, Dialog, ErrorState, Row } from '@/components';
import { GatewayChoice, type Payment } from '@/payments';
import { useAccount, useStored } from '@/storage';
import { money, payLabel } from '../money';
import { contactOf, directPayment } from '../payments';
import { type FeeStructures, getAssignedStreams } from '../requests';
import { AmountField } from '../sections/AmountField';
import { stillDueOf } from '../stillDue';
import { useGateways } from '../useGateways';
import type { PayableNow } from './StructureSummary';

interface Props {
  /** Nothing keeps the dialog closed. */
  head?: PayableNow;
  /** Where its balance comes from. */
  load: Load<FeeStructures>;
  modifiable: boolean;
  onClose: () => void;
}

/** Pays one fee head, at most its balance. */
export function HeadPayment({ head, load, modifiable, onClose }: Props) {
  const account = useAccount();
  const stored = useStored();
  const departments = useLoad(getAssignedStreams(account));
  const [payment, setPayment] = useState<Payment>();
  const [paid, setPaid] = useState<PayableNow['head'][]>([]);
  const gateways = useGateways(payment, paid);

  const pay = (due: Paise) => {
    if (!head) return;
    const { feeStructureId, template, head: chosen } = head;
    const department = departments.value?.find(({ groupId }) => sameId(groupId, template.groupId));
    const { streamId, groupId } = department ?? template;
    setPaid([head.head]);
    setPayment({
      ...directPayment(account, {
        head: {
          feeStructureId,
          type: chosen.type,
          typeId: chosen.typeID,
          amount: toRupees(chosen.amount),
          feeHeadName: chosen.feeHeadName,
        },
        department: { streamId, groupId },
        due,
        contact: contactOf(stored),
      }),
      stillDue: stillDueOf(account, load.value),
    });
    onClose();
  };

  return (
    <>
      <Dialog open={head !== undefined} onClose={onClose} title={head?.head.feeHeadName}>
        {load.failed ? (
          <ErrorState text="The latest balances could not be loaded." onRetry={load.refresh} />
        ) : (
          head && (
            <Amount
              key={head.head.balance}
              balance={head.head.balance}
              modifiable={modifiable}
              asking={load.asking}
              onPay={pay}
            />
          )
        )}
      </Dialog>
      <GatewayChoice
        payment={payment}
        {...gateways}
        title="Proceed To Payment"
        onClose={() => setPayment(undefined)}
      />
    </>
  );
}

interface AmountProps {
  balance: Paise;
  modifiable: boolean;
  /** The balance is being asked for anew. */
  asking: boolean;
  onPay: (due: Paise) => void;
}

function Amount({ balance, modifiable, asking, onPay }: AmountProps) {
  const [amount, setAmount] = useState(balance);
  const [unsettled, setUnsettled] = useState<string>();
  const enter = (text: string, left: boolean) => {
    const typed = readRupees(text) ?? 0;
    const problem =
      typed < 100
        ? 'Kindly enter amount greater than 1 in fee head.'
        : typed > balance
          ? 'Amount can not be greater than total amount and balance amount.'
          : undefined;
    if (!problem) setAmount(typed);
    else if (left) setAmount(balance);
    setUnsettled(left ? undefined : problem);
    return problem;
  };
  const pay = () => (unsettled ? show(snackbar(unsettled, 'long')) : onPay(amount));
  return (
    <>
      <Row label="Balance" value={money(balance)} />
      <AmountField label="Amount to pay" amount={amount} disabled={!modifiable} onEnter={enter} />
      <Button full label={payLabel(amount)} disabled={asking} onPress={pay} />
    </>
  );
}
