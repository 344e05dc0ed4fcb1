import { makeApiCall, noConnection, orderedRecords, toList, toLoad } from '@/api';
import { textIn, toast } from '@/basics';
import type { LinkedInstitutes } from '@/institute';
import type { Account, Id } from '@/storage';

/** One copy lent to the user. */
export interface IssuedResource {
  resource_copy_id?: Id;
  /** The same in the lists of the own institute. */
  uniqueId?: Id;
  /** "issued", "returned" or another state of the loan. */
  status?: string;
  title: string;
  author?: string;
  resourseInstituteName?: string;
  /** The institute that owns the copy. */
  resourceIID?: Id;
  resourcePeriodicalType?: string;
  resource_attachmentData?: string[];
  /** The same in the lists of the own institute. */
  Attachment?: string[];
  attachmentPath?: string;
  accession_series?: string;
  issued_date?: string;
  dueDate?: string;
  return_date?: string;
  /** Missing for a copy that was never renewed. */
  renewal_date?: string;
  fine_amount?: Id;
  collected_fine?: Id;
  /** For staff: what a copy that is out and was never renewed costs by now. */
  late_fine?: Id;
  policyName?: string;
}

/** A copy in the list of the own institute, which tells more. */
export interface LoanHere extends IssuedResource {
  /** Stands for the state of a renewed copy. */
  renewal?: string;
  /** Under which rules it is lent. */
  policy?: string;
}

export const copyOf = ({ resource_copy_id, uniqueId }: IssuedResource) => resource_copy_id ?? uniqueId;
const keyOf = (loan: IssuedResource) => [copyOf(loan), loan.title, loan.issued_date].join(' ');

const words = {
  offline: noConnection.wrongToast,
  failed: toast('Something went wrong, please try again after some time.'),
};

const script = 'api-app/library/learner.php';
const staffScript = 'api-app/library/instructor.php';

/** Counts and fines; the fines in rupees, as the library adds them up. */
export const getAccountFigures = (account: Account, linked: LinkedInstitutes | undefined, role: string) =>
  toLoad(
    makeApiCall[account.kind],
    script,
    'getLibraryDashboardCount',
    { iid: account.instituteId, facultyId: account.userId, role, iidArray: linked?.ids ?? [] },
    (reply) => ({
      issued: Number(reply.issued_resource_count) || 0,
      renewed: Number(reply.MyRenewed) || 0,
      returned: Number(reply.MyReturned) || 0,
      fine: Number(reply.total_fine) || 0,
      owed: Number(reply.remaining_fine) || 0,
      paid: Number(reply.collected_fine) || 0,
    }),
    { when: linked !== undefined, words },
  );

export type AccountFigures = ReturnType<ReturnType<typeof getAccountFigures>['read']>;

export const getIssued = (account: Account, linked: LinkedInstitutes | undefined) =>
  toList<IssuedResource, number>(
    makeApiCall[account.kind],
    script,
    'GetAllMyIssuedResourceList',
    (page) => ({
      iid: account.instituteId,
      pageIndex: page + 1,
      limitPerPage: 10,
      userId: account.userId,
      role: account.kind === 'faculty' ? 'faculty' : 'student',
      iidArray: linked?.ids ?? [],
    }),
    {
      rows: (reply) => orderedRecords<IssuedResource>(reply),
      keyOf,
      total: ({ totalRecords }) => Number(totalRecords),
      beside: ({ totalRecords }) => Number(totalRecords),
      pageSize: 10,
      when: linked !== undefined,
      onReturn: false,
    },
  );

const forLearner = (loan: IssuedResource): LoanHere => ({ ...loan, policy: loan.policyName });

const forStaff = (loan: IssuedResource): LoanHere => ({
  ...loan,
  renewal: textIn(loan.renewal_date).trim() ? 'Renewal' : undefined,
  ...(loan.status === 'issued' &&
    loan.renewal_date === undefined &&
    loan.late_fine !== undefined && { fine_amount: loan.late_fine }),
});

/** Those of the own institute alone. */
export const getIssuedHere = (account: Account) => {
  const isStaff = account.kind === 'faculty';
  return toList<LoanHere>(
    makeApiCall[account.kind],
    isStaff ? staffScript : script,
    'GetAllMyIssuedResourceList',
    (page) => ({
      iid: account.instituteId,
      pageIndex: page + 1,
      limitPerPage: 10,
      userId: account.userId,
      role: isStaff ? 'teaching' : 'student',
    }),
    {
      rows: (reply) => orderedRecords<IssuedResource>(reply).map(isStaff ? forStaff : forLearner),
      keyOf,
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize: 10,
    },
  );
};

/** The institute's general rules, as HTML; staff read them on a page of their own from the staff's script. */
export const getRules = (account: Account, onOwnPage = false) =>
  toLoad(
    makeApiCall[account.kind],
    onOwnPage && account.kind === 'faculty' ? staffScript : script,
    'GetInstituteLibraryRules',
    { iid: account.instituteId },
    ({ data }): string => textIn(data?.general?.rule_description),
    { words },
  );

/** How much the library holds, for those who run it. */
export const getStockFigures = (account: Account) =>
  toLoad(
    makeApiCall.faculty,
    staffScript,
    'getLibraryDashboardCount',
    { iid: account.instituteId, facultyId: account.userId, role: 'teaching' },
    (reply) => ({
      resources: Number(reply.resources_count) || 0,
      eResources: Number(reply.e_resource_count) || 0,
      issued: Number(reply.issued_resource_count) || 0,
    }),
    { words },
  );
