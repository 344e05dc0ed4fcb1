/*
 * Holds the two requests of the registration form: one loads its fields, the other sends the
 * answers. The sent payload joins the event, the user, the written answers and the context of
 * study, which differs between staff and others.
 */
import { makeApiCall, send, toLoad, type Watched } from '@/api';
import { type Account, type Id, store } from '@/storage';
import { institutesAsked, participantScript, roles } from '../../service';
import { offline } from '../requests';
import { readFields, type writeAnswers } from './form';

/**
 * Uses the same action as getParticipantId but reads the form out of the reply, and asks with the
 * account's own id and the payer role.
 */
export const getFields = (account: Account, eventId: Id, instituteId: Id) =>
  toLoad(
    makeApiCall[account.kind],
    participantScript,
    'eventDetailGetParticipantList',
    {
      iidArray: institutesAsked(account, instituteId),
      event_id: eventId,
      userId: account.userId,
      userRole: roles[account.kind].payer,
    },
    readFields,
    { words: offline, onReturn: false },
  );

interface Registration {
  eventId: Id;
  instituteId: Id;
  /** In rupees. */
  amount: Id;
}

/**
 * Staff take the academic year from the store, with 0 where there is none, and start with a
 * payment status of 'pending'. Others take it from the account, add their group and send an empty
 * status.
 */
const contextOf = ({ kind, yearId, streamId, groupId }: Account) =>
  kind === 'faculty'
    ? { academicYear: store.now().facultyData?.acaYearId || 0, sid: streamId ?? 0, payment_status: 'pending' }
    : { academicYear: yearId ?? '', sid: streamId ?? 0, groupId: groupId ?? 0, payment_status: '' };

/**
 * The files are taken out of the written answers, so the rest can be spread into the payload while
 * the files travel beside it.
 */
export function register(
  account: Account,
  { eventId, instituteId, amount }: Registration,
  { files, ...written }: ReturnType<typeof writeAnswers>,
  watched: Watched,
) {
  // The list of users holds just the one who registers, who is also sent as added_by.
  return send({
    account: account.kind,
    path: participantScript,
    action: 'eventAddParticipantList',
    payload: {
      iid: instituteId,
      event_id: eventId,
      userIdArray: [account.userId],
      user_role: roles[account.kind].user,
      added_by: account.userId,
      ...written,
      ...contextOf(account),
      amount,
    },
    files,
    ...watched,
  });
}
