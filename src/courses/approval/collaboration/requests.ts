import { notSure, Problem, type Reply, readNow } from '@/api';
import { capitalised, isSameText, momentText, personName, plainText, wordIn } from '@/basics';
import type { Account, Id } from '@/storage';
import { records, texts } from '../../records';
import { askLms, lmsLoad } from '../../requests';

/** Who decides about an invitation: the administrators of both sides, and the colleague who was invited. */
export type Decider = 'senderAdmin' | 'receiverAdmin' | 'receiver';

/** Empty while it is open. */
export type Status = '' | 'approved' | 'declined';

const readDecision = (record: Reply, decider: Decider) => {
  const text = (name: string) => String(record[decider + name] ?? '');
  return {
    by: personName(text('FirstName'), text('LastName')),
    status: wordIn(text('Status')),
    comment: text('Comment'),
    at: momentText(text('Timestamp')),
  };
};

const readPerson = (record: Reply, side: 'sender' | 'receiver') => ({
  name: personName(record[`${side}FirstName`], record[`${side}LastName`]),
  institute: plainText(String(record[`${side}InstituteName`] ?? '')),
});

const readRequest = ([id, record]: [string, Reply]) => ({
  id,
  ...texts(record, 'courseTitle', 'senderComment'),
  sentAt: momentText(String(record.senderTimestamp ?? '')),
  sender: readPerson(record, 'sender'),
  invited: readPerson(record, 'receiver'),
  senderAdmin: readDecision(record, 'senderAdmin'),
  receiver: readDecision(record, 'receiver'),
  receiverAdmin: readDecision(record, 'receiverAdmin'),
});

/** An invitation to write a course together. */
export type CollaborationRequest = ReturnType<typeof readRequest>;

const readCard = ([id, record]: [string, Reply]) => ({
  ...readRequest([id, record]),
  /** Sent back as they came. */
  requestId: record.collaborationRequestId as Id | undefined,
  courseId: record.courseId as Id | undefined,
  /** The requests for the same course. */
  others: records(record.collaboratorDetails).map(readRequest),
});

/** What one decider sees: a request, or for the sender's administrator a course with its requests. */
export type CollaborationCard = ReturnType<typeof readCard>;

const sentList = 'lms_getMyCollaborationRequestsList';

const actions: Record<Decider, { list: string; decide: string }> = {
  senderAdmin: {
    list: 'lms_getCollaborationRequestsListForSenderAdmin',
    decide: 'lms_updateCollaborationRequestStatusByRequesterAdmin',
  },
  receiverAdmin: {
    list: 'lms_getCollaborationRequestsListForReceiverAdmin',
    decide: 'lms_updateCollaborationRequestStatusByReceiverAdmin',
  },
  receiver: {
    list: 'lms_getMyCollaborationRequestsListForReceiver',
    decide: 'lms_updateCollaborationRequestStatusByReceiver',
  },
};

/** Every list that shows how requests stand. */
export const collaborationLists = [sentList, ...Object.values(actions).map(({ list }) => list)];

const identityOf = ({ instituteId, userId }: Account, decider: Decider) =>
  decider === 'receiver'
    ? { receiver_institute_id: instituteId, receiver_id: userId }
    : { institute_id: instituteId, faculty_id: userId };

/** The requests about which this decider has decided so. */
export const getCollaborationRequests = (account: Account, decider: Decider, status: Status) =>
  lmsLoad(
    account,
    actions[decider].list,
    { ...identityOf(account, decider), status, page_index: 1, limitPerPage: 50 },
    ({ data }) => {
      const found = records(data);
      if (decider === 'receiver') return found.map(readCard);
      // Administrators get theirs in groups, which may count theirs alike.
      return found.flatMap(([group, cards]) =>
        records(cards).map(([key, card]) => readCard([`${group}/${key}`, card])),
      );
    },
  );

export interface Decision {
  status: Exclude<Status, ''>;
  comment: string;
  requestId: Id;
  courseId?: Id;
}

export const decideRequest = (
  account: Account,
  decider: Decider,
  { status, comment, requestId, courseId }: Decision,
) =>
  askLms(account, actions[decider].decide, {
    ...identityOf(account, decider),
    ...(decider === 'receiverAdmin' && { course_id: courseId }),
    status: decider === 'receiver' ? capitalised(status) : status,
    comment,
    collaboration_request_id: requestId,
  });

/** The request, where it is by now among those that are decided so. */
async function findRequest(account: Account, decider: Decider, status: Status, requestId: Id) {
  const cards = await readNow(getCollaborationRequests(account, decider, status));
  const requests: Record<Decider, () => CollaborationRequest[]> = {
    senderAdmin: () => cards.flatMap(({ others }) => others),
    receiverAdmin: () => cards.map((card) => ({ ...card, id: String(card.requestId) })),
    receiver: () => cards,
  };
  return requests[decider]().find(({ id }) => id === String(requestId));
}

/** Looks for a decision whose answer got lost; it was taken in the list `from`. */
export async function findDecision(
  account: Account,
  decider: Decider,
  { status, requestId, comment }: Decision,
  from: Status,
) {
  const found = await findRequest(account, decider, status, requestId);
  if (!found) return;
  // Another administrator may have decided the same with other words. Not every list tells them.
  const told = found[decider].comment;
  if (comment && !told) return notSure;
  if (comment) return isSameText(told, comment) ? {} : undefined;
  // The sender's administrator gets courses with all their requests: one in both lists may stand either way.
  return (await findRequest(account, decider, from, requestId)) ? notSure : {};
}

/** Another administrator's decision isn't written over unseen. */
export async function refuseMoved(account: Account, decider: Decider, status: Status, requestId: Id) {
  if (await findRequest(account, decider, status, requestId)) return;
  const message = 'This request has been decided meanwhile. Please look at it again.';
  throw new Problem('refused', { status: 'fail', message });
}

/** The requests that the user has sent for a course. */
export const getSentRequests = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    sentList,
    { institute_id: account.instituteId, sender_id: account.userId, course_id: courseId },
    ({ data }) => records(data).map(readRequest),
  );
