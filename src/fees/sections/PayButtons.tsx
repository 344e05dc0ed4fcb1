import { useState } from 'react';
import { View } from 'react-native';
import { type Load, readNow, reload, sayProblem, useAction, type Words } from '@/api';
import { show, snackbar, toast, toRupees } from '@/basics';
import { ButtonComponent, ErrorState, Row, rupees, space, Text, colors as theme } from '@/components';
import { GatewayChoice, gatewayAccounts, mayPay, type Payment } from '@/payments';
import { useAccount, useStored } from '@/storage';
import { BankRequestForm } from '../bankRequests/BankRequestForm';
import type { BankRequest } from '../bankRequests/forms';
import { payLabel } from '../money';
import { contactOf, facilityPayment, feesOf, payFromExcess } from '../payments';
import { type FacilityFees, feeLoads, getFacilityFees } from '../requests';
import { bookedFromExcess, facilityStillDue } from '../stillDue';
import type { AmountDue } from './amountDue';
import { duePayments, type Entries, type EntryRules } from './entries';
import { feeHeadObj, feeHeadObjWithSeries } from './feeHeadObj';
import { type BankPaymentGroup, payableHeads } from './feeHeads';
import { type PaymentMethod, validatedFeeHead } from './validatedFeeHead';

interface Props {
  rules: EntryRules;
  entries: Entries;
  fees: FacilityFees;
  load: Load<FacilityFees>;
  method: PaymentMethod | '';
  /** By bank account. */
  colors: Record<string, string>;
  /** Whether everything that was typed counts. */
  ready: () => boolean;
  /** A payment request has been sent. */
  onRequested: () => void;
  /** A payment has gone through. What is paid in full takes its buttons with it. */
  onPaid: () => void;
}

const excessWords: Words = {
  offline: toast('Payment Failed', 'long'),
  failed: (message) => toast(message ?? 'Payment Failed', 'long'),
};

/** One button for each bank account, since a payment goes to one of them. It says what will be taken. */
export function PayButtons({
  rules,
  entries,
  fees,
  load,
  method,
  colors,
  ready,
  onRequested,
  onPaid,
}: Props) {
  const { section, installment } = rules;
  const account = useAccount();
  const stored = useStored();
  const [payment, setPayment] = useState<Payment>();
  const [accounts, setAccounts] = useState<ReturnType<typeof gatewayAccounts>>([]);
  const [request, setRequest] = useState<BankRequest>();
  const payments = duePayments(entries, installment);

  const [asking, setAsking] = useState(false);

  const what = { ...feesOf(account), stillDue: facilityStillDue(account, section.facility, fees) };
  const readFees = () => readNow(getFacilityFees(account, section.facility));
  const fromExcess = useAction({
    rowOf: ({ group }) => group.bankId,
    before: readFees,
    arrived: async ({ group, excess }, before) =>
      bookedFromExcess({ before, now: await readFees() }, { heads: group.totalAmount, excess }),
    failed: () => void reload(...feeLoads),
    ask: ({ group, excess }: { group: BankPaymentGroup; excess: number }) => {
      const { receiptSeriesId = '' } = fees;
      return payFromExcess(account, {
        feeHeadObj: feeHeadObjWithSeries(group, section.facility, receiptSeriesId),
        excess,
        contact: contactOf(stored),
        receiptSeriesId,
      });
    },
    changes: feeLoads,
    done: ({ message }) => show(toast(message || 'Payment Successfull', 'long')),
    words: excessWords,
  });

  /** Goes on once the payer has answered; what has been transferred already can be told without a connection. */
  const whenClear = async (goOn: () => unknown, problem: (error: unknown) => boolean) => {
    setAsking(true);
    const clear = await mayPay(what).catch(problem);
    setAsking(false);
    if (clear) goOn();
  };

  const pay = (group: BankPaymentGroup, due: AmountDue) => {
    if (!ready()) return;
    const next = validatedFeeHead(rules, group, due, method);
    if (next.step === 'refused') return show(snackbar(next.message, 'long'));
    if (next.step === 'excess')
      return void whenClear(
        () => fromExcess.run({ group, excess: due.excess }),
        (error) => {
          sayProblem(error, excessWords);
          return false;
        },
      );
    if (next.step !== 'gateway') {
      const heads = feeHeadObj(group, section.facility);
      return void whenClear(
        () => setRequest({ kind: next.step, due, heads, installment }),
        () => true,
      );
    }
    setAccounts(gatewayAccounts(next.accounts));
    setPayment({
      ...facilityPayment(account, {
        facility: section.facility,
        feeHeadObj: feeHeadObj(group, section.facility),
        amount: due,
        installment,
      }),
      stillDue: what.stillDue,
    });
  };

  return (
    <View style={{ gap: space.medium }}>
      {load.failed && <ErrorState text="The latest balances could not be loaded." onRetry={load.refresh} />}
      {(load.failed ? [] : payments).map(({ group, due }) => (
        <View key={group.bankId} style={{ gap: space.small }}>
          {payments.length > 1 && (
            <Text tone="quiet">
              {payableHeads(group.templates)
                .filter(({ currentPaidAmount }) => currentPaidAmount > 0)
                .map(({ feeHeadName }) => feeHeadName)
                .join(', ')}
            </Text>
          )}
          {due.fine > 0 && <Row label="Fine" value={rupees(toRupees(due.fine))} />}
          {due.excess > 0 && (
            <Row label="From previous excess amount" value={`- ${rupees(toRupees(due.excess))}`} />
          )}
          <ButtonComponent
            label={due.due === 0 ? 'Confirm' : payLabel(due.due)}
            btnColor={colors[group.bankId]}
            labelColor={theme.white}
            loading={fromExcess.running || asking}
            disabled={load.asking}
            onPress={() => pay(group, due)}
          />
        </View>
      ))}
      <GatewayChoice
        payment={payment}
        accounts={accounts}
        onClose={() => setPayment(undefined)}
        onEnd={({ state }) => state === 'paid' && onPaid()}
      />
      <BankRequestForm
        facility={section.facility}
        request={request}
        onClose={() => setRequest(undefined)}
        onSent={onRequested}
      />
    </View>
  );
}
