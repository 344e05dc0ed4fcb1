/*
 * Lets a teacher offer a session to a colleague, lists the offers sent or received, and passes on
 * the decision. While an offer has the status 'requested', the same session can't be offered
 * again. The list joins each transfer with the names of its subject, group, batch and staff into
 * one flat record. A decision goes through only while the request is open and the account stands
 * on the side that the payload names.
 */
import { failed, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import {
  decideTransfer,
  offerSession,
  type SessionTransfer,
  sessionTransfers as transfers,
} from '#portal/institute/sessionTransfers';
import { employees, nameOf } from '#portal/institute/staff';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { ofSession } from './facultySessions';

/**
 * Gives weekday, day and time, or an empty string without a date, as for a transfer that has no
 * decidedOn. The weekday is taken in Indian time, so it doesn't depend on the server's zone.
 */
const moment = (date?: Date) => {
  if (!date) return '';
  const weekday = date.toLocaleDateString('en-US', { weekday: 'short', timeZone: 'Asia/Kolkata' });
  return `${weekday} ${readableDay(date)}, ${clockTime(time(date))}`;
};

/**
 * An id that matches no employee gives an empty name instead of an error.
 */
const person = (world: World, id: string) => {
  const found = byId(employees(world), id);
  return found ? nameOf(found) : '';
};

function transferRecord(world: World, transfer: SessionTransfer) {
  const { subjects, batches } = curriculum(world);
  const { session, accepted } = transfer;
  // The group is reached through the subject, as the record takes no group from the session
  // itself; stream and group ids follow from it.
  const subject = byId(subjects, session.subjectId);
  const group = byId(world.groups, subject?.groupId);
  return {
    requestId: transfer.id,
    status: transfer.status,
    ProposedSessionDate: readableDay(new Date(`${session.date}T12:00:00+05:30`)),
    ProposedStartTime: clockTime(session.start),
    ProposedEndTime: clockTime(session.end),
    requestedSubjectName: subject?.name,
    requestedSubjectChoice: subject?.choice,
    requestedSubjectType: subject?.type,
    groupName: group?.name,
    sessionType: session.type,
    transfer_to: transfer.toId,
    transfer_to_name: person(world, transfer.toId),
    transfer_from_name: person(world, transfer.fromId),
    requestedDate: moment(transfer.requestedOn),
    acceptedDate: moment(transfer.decidedOn),
    accepted_subjectName: byId(subjects, accepted?.subjectId)?.name ?? '',
    batchName: byId(batches, accepted?.batchId)?.name ?? '',
    sid: group?.streamId,
    academicYear: subject?.yearId,
    groupid: group?.id,
  };
}

/** "7102-7501" is a subject with one of its batches; 0 keeps the session's own. */
function courseOf(chosen: unknown): SessionTransfer['accepted'] {
  // "7102-7501" gives subject "7102" and batch "7501", while "7102" alone leaves the batch
  // undefined. A missing value becomes the text "undefined", whose number is NaN, so it counts
  // like 0.
  const [subjectId = '', batchId] = String(chosen).split('-');
  return Number(subjectId) ? { subjectId, batchId } : undefined;
}

/** Sessions handed to a colleague. */
export const sessionTransfers: Handlers = {
  'api-app/academicPlanning/V1/transfersession/transfersession.php': {
    transferSession: ofSession(
      (session, { payload, world }) => {
        if (sameId(payload.transferTo, session.facultyId))
          return refused("The session is this teacher's own.");
        // Only an open request blocks a new offer; a transfer with another status leaves the
        // session free.
        const waiting = transfers(world).some(
          (one) => one.session.id === session.id && one.status === 'requested',
        );
        // This is answered as ok, so the empty id array is what tells it apart from a new offer.
        if (waiting)
          return ok({ message: 'This session has been offered already.', transferRequestIdArray: [] });
        const { id, fromId, toId } = offerSession(world, session, String(payload.transferTo));
        const names = { transferToName: person(world, toId), transferFromName: person(world, fromId) };
        return ok({
          message: 'Session transfer request sent successfully.',
          transferRequestIdArray: [id],
          RequestedSessionIdArray: { [session.id]: names },
        });
      },
      ({ sessionIdArray }) => sessionIdArray[0],
    ),
    getSessionTransferRequestList: own('facultyId', ({ payload, world }) => {
      // Whatever is not 'sent' is read as received.
      const side = payload.getListAction === 'sent' ? 'fromId' : 'toId';
      // The filter makes a new array, so reversing it puts the last stored first without
      // disturbing the stored order.
      const found = transfers(world)
        .filter((transfer) => sameId(transfer[side], payload.facultyId))
        .reverse();
      // The total counts all matches, not just those on the page, so it must come from the list
      // before paging.
      return ok({
        ...listed(
          pageOf(found, payload.pageIndex, payload.limitPerPage).map((one) => transferRecord(world, one)),
          'requestId',
        ),
        totalRecords: found.length,
      });
    }),
    updateTransactionRequest: only('faculty', ({ payload, account, world }) => {
      const transfer = byId(transfers(world), payload.RequestIdArray[0]);
      const side = payload.action === 'sent' ? 'fromId' : 'toId';
      // The status is tested first because an unknown id has none: it ends here, and the side is
      // read only from a transfer that exists.
      if (transfer?.status !== 'requested' || transfer[side] !== account.id)
        return failed('This request has been decided already.');
      decideTransfer(world, transfer, payload.status, courseOf(payload.subjectId));
      return ok();
    }),
  },
};
