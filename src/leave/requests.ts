/*
 * Reads leaves and regularizations, as lists in pages or one at a time, for the member and for the
 * team. For leaves, `isNewer` picks the script, the action and the way institutes are named, so
 * the service must be known first; regularizations go to one script in either case. `asked` turns
 * a page number and a filter into the fields that all lists share, and `pages` tells `toList` how
 * far there is to go. The exported lists of action names say which reads show data that a change
 * may affect.
 */
import { noConnection, orderedEntries, type Reply, toList, toLoad, toRow } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { dayIn, leaveIn, type Regularization, regularizationIn, type Sent, type StaffLeave } from './records';
import { atInstitutes, callLeave, employeeScript, type LeaveService, leavesScript } from './service';

export const failedToLoad = toast(
  'Something went wrong while getting leave list. Please try again after some time.',
  'long',
);
const words = { offline: noConnection.retryToast, failed: failedToLoad };

export interface ListFilter {
  status: string;
  /** The first and the last day, "YYYY-MM-DD"; both may be empty. */
  from: string;
  to: string;
  appliedOn: string;
  /**
   * Sent for the team's lists alone, as `searchName`. `asked` leaves it out, so one's own lists
   * ignore it.
   */
  name: string;
}

/**
 * `getRegularization` builds its searches on this, so a new field of the filter needs a value here
 * that narrows nothing.
 */
export const noFilter: ListFilter = { status: '', from: '', to: '', appliedOn: '', name: '' };

/**
 * It is the step of the offset, the limit asked for and the size told to `toList`. The three must
 * agree, or rows would be skipped or fetched twice.
 */
const pageSize = 10;

/**
 * Spread into the options of each list. `Number` lets a total that comes as text, such as '25',
 * count as 25.
 */
const pages = { total: ({ Total }: Reply) => Number(Total), pageSize };

const leaves = (reply: Reply) => orderedEntries<Sent>(reply).map(([key, sent]) => leaveIn(sent, key));

/**
 * Page 0 starts at offset 0 and page 2 at 20. Empty fields of the filter are sent too, as empty
 * text.
 */
const asked = (page: number, { status, from, to, appliedOn }: ListFilter) => ({
  offset: page * pageSize,
  limit: pageSize,
  filterStatus: status,
  filterAppliedOn: appliedOn,
  filterFromDate: from,
  filterToDate: to,
});

const ownAction = (service: LeaveService) =>
  service.isNewer ? 'getRequestedLeaveDetailsWithNewLeaveType' : 'getRequestedLeaveDetails';
const teamAction = (service: LeaveService) =>
  service.isNewer ? 'getMyTeamDataWithNewLeaveType' : 'getMyTeamData';
/**
 * Goes by the same flag as `ownAction` and `teamAction`. Script and action have to be chosen
 * together, since each action is asked of one script only.
 */
const scriptOf = (service: LeaveService) => (service.isNewer ? employeeScript : leavesScript);

/** What shows leaves. */
export const leaveChanges = [
  'getRequestedLeaveDetails',
  'getRequestedLeaveDetailsWithNewLeaveType',
  'getMyTeamData',
  'getMyTeamDataWithNewLeaveType',
  'leave_myTeamLeaveAndRegularizationCount',
  'getEmployeeDashboardDetailsWithNewLeaveType',
  'getEmployeeAttendance',
  'getEmployeeAttendanceWithNewLeaveType',
  'getManagementDashboardLeaveAnalysisData',
  'getKeyPersonLeaveDetail',
];

/**
 * The status stays plain text for both services here, unlike in the team's list.
 */
export const getOwnLeaves = (account: Account, service: LeaveService, filter: ListFilter) =>
  toList<StaffLeave>(
    callLeave,
    scriptOf(service),
    ownAction(service),
    (page) => ({
      ...atInstitutes(account, service),
      facultyId: account.userId,
      ...asked(page, filter),
      orderBy: true,
    }),
    { ...pages, rows: leaves, keyOf: ({ Uniqueid }) => String(Uniqueid), words },
  );

export const getTeamLeaves = (account: Account, service: LeaveService, filter: ListFilter) => {
  // For the newer service 'Applied' becomes `[{ value: 'Applied', label: 'Applied' }]`. That is
  // spread after `asked`, because the later `filterStatus` replaces the plain one. With an empty
  // status nothing is spread, and the empty text from `asked` stays.
  const { status } = filter;
  return toList<StaffLeave>(
    callLeave,
    scriptOf(service),
    teamAction(service),
    (page) => ({
      ...atInstitutes(account, service),
      facultyId: account.userId,
      ...asked(page, filter),
      ...(service.isNewer && status && { filterStatus: [{ value: status, label: status }] }),
      searchName: filter.name,
      selfApproval: !service.isNewer && service.selfApproval ? 'true' : '',
    }),
    { ...pages, refusedIfEmpty: true, rows: leaves, keyOf: ({ Uniqueid }) => String(Uniqueid), words },
  );
};

/**
 * Both single reads ask by id, so one entry is enough. Missing or empty `data` gives undefined
 * instead of an error, and the entry's key goes to `leaveIn` along with its content.
 */
const first = ({ data }: Reply): StaffLeave | undefined => {
  const [found] = Object.entries<Sent>(data || {});
  return found && leaveIn(found[1], found[0]);
};

/** One's own leave as it is now. */
export const getOwnLeave = (account: Account, service: LeaveService, id: Id) =>
  toLoad(
    callLeave,
    scriptOf(service),
    ownAction(service),
    { ...atInstitutes(account, service), requestId: id, facultyId: account.userId },
    first,
    { words },
  );

/** A leave of somebody in the team as it is now. */
export const getTeamLeave = (account: Account, service: LeaveService, id: Id) =>
  toLoad(
    callLeave,
    scriptOf(service),
    teamAction(service),
    { ...atInstitutes(account, service), facultyId: account.userId, leaveId: id, limit: 10, offset: 0 },
    first,
    { words },
  );

/** What shows regularizations. */
export const regularizationChanges = [
  'getRaisedRegularization',
  'getTeamRegularization',
  'leave_myTeamLeaveAndRegularizationCount',
  'getEmployeeAttendance',
  'getEmployeeAttendanceWithNewLeaveType',
];

/**
 * `more` is spread last, so a field in it would win over one of the same name from the filter. No
 * `failed` text is given in `words`, unlike for leaves.
 */
const regularizations = (
  account: Account,
  action: string,
  order: string,
  filter: ListFilter,
  more: object = {},
) =>
  toList<Regularization>(
    callLeave,
    leavesScript,
    action,
    (page) => ({
      institute_id: account.instituteId,
      faculty_id: account.userId,
      ...asked(page, filter),
      ...more,
    }),
    {
      ...pages,
      refusedIfEmpty: true,
      // `order` differs between the two actions, 'sequenceIdArray' for one's own and
      // 'sortedIdArray' for the team's, so it has to be passed along with the action.
      rows: (reply) => orderedEntries<Sent>(reply, order).map(([key, sent]) => regularizationIn(sent, key)),
      keyOf: ({ Uniqueid }) => String(Uniqueid),
      words: { offline: noConnection.retryToast },
    },
  );

export const getOwnRegularizations = (account: Account, filter: ListFilter) =>
  regularizations(account, 'getRaisedRegularization', 'sequenceIdArray', filter);

export const getTeamRegularizations = (account: Account, filter: ListFilter) =>
  regularizations(account, 'getTeamRegularization', 'sortedIdArray', filter, {
    searchName: filter.name,
    selfApproval: '',
  });

/**
 * A regularization as it is now. Whether the portal's lists go by the day that is corrected or by the one on which that was
 * asked for isn't known: it is looked for in both, then among all.
 */
export const getRegularization = (
  account: Account,
  { Uniqueid, date, addedOn }: Pick<Regularization, 'Uniqueid' | 'date' | 'addedOn'>,
  ofTeam: boolean,
) => {
  // Both functions take the same arguments, so the search below is the same for either list.
  const get = ofTeam ? getTeamRegularizations : getOwnRegularizations;
  // One day as both ends narrows the list to that day: '2027-05-03' is sent as `from` and as `to`.
  // Empty text amounts to `noFilter`, which is the search among all.
  const of = (day: string) => get(account, { ...noFilter, from: day, to: day });
  // The id is made text because `keyOf` gives the keys of the rows as text too.
  return toRow(String(Uniqueid), of(date), of(dayIn(addedOn)), of(''));
};

/** How many requests of the team wait. */
export const getWaiting = ({ instituteId, userId }: Account) =>
  toLoad(
    callLeave,
    leavesScript,
    'leave_myTeamLeaveAndRegularizationCount',
    { iid: instituteId, facultyId: userId },
    (reply) => ({
      leaves: Number(reply.totalPendingLeaveCount) || 0,
      regularizations: Number(reply.totalPendingRegularizationCount) || 0,
    }),
  );
