/*
 * Hands out tickets, the values for certificates and the design these go into. A request for a
 * participant first finds the event, then the participant within it, and then passes mayRead; only
 * after that is the ticket's HTML or the record of values made. Both look up the account behind
 * the participant and leave texts empty when there is none. The design is a request of its own and
 * goes out with its placeholders in braces unfilled. Nothing is changed here.
 */
import { renderSVG } from 'uqr';
import { type Asked, type Handlers, ok, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { allEvents, type InstituteEvent, type Participant } from './eventData';
import { ticketCode } from './events';

/**
 * One pass over the text, so the & of a replacement is not replaced again: "R&D" becomes
 * "R&#38;D".
 */
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** How the certificates of all events look. */
const certificateDesign = `<div style="font-family:serif;text-align:center;border:6px double #2b4fd8;padding:48px 32px">
<p>{Organization_Logo}</p>
<h2>{Organization_Name}</h2>
<h1>Certificate of Participation</h1>
<p>This is to certify that</p>
<h2>{Participant_First_Name} {Participant_Last_Name}</h2>
<p>{Participant_Designation}{Default_Group_Name}</p>
<p>has taken part in <b>{Event_Name}</b> on {Event_Date}.</p></div>`;

/**
 * Compares strictly, so userId must be a text just like the account's id.
 */
const personOf = ({ userId }: Participant, world: World) => world.accounts.find(({ id }) => id === userId);

/**
 * Title, place and name are plain texts and get escaped; the QR code goes in as it is, because it
 * is markup already.
 */
function ticketHtml(event: InstituteEvent, participant: Participant, world: World) {
  const person = personOf(participant, world);
  return `<div style="font-family:sans-serif;max-width:420px;margin:24px auto;padding:24px;border:1px solid #ccd;border-radius:16px;text-align:center">
<h2>${escaped(event.title)}</h2>
<p>${readableDay(event.start)}<br>${escaped(event.place)}</p>
<div style="width:240px;margin:auto">${renderSVG(ticketCode(event, participant))}</div>
<p><b>${escaped(person ? fullName(person) : '')}</b><br>Ticket ${participant.id}</p></div>`;
}

/**
 * Some values appear under two names, such as userFirstName and firstName. The years differ,
 * though: userAcademicYear is that of the event, DefaultAcademicYear the last one of the student.
 */
function certificateValues(event: InstituteEvent, participant: Participant, world: World) {
  const person = personOf(participant, world);
  const institute = world.institute(event.instituteId);
  // The last entry of a student's years. Staff have none, so their semester, department and year
  // end up as empty texts.
  const year = person?.kind === 'student' ? person.years.at(-1) : undefined;
  const group = byId(world.groups, year?.defaultGroupId);
  const stream = byId(world.streams, group?.streamId);
  // A free event has no such attempt, which leaves the date, the amount and the transaction empty.
  const payment = participant.attempts.find(({ status }) => status === 'success');
  return {
    Title: event.title,
    StartDate: readableDay(event.start),
    userAcademicYear: byId(world.years, event.yearId)?.label ?? '',
    userFirstName: person?.firstName ?? '',
    userLastName: person?.lastName ?? '',
    userContactno: person?.mobileNumber ?? '',
    userEmail: person?.email ?? '',
    userDefaultGroupName: group?.name ?? '',
    DefaultParentGroupName: '',
    FatherName: null,
    DefaultDepartment: stream?.name ?? '',
    DefaultAcademicYear: byId(world.years, year?.yearId)?.label ?? '',
    userDesignation: person?.kind === 'faculty' ? person.designation : '',
    firstName: person?.firstName ?? '',
    lastName: person?.lastName ?? '',
    mobileNumber: person?.mobileNumber ?? '',
    registeredEmail: person?.email ?? '',
    paymentDate: payment ? readableDay(payment.at) : '',
    paymentDateRaw: payment ? day(payment.at) : '',
    gender: person?.gender ?? '',
    streamName: stream?.name ?? '',
    groupName: group?.name ?? '',
    rollNo: person && 'rollNumber' in person ? person.rollNumber : '',
    paidAmount: payment ? String(payment.amount) : '',
    transactionId: payment?.reference ?? '',
    certificateTitle: 'Certificate of Participation',
    instituteName: institute?.name ?? '',
    instituteLogo: institute?.logo ? world.logoUrl(institute.logo) : '',
  };
}

/** For the participants themselves and the parents of learners. */
function mayRead({ account }: Asked, { userId }: Participant) {
  // A parent is judged by the children alone, not by the parent's own id; any other account must
  // be the participant.
  return account.kind === 'parent'
    ? account.children.some(({ learnerId }) => learnerId === userId)
    : account.id === userId;
}

/** Tickets and certificates. */
export const eventDocuments: Handlers = {
  'api-app/eventPost/eventPost.php': {
    eventGetIndividualParticipantDetails(asked) {
      const { payload, world } = asked;
      const event = byId(allEvents(world), payload.event_id);
      // The empty list lets an unknown event run on into the refusal below.
      const participant = byId(event?.participants ?? [], payload.participant_id);
      // An unknown event, an unknown participant and a reader without the right get the same
      // answer, so it does not tell which of them it was.
      if (!event || !participant || !mayRead(asked, participant))
        return refused('This participant is not registered.');
      // Both "success" and the empty status of a free event are ready. A pending payment gives an
      // empty ticket, not a refusal, and does not hold back the certificate's values.
      const ready = participant.paymentStatus !== 'pending';
      const record = payload.getTicketHTML
        ? { TicketHTML: ready ? ticketHtml(event, participant, world) : '' }
        : certificateValues(event, participant, world);
      return ok({ data: { [participant.id]: record } });
    },
    eventGetCertificateDesign({ payload, world }) {
      const event = byId(allEvents(world), payload.event_id);
      // Asks about the event as a whole, not about the reader. With no certificate issued, or no
      // such event, data stays empty.
      const issued = event?.participants.some(({ certificate }) => certificate);
      return ok({ data: issued ? { 1: { certificate_design: certificateDesign } } : {} });
    },
  },
};
