import { useState } from 'react';
import { View } from 'react-native';
import { type Load, Problem, reload, useAction } from '@/api';
import { show, snackbar, toast, toRupees } from '@/basics';
import { ButtonComponent, ErrorState, Row, rupees, space, Text, colors as theme } from '@/components';
import { GatewayChoice, gatewayAccounts, mayPay, type Outcome, type Payment } from '@/payments';
import { useRatingPrompt } from '@/rating';
import { useAccount, useStored } from '@/storage';
import { BankRequestForm } from '../bankRequests/BankRequestForm';
import type { BankRequest } from '../bankRequests/forms';
import { payLabel } from '../money';
import { contactOf, facilityPayment, feesOf, payFromExcess } from '../payments';
import { type FacilityFees, feeLoads } from '../requests';
import { facilityStillDue } from '../stillDue';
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
}

/** One button for each bank account, since a payment goes to one of them. It says what will be taken. */
export function PayButtons({ rules, entries, fees, load, method, colors, ready, onRequested }: Props) {
  const { section, installment } = rules;
  const account = useAccount();
  const stored = useStored();
  const [payment, setPayment] = useState<Payment>();
  const [accounts, setAccounts] = useState<ReturnType<typeof gatewayAccounts>>([]);
  const [request, setRequest] = useState<BankRequest>();
  const { askForRating, ratingPrompt } = useRatingPrompt();
  const payments = duePayments(entries, installment);

  const [asking, setAsking] = useState(false);

  const what = { ...feesOf(account), stillDue: facilityStillDue(account, section.facility, fees) };
  const fromExcess = useAction({
    before: async () => {
      if (!(await mayPay(what))) throw new Problem('ended');
    },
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
    words: {
      offline: toast('Payment Failed', 'long'),
      failed: (message) => toast(message ?? 'Payment Failed', 'long'),
    },
  });

  const tellOffice = async (next: BankRequest) => {
    setAsking(true);
    // What has been transferred already can be told without a connection to ask first.
    if (await mayPay(what).catch(() => true)) setRequest(next);
    setAsking(false);
  };

  const pay = (group: BankPaymentGroup, due: AmountDue) => {
    if (!ready()) return;
    const next = validatedFeeHead(rules, group, due, method);
    if (next.step === 'refused') return show(snackbar(next.message, 'long'));
    if (next.step === 'excess') return void fromExcess.run({ group, excess: due.excess });
    if (next.step !== 'gateway')
      return void tellOffice({
        kind: next.step,
        due,
        heads: feeHeadObj(group, section.facility),
        installment,
      });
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

  const ended = ({ state }: Outcome) => {
    if (state === 'paid' && section.payer === 'learner') void askForRating();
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
        onEnd={ended}
      />
      <BankRequestForm
        facility={section.facility}
        request={request}
        onClose={() => setRequest(undefined)}
        onSent={onRequested}
      />
      {ratingPrompt}
    </View>
  );
}
