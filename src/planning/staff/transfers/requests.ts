/*
 * Describes the calls behind session transfers. The list and the receiver's subjects are handed to
 * the loading hooks, with transfersOf and subjectOptions turning their replies into rows and
 * options, while offering a session and deciding about a request call the server directly. Each
 * takes its ids from the account, the session or the transfer, so callers pass whole records.
 */
import { CommonServerAPI, noConnection, toList, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';
import type { PlanningSession } from '../model/sessions';
import { callOlder } from '../requests';
import { subjectOptions, type TransferRecord, transfersOf } from './transfers';

const path = 'api-app/academicPlanning/V1/transfersession/transfersession.php';

/** Those that the teacher has sent, or those that colleagues have sent to the teacher. */
export type Side = 'sent' | 'received';

export const wentWrong = toast('Something went wrong, try again later...');

/**
 * One page size goes both to the server and to toList, so that the two agree on where a page ends.
 * The server is asked for one page higher than toList counts: its page 0 goes out as pageIndex 1.
 */
export function getSessionTransferRequestList({ userId, instituteId }: Account, side: Side) {
  const pageSize = side === 'sent' ? 100 : 10;
  return toList(
    CommonServerAPI.makeApiCall,
    path,
    'getSessionTransferRequestList',
    (page) => ({
      getListAction: side,
      iid: instituteId,
      facultyId: userId,
      pageIndex: page + 1,
      limitPerPage: String(pageSize),
      status: '',
    }),
    {
      rows: transfersOf,
      keyOf: ({ id }) => id,
      // The total may come as text, so it is made a number.
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize,
      words: { failed: wentWrong },
    },
  );
}

export interface TransferDecision {
  transfer: TransferRecord;
  status: 'cancelled' | 'accepted' | 'rejected';
  /** The receiver's course that takes the session; 0 leaves it without one. */
  subjectId?: Id;
  note?: string;
}

/**
 * The server is told the side along with the status: cancelling is up to the sender and goes as
 * "sent", while accepting and rejecting go as "received". A decision that carries no subject or
 * note, as when a request is declined, gets the defaults.
 */
export const updateTransactionRequest = (
  { instituteId }: Account,
  { transfer, status, subjectId = 0, note = '' }: TransferDecision,
) =>
  CommonServerAPI.makeApiCall(path, 'updateTransactionRequest', {
    RequestIdArray: [transfer.id],
    action: status === 'cancelled' ? 'sent' : 'received',
    iid: instituteId,
    status,
    subjectId,
    note,
  });

/** The receiver's own courses in the semester of the session. */
export const getFacultyAssignedSubjectwithGroup = (transfer: TransferRecord) =>
  toLoad(
    callOlder('fields'),
    'api-app/instructor/subject.php',
    'getFacultyAssignedSubjectwithGroup',
    {
      sid: transfer.sid,
      acayr: transfer.academicYear,
      fid: transfer.transfer_to,
      gid: transfer.groupid,
      subtype: 'all',
    },
    ({ data }) => subjectOptions(data?.[transfer.groupid]),
    {
      words: {
        offline: noConnection.retryToast,
        failed: toast('Something went wrong while getting the data, please try again later'),
      },
    },
  );

/**
 * Sends one session in a list of one; the reply answers in arrays too, which is why
 * TransferSession reads a first entry.
 */
export const transferSession = (
  { userId, instituteId }: Account,
  { sessionId }: PlanningSession,
  colleague: Id,
) =>
  CommonServerAPI.makeApiCall(path, 'transferSession', {
    iid: instituteId,
    sessionIdArray: [String(sessionId)],
    transferTo: String(colleague),
    requestedBy: String(userId),
  });
