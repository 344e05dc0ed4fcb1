import { makeApiCall, notSure, type Reply, readNow, send, toLoad, type Watched } from '@/api';
import { noonOf, textIn, toRupees } from '@/basics';
import type { PickedFile } from '@/platform/files';
import type { Account } from '@/storage';
import { feeWords, getFacilityFees, type PaymentRequestEntry } from '../requests';
import type { Facility } from '../sections/sections';
import type { BankRequest, Draft } from './forms';

const path = 'api-app/fees/feesPaymentRequest.php';

/** Whether the portal knows the number of a transfer, a cheque or a draft already. */
export const getNumberUse = ({ kind, instituteId }: Account, transactionId: string) =>
  toLoad(
    makeApiCall[kind],
    path,
    'validateNeftTransactionId',
    { iid: instituteId, transactionId },
    ({ status }) => status === 'fail',
    { words: feeWords, onReturn: false },
  );

/** What the accounts office has been told of so far. */
export async function getSentRequests(account: Account, facility: Facility): Promise<PaymentRequestEntry[]> {
  return (await readNow(getFacilityFees(account, facility))).requests;
}

const numberOf = ({ UTR_number, cheque_dd_number }: PaymentRequestEntry) =>
  textIn(UTR_number) || textIn(cheque_dd_number);

/** After a lost answer: whether the accounts office has been told after all. A rejected number may be sent again. */
export async function findRequest(
  account: Account,
  facility: Facility,
  { number }: Draft,
  before: PaymentRequestEntry[],
): Promise<Reply | typeof notSure | undefined> {
  const now = await getSentRequests(account, facility);
  const isNew = (wanted: string) => {
    const timesIn = (requests: PaymentRequestEntry[]) =>
      requests.filter((one) => numberOf(one) === wanted).length;
    return timesIn(now) > timesIn(before);
  };
  if (isNew(number)) return { message: 'Your payment request has been sent.' };
  return isNew('') ? notSure : undefined;
}

/** Goes once: the accounts office would look for the money twice. */
export function feesAddPaymentRequests(
  account: Account,
  facility: Facility,
  { kind, due, heads, installment }: BankRequest,
  draft: Draft,
  watched: Watched,
) {
  const [first] = Object.values(heads);
  const asFile = ({ uri, type, name }: PickedFile) => ({ field: 'file[]', file: { uri, type, name } });
  return send({
    account: account.kind,
    path,
    action: 'feesAddPaymentRequests',
    payload: {
      institute_id: account.instituteId,
      student_id: account.learnerId,
      amount: toRupees(due.due),
      sid: first?.streamId,
      groupId: first?.groupId,
      selectedAcaYr: account.yearId,
      feeHeadObj: heads,
      applicableFineAmount: toRupees(due.fine),
      fineHeadId: installment?.fineHeadId ?? 0,
      fineCalculationObject: { ...installment?.fineCalculationObject },
      installment_no: installment?.installment_no ?? 0,
      payment_mode: draft.type,
      utr_number: kind === 'neft' ? draft.number : '',
      cheque_dd_number: kind === 'dd' ? draft.number : '',
      drawee_bank_name: draft.drawee,
      transaction_date: noonOf(draft.date),
      facility,
      ...(account.kind === 'learner' && { amountFromPreviousExcess: toRupees(due.excess) }),
    },
    files: draft.images.map(asFile),
    ...watched,
  });
}
