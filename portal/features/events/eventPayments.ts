/*
 * Takes the fee of an event from the first attempt to the receipt. The steps common to such
 * services come from serviceFees; the code here supplies the event's fee in paise and the
 * participant's list of attempts. An attempt is first added, then judged by the status check,
 * which marks the participant as paid, and only then does the receipt find a successful attempt to
 * show. Where a participant is needed, ofParticipant finds the one that belongs to the asking
 * account.
 */
import { inPaise } from '#portal/features/fees/feeData';
import {
  addAttempt,
  attemptLog,
  encodedOrder,
  judgeAttempt,
  serviceAccounts,
  serviceOrder,
} from '#portal/features/payments/serviceFees';
import { type Asked, type Handler, type Handlers, ok, own, refused } from '#portal/handlers';
import { byId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import { allEvents, type InstituteEvent, newEventId, type Participant, participantOf } from './eventData';

type Answer = (asked: Asked, event: InstituteEvent, participant: Participant) => ReturnType<Handler>;

/** For somebody who takes part in the event that the payload names. */
const ofParticipant =
  (answer: Answer): Handler =>
  (asked) => {
    const { payload, account, world } = asked;
    // Requests name the event in either of two ways; eventId wins when both are there.
    const event = byId(allEvents(world), payload.eventId ?? payload.event_id);
    // Looked up by the account that asks, so the payload cannot choose another participant here.
    // An unknown event ends in the same refusal as a missing registration.
    const participant = event && participantOf(event, account.id);
    return participant
      ? answer(asked, event, participant)
      : refused('You have not registered for this event.');
  };

/**
 * NAME is replaced before sending; the placeholders in braces go out as they are.
 */
const receiptDesign = `<div style="font-family:sans-serif;padding:32px">
<p>{Organisation_logo}</p><h2>{Organisation_name}</h2>
<h3>Receipt {Receipt_series_name}-{Receipt_number}</h3>
<p>Received from <b>NAME</b> on {Payment_date_dd_mm_yyyy}:</p>
<p style="font-size:28px"><b>₹ {paid_amount}</b></p><p>{paid_amount_in_words}</p>
<p>Transaction {Transaction_id}</p></div>`;

/**
 * The placeholders for the name differ with the kind of account. Each kind needs an entry, and for
 * a parent it is empty.
 */
const names = {
  student: '{Student_first_name} {Student_last_name}',
  faculty: '{user_first_name} {user_last_name}',
  parent: '',
};

/** The fees of events and the register of their payments. */
export const eventPayments: Handlers = {
  'api-app/event/event.php': {
    GetEventsPaymentGatewayAccountList: serviceAccounts,
    eventCCAvenueGetEncodedRequest: encodedOrder,
    eventOpenPaymentGateway: own('userId', serviceOrder),
    eventAddTransactionHistory: own(
      'userId',
      ofParticipant((asked, { amount }, { attempts }) =>
        addAttempt(asked, {
          due: inPaise(amount),
          id: newEventId(asked.world),
          // The amount comes after the spread, so the attempt keeps the fee in rupees, although
          // due is in paise.
          add: (attempt) => attempts.push({ ...attempt, amount }),
        }),
      ),
    ),
    eventCheckTransactionStatus: ofParticipant((asked, { amount }, participant) => {
      const attempt = byId(participant.attempts, asked.payload.transactionHistoryId);
      const answer = judgeAttempt(asked, attempt, inPaise(amount));
      // Read after judgeAttempt, so that a status it has just set counts. Only success is carried
      // over: a failed try leaves the participant's status alone and cannot undo an earlier
      // payment. Once this is set, the ticket is no longer empty.
      if (attempt?.status === 'success') participant.paymentStatus = 'success';
      return answer;
    }),
    eventGetPaymentTransactionLogs: ofParticipant((_, { amount }, { attempts }) =>
      attemptLog(attempts, inPaise(amount)),
    ),
  },
  'api-app/event/eventsCustomReceipt/eventsCustomReceiptDesign.php': {
    eventsGetIndividualCollectionDetails: own(
      'userId',
      ofParticipant(({ account, world }, event, { attempts }) => {
        // Pending and failed attempts give no receipt. Its number, date and amount come from the
        // attempt, not from the event's present fee; 300 is written "300.00".
        const payment = attempts.find(({ status }) => status === 'success');
        if (!payment) return refused('This event is not paid.');
        const institute = world.institute(event.instituteId);
        return ok({
          data: {
            designTemplate: receiptDesign.replace('NAME', names[account.kind]),
            firstName: account.firstName,
            lastName: account.lastName,
            seriesName: 'EVT',
            referenceNumber: payment.id,
            paymentDate: readableDay(payment.at),
            paymentDateRaw: day(payment.at),
            paidAmount: payment.amount.toFixed(2),
            transactionId: payment.reference,
            instituteName: institute?.name,
            instituteLogo: institute?.logo ? world.logoUrl(institute.logo) : null,
          },
        });
      }),
    ),
  },
};
