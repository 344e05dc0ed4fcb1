/*
 * Takes the details for one optional fee in a full page form and then hands a payment to the
 * gateway choice. Submitting keeps the head in its own state, sets the payment and closes the
 * form, in that the parent clears its head. When the gateway step ends unpaid, the kept head goes
 * back to the parent, which opens the form again; when it ends paid, the form is reset.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { readNow, useLoad } from '@/api';
import { sameId, toPaise } from '@/basics';
import { Button, Choice, FullPage, Row, rupees, Screen, Text, TextField } from '@/components';
import { useForm } from '@/navigation';
import { GatewayChoice, type Payment, useWhenPaid } from '@/payments';
import { useRatingPrompt } from '@/rating';
import { type Account, useAccount } from '@/storage';
import { OnlineOnly } from '../area/OnlineOnly';
import { payLabel } from '../money';
import { feesOf, optionalFeeDue, optionalPayment } from '../payments';
import {
  type AssignedStreamGroup,
  type FeesConfiguration,
  getAssignedStreams,
  getOptionalFees,
  type OptionalFeeHead,
} from '../requests';
import { useGateways } from '../useGateways';

interface Props {
  configuration: FeesConfiguration;
  /** Nothing keeps the form closed. */
  head?: OptionalFeeHead;
  /**
   * Called also when the form is submitted, not just when the payer leaves it, so the head is gone
   * while the gateway choice is open.
   */
  onClose: () => void;
  /** The payer is back from the gateway without having paid. */
  onReturn: (head: OptionalFeeHead) => void;
}

/**
 * Falls back to the department's id when neither name is there, so that an option still has a
 * label.
 */
const nameOf = ({ streamName, groupName, departmentId }: AssignedStreamGroup) =>
  [streamName, groupName].filter(Boolean).join(', ') || departmentId;

/** Whether it costs what the payer has seen. */
async function isStillOffered(account: Account, { feeStructureId, typeId, amount }: OptionalFeeHead) {
  // A head is found by fee structure and type together, from a fresh read and not from the list on
  // the screen.
  const now = (await readNow(getOptionalFees(account))).find(
    (one) => sameId(one.feeStructureId, feeStructureId) && sameId(one.typeId, typeId),
  );
  // Compared in paise, so "500" and "500.00" are the same price. A fee that is no longer in the
  // list counts as not offered.
  return now !== undefined && toPaise(now.amount) === toPaise(amount);
}

/**
 * Anything but digits gives 0, such as "", "1.5" or "-2". The check of the form refuses 0, so "0"
 * itself fails as well.
 */
const wholeNumber = (text: string) => (/^\d+$/.test(text.trim()) ? Number(text) : 0);

/** How often an optional fee is paid, for which semester, and why. What was typed stays for the next try with the same fee. */
export function OptionalPayment({ configuration, head, onClose, onReturn }: Props) {
  const account = useAccount();
  const load = useLoad(getAssignedStreams(account));
  const departments = load.value ?? [];
  const own = departments.find(({ groupId }) => sameId(groupId, account.groupId));
  // Built anew on each render, so it takes up the learner's own department once the streams have
  // loaded.
  const start = { departmentId: own?.departmentId ?? '', times: '1', note: '' };
  const form = useForm({
    start,
    question: false,
    check: ({ departmentId, times, note }) => ({
      departmentId: departmentId ? undefined : 'Please select the department and group.',
      times: wholeNumber(times) > 0 ? undefined : 'Please enter a whole number from 1.',
      note: note ? undefined : 'Please enter a note.',
    }),
  });
  // Holds the last head that was open, also while the form is closed and head is undefined.
  const last = useRef(head);
  const startAnew = useEffectEvent(() => form.change(start));
  useEffect(() => {
    if (!head) return;
    // Closing and opening fee A again keeps the text, but going from A to B resets it. The very
    // first opening resets nothing, as last.current already is that head or is still undefined.
    if (last.current && last.current !== head) startAnew();
    last.current = head;
  }, [head]);
  const [payment, setPayment] = useState<Payment>();
  // Outlives the head that onClose clears; the gateways and the way back after an unpaid end both
  // need it.
  const [paid, setPaid] = useState<OptionalFeeHead[]>([]);
  const gateways = useGateways(payment, paid);
  const { askForRating, ratingPrompt } = useRatingPrompt();
  // Whoever wants the same fee once more chooses it again.
  useWhenPaid((isSame) => head && isSame(feesOf(account, head)) && onClose());
  const due = head ? optionalFeeDue({ head, numberOfTimes: wholeNumber(form.values.times) }) : 0;

  const pay = ({ departmentId, times, note }: typeof start) => {
    const department = departments.find((one) => one.departmentId === departmentId);
    if (!head || !department) return;
    setPaid([head]);
    // The portal is asked again through stillDue, which compares the price of one unit and not the
    // total for all the times.
    setPayment({
      ...optionalPayment(account, { head, numberOfTimes: wholeNumber(times), note, department }),
      stillDue: () => isStillOffered(account, head),
    });
    onClose();
  };

  return (
    <>
      <FullPage open={head !== undefined} title={head?.feeHeadName ?? 'Optional Fees'} onClose={onClose}>
        {head && (
          <Screen
            footer={
              <OnlineOnly configuration={configuration}>
                {toPaise(head.amount) > 0 ? (
                  <Button full label={payLabel(due)} onPress={() => form.submit(pay)} />
                ) : (
                  <Text center>This fee has no amount that could be paid.</Text>
                )}
              </OnlineOnly>
            }
          >
            <Row label="Amount" value={`${rupees(head.amount)}/-`} />
            <Choice
              label="Department and group"
              required
              options={departments.map((one) => ({ value: one.departmentId, label: nameOf(one) }))}
              loading={load.loading}
              failed={load.failed}
              retry={load.refresh}
              {...form.field('departmentId')}
            />
            <TextField
              label="Number of times"
              required
              keyboardType="number-pad"
              maxLength={3}
              {...form.field('times')}
            />
            <TextField label="Note" required {...form.field('note')} />
          </Screen>
        )}
      </FullPage>
      <GatewayChoice
        payment={payment}
        {...gateways}
        title="Proceed To Payment"
        onClose={() => setPayment(undefined)}
        onEnd={({ state }) => {
          if (state !== 'paid') return paid[0] && onReturn(paid[0]);
          form.change(start);
          if (account.kind === 'learner') void askForRating();
        }}
      />
      {ratingPrompt}
    </>
  );
}
