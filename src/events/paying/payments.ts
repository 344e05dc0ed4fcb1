/*
 * Describes the fee of an event to the shared payment code: which scripts to call, what is due and
 * how to tell whether it still is. `eventService` picks the description by the kind of account,
 * `eventPayment` joins it with one fee, and `getTransactionLogs` reads the earlier attempts, for
 * the payment as well as for the log on the screen.
 */
import { makeApiCall, readNow } from '@/api';
import { toPaise } from '@/basics';
import { type FeeService, type ServiceFee, serviceFeePayment, toTransactionLog } from '@/payments';
import type { Account } from '@/storage';
import { isPaid, type Participation } from '../records';
import { eventScript, institutesAsked } from '../service';
import { getEvent } from '../taking/page/requests';

/**
 * What learners and staff have in common, mostly pairs of a script and its action. The role and
 * the two screen names are left out, so the type makes both variants below supply them.
 */
const service: Omit<FeeService, 'role' | 'result' | 'backTo'> = {
  title: 'event',
  accounts: [eventScript, 'GetEventsPaymentGatewayAccountList'],
  encodedOrder: [eventScript, 'eventCCAvenueGetEncodedRequest'],
  order: [eventScript, 'eventOpenPaymentGateway'],
  record: [eventScript, 'eventAddTransactionHistory'],
  enquiry: [eventScript, 'eventCheckTransactionStatus'],
  handler: 'api-app/event/event_pg_resp_handler.php',
};

const forLearners: FeeService = {
  ...service,
  role: 'student',
  result: 'EventTransactionTimer',
  backTo: 'EventDetailsLearnersScreen',
};
const forStaff: FeeService = {
  ...service,
  role: 'faculty',
  result: 'FacultyEventTransactionTimer',
  backTo: 'FacultyEventDetails',
};

/** Parents don't pay for events. */
export const eventService = ({ kind }: Account) => (kind === 'faculty' ? forStaff : forLearners);

/** Somebody's part in an event, as it is paid for. */
export type EventFee = Pick<
  Participation,
  'uniqueid' | 'participantId' | 'instituteId' | 'amount' | 'eventTitle'
>;

/**
 * Used for a new payment and for enquiries from the log, so both name the same event and
 * participant.
 */
export const askedFor = ({
  uniqueid,
  participantId,
  instituteId,
}: Omit<EventFee, 'amount' | 'eventTitle'>): Pick<ServiceFee, 'instituteId' | 'asked'> => ({
  instituteId,
  asked: { eventId: uniqueid, participantId },
});

export const eventPayment = (account: Account, fee: EventFee) =>
  serviceFeePayment(account, eventService(account), {
    due: toPaise(fee.amount),
    name: fee.eventTitle,
    // It may have been paid, or cost something else, since the payer saw it.
    stillDue: async () => {
      // An amount missing from the reply counts as unchanged, and then the status alone decides.
      const { payment_status, amount = fee.amount } = (
        await readNow(getEvent(account, fee.uniqueid, fee.instituteId))
      ).event;
      // Compared in paise, so '19.99' and 19.99 are both 1999 and count as equal, while 25 gives
      // 2500 and stops the payment.
      return !isPaid(payment_status) && toPaise(amount) === toPaise(fee.amount);
    },
    log: getTransactionLogs(account, fee),
    recorded: { participant: fee.participantId, eventId: fee.uniqueid },
    ...askedFor(fee),
  });

/**
 * Asks for a single page of ten, counted from 1 for staff and from 0 for others. The empty filters
 * leave status and dates open.
 */
export const getTransactionLogs = (
  account: Account,
  { uniqueid, instituteId }: Pick<Participation, 'uniqueid' | 'instituteId'>,
) =>
  toTransactionLog(makeApiCall[account.kind], eventScript, 'eventGetPaymentTransactionLogs', {
    iidArray: institutesAsked(account, instituteId),
    institute_id: instituteId,
    filter_status: '',
    filter_from_date: '',
    filter_to_date: '',
    erpId: account.signInId,
    event_id: uniqueid,
    page_index: account.kind === 'faculty' ? 1 : 0,
    limit: 10,
  });
