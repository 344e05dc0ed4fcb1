import {
  CommonServerAPI,
  makeApiCall,
  noConnection,
  type Reply,
  toList,
  toLoad,
  toRow,
  tracing,
  type Watched,
} from '@/api';
import { formatDate, idsIn, isYes, listIn, snackbar } from '@/basics';
import type { PickedFile } from '@/platform/files';
import { type Account, type Id, store } from '@/storage';
import { codes, type Grievance } from './records';

const script = 'api-app/grievance/grievance.php';
const call = makeApiCall.faculty;

/** Who asks, with something in the place of what the device doesn't know. */
const caller = (action: string) => {
  const { InputUserRole = 'instructor', deviceId = '', ...known } = tracing(action);
  return { ...known, InputUserRole, deviceId };
};

const offline = snackbar('Please check your internet connection and try again.', 'long');

export const ownAction = 'getMyGrievances';
export const acceptedAction = 'getApprovedGrievances';
export const newAction = 'getNewGrievances';
export const countsAction = 'getGrievancesCount';

export const getOwn = ({ instituteId, userId }: Account, status: string, subject: string) =>
  toLoad(
    call,
    script,
    ownAction,
    {
      instituteId,
      status: status || 'Pending,In Progress,Closed',
      subject,
      userId,
      source: 'faculty_account',
      page_index: 1,
      limit: 10,
      ...caller(ownAction),
    },
    ({ data }): Grievance[] => idsIn(data?.sortedIds).flatMap((id) => (data?.[id] ? [data[id]] : [])),
  );

export interface NewGrievance {
  /** "YYYY-MM-DD" */
  day: string;
  subject: string;
  description: string;
  files: PickedFile[];
}

export const addGrievance = (
  { instituteId, userId }: Account,
  { day, subject, description, files }: NewGrievance,
  watched: Watched,
) =>
  CommonServerAPI.makeApiCall(
    script,
    'addMyGrievance',
    {
      description,
      subject,
      grievanceDate: day,
      source: 'faculty_account',
      userId,
      instituteId,
      academicYear: store.now().acaYear ?? null,
      ...caller('addMyGrievance'),
    },
    { isFile: true, data: files, ...watched },
    false,
  );

export const addFeedback = ({ instituteId, userId }: Account, id: Id, feedback: string) =>
  call(script, 'addMyGrievanceFeedback', { instituteId, userId, grievanceId: id, feedback });

export const getIsInCell = ({ instituteId, userId }: Account) =>
  toLoad(
    call,
    script,
    'grievance_getAccessDetails',
    { iid: instituteId, facultyId: userId, ...caller('grievance_getAccessDetails') },
    ({ isAdmin }) => isYes(isAdmin),
    {
      words: {
        offline,
        failed: snackbar('Failed to fetch access details. Please try again.', 'long'),
      },
    },
  );

export interface Counts {
  all: number;
  pending: number;
  inProgress: number;
  closed: number;
}

export const getCounts = ({ instituteId, userId }: Account, when: boolean) =>
  toLoad(
    call,
    script,
    countsAction,
    { institute_id: instituteId, employeeId: userId, ...caller(countsAction) },
    ({ data }): Counts => ({
      all: Number(data?.TotalGrievances) || 0,
      pending: Number(data?.PendingGrievances) || 0,
      inProgress: Number(data?.InprogressGrievances) || 0,
      closed: Number(data?.ClosedGrievances) || 0,
    }),
    { when },
  );

const paged = {
  rows: ({ data }: Reply): Grievance[] => listIn(data),
  keyOf: ({ Uniqueid }: Grievance) => String(Uniqueid),
  // Zero may also mean that the portal hasn't counted them.
  total: ({ Total }: Reply) => Number(Total) || Number.NaN,
  pageSize: 10,
  words: {
    offline,
    failed: snackbar('Something Went Wrong to get grievances, please try again later.', 'long'),
  },
};

export const getNew = ({ instituteId }: Account) =>
  toList<Grievance>(
    call,
    script,
    newAction,
    (page) => ({ institute_id: instituteId, page_index: page + 1, limit: 10, ...caller(newAction) }),
    paged,
  );

export interface Filter {
  /** "" for all that were accepted. */
  status: string;
  /** "YYYY-MM-DD" or ""; both or none. */
  from: string;
  to: string;
}

export const noFilter: Filter = { status: '', from: '', to: '' };

export const getAccepted = ({ instituteId, userId }: Account, { status, from, to }: Filter) =>
  toList<Grievance>(
    call,
    script,
    acceptedAction,
    (page) => ({
      institute_id: instituteId,
      status: status || [codes.accepted, codes.inProgress, codes.closed].join(),
      page_index: page + 1,
      startDate: formatDate(from, 'DD-MM-YYYY'),
      endDate: formatDate(to, 'DD-MM-YYYY'),
      employeeId: userId,
      limit: 10,
      ...caller(acceptedAction),
    }),
    paged,
  );

/** A grievance that was taken up, as it is by now; first looked for among those of its day. */
export const getTakenUp = (account: Account, { Uniqueid, DateRegistered }: Grievance) => {
  const day = formatDate(DateRegistered, 'YYYY-MM-DD');
  return toRow(
    String(Uniqueid),
    getAccepted(account, { status: '', from: day, to: day }),
    getAccepted(account, noFilter),
  );
};

export const updateStatus = (
  { instituteId, userId }: Account,
  id: Id,
  status: (typeof codes)[keyof typeof codes],
  remark?: string,
) =>
  call(script, 'updateGrievanceStatus', {
    unique_id: id,
    status,
    institute_id: instituteId,
    ...(remark !== undefined && { remark }),
    facultyId: Number(userId),
  });

export const getCommittees = ({ instituteId }: Account) =>
  toLoad(
    call,
    'api-app/committeeManagement/committee.php',
    'getGrievanceConsiderCommittee',
    { institute_id: instituteId },
    ({ data }) =>
      listIn<{ UniqueId: Id; Title: string }>(data).map(({ UniqueId, Title }) => ({
        value: String(UniqueId),
        label: Title,
      })),
    {
      onReturn: false,
      words: {
        offline,
        failed: snackbar('Something went wrong while fetching the list. Please try again later.', 'long'),
      },
    },
  );

export const assignCommittees = (
  { instituteId }: Account,
  id: Id,
  ids: readonly string[],
  hadSome: boolean,
) =>
  call(script, 'assignCommiteeToGrievance', {
    institute_id: instituteId,
    unique_id: id,
    updatestatus: String(hadSome),
    committee_ids: ids.join(),
  });

/** What is said when a change of the cell doesn't go through. */
export const wordsOf = (failed: string) => ({
  offline,
  // With a reason where the portal has understood the wish: a colleague may have decided before.
  failed: (message?: string, { success }: Reply = {}) =>
    snackbar((success === 'true' && message) || failed, 'long'),
});
export const retryLater = noConnection.retrySnackbar;
