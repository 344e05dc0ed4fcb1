import { makeApiCall } from '@/api';
import type { Account, Id } from '@/storage';
import { participantScript, staffInstitutes } from '../../service';

export interface Ticket {
  eventId: string;
  participantId: string;
  customId: string;
}

/** What a ticket's code says: it ends in the ids of the event, of the participant and of the ticket. */
export function readTicket(code: string): Ticket | undefined {
  const [, eventId, participantId, customId] = /-(\d+)-(\d+)-(\d+)$/.exec(code) ?? [];
  return eventId && participantId && customId ? { eventId, participantId, customId } : undefined;
}

/** Marks a participant present, once for each slot. */
export function markPresent(account: Account, instituteId: Id, slotId: Id, ticket: Ticket) {
  const institutes = staffInstitutes();
  return makeApiCall.faculty(participantScript, 'eventAddUpdateParticipantAttendanceStatus', {
    iid: instituteId,
    iidArray: institutes.length > 0 ? institutes : [instituteId],
    eventId: ticket.eventId,
    giveUserData: 'yes',
    attendance: 'present',
    allowOnceAttwndance: 'yes',
    markedBy: account.userId,
    userDetails: [{ userId: '', userRole: '', userParticipantId: ticket.participantId }],
    sloatId: slotId,
    customeId: ticket.customId,
  });
}
