import { CommonServerAPI, CommonServerLearnerAPI, makeApiCall, toLoad } from '@/api';
import type { Asked, AskedAnswers } from '@/components';
import { type Account, type Id, store } from '@/storage';
import { institutesAsked, participantScript, roles } from '../../asked';
import { offline } from '../requests';
import { readFields, writeAnswers } from './form';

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
    { name: 'registrationForm', words: offline, onReturn: false },
  );

interface Registration {
  eventId: Id;
  instituteId: Id;
  /** In rupees. */
  amount: Id;
}

const contextOf = ({ kind, yearId, streamId, groupId }: Account) =>
  kind === 'faculty'
    ? { academicYear: store.now().facultyData?.acaYearId || 0, sid: streamId ?? 0, payment_status: 'pending' }
    : { academicYear: yearId ?? '', sid: streamId ?? 0, groupId: groupId ?? 0, payment_status: '' };

export function register(
  account: Account,
  { eventId, instituteId, amount }: Registration,
  fields: Asked[],
  answers: AskedAnswers,
) {
  const { files, ...written } = writeAnswers(fields, answers);
  // Files may take long on a slow line: a learner's request has no time limit here, as staff's never has.
  const send =
    account.kind === 'faculty' ? CommonServerAPI.makeApiCall : CommonServerLearnerAPI.makeApiCallEventSave;
  return send(
    participantScript,
    'eventAddParticipantList',
    {
      iid: instituteId,
      event_id: eventId,
      userIdArray: [account.userId],
      user_role: roles[account.kind].user,
      added_by: account.userId,
      ...written,
      ...contextOf(account),
      amount,
    },
    { isFile: files.length > 0, data: files },
  );
}
