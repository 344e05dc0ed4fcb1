import {
  firstRows,
  instituteNow,
  makeApiCall,
  noConnection,
  orderedEntries,
  orderedRecords,
  type Reply,
  toList,
  toLoad,
  type Words,
} from '@/api';
import {
  appConfig,
  daysFrom,
  isOneOf,
  isSameData,
  listIn,
  type Paise,
  snackbar,
  textIn,
  toPaise,
  writeDay,
} from '@/basics';
import type { RegisteredAttempt } from '@/payments';
import type { Account, Id } from '@/storage';
import { feeSummary } from './feeSummary';
import type { HeadWiseFeeData } from './headWise/headWise';
import type { Period, TransactionFilter } from './records/periods';
import type { FeeInstallment } from './sections/amountDue';
import { createFeeHeadObject, type PayableTemplate } from './sections/feeHeads';
import type { Facility } from './sections/sections';

const feesLearner = 'api-app/fees/feesLearner.php';
const newFeesLearner = 'api-app/fees/V1/feesLearner.php';

export const feeWords: Words = {
  offline: noConnection.snackbar,
  failed: (message) => (message ? snackbar(message, 'long') : undefined),
};

/** Everything that a payment changes, by the actions of its loads and lists. */
export const feeLoads = [
  'fetchLearnerFeesDashboardCountDetails',
  'getLearnerFeesDashboardCountDetails',
  'fetchUserFeesDetailsForselectedYears',
  'getUserFeesDetailsForselectedYears',
  'FetchHeadWiseStudentFeesDetails',
  'getLearnerFeesDetails',
  'getTransactionHistoryLog',
  'getInprogressTransactionsCount',
];

const isOn = (value: unknown) => isOneOf(value, 'on');

/** What the institute lets its learners and their parents see and do with fees. */
export const getFeesConfiguration = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    feesLearner,
    'GetFeesConfiguration',
    { iid: instituteId },
    (reply) => ({
      shown: isOn(reply.display_fees_module),
      excessShown: isOn(reply.display_excess_amount_to_student),
      modifiable: isOn(reply.modify_fees_amount),
      bankRequests: isOn(reply.display_neft_dd),
      online: isOn(reply.display_payment_gateway),
    }),
    { name: 'feesConfiguration', words: feeWords },
  );

export type FeesConfiguration = ReturnType<ReturnType<typeof getFeesConfiguration>['read']>;

/** The year in a few figures. Only a learner is told of an excess. */
export const getFeeSummary = ({ kind, instituteId, learnerId, yearId }: Account) =>
  toLoad(
    makeApiCall[kind],
    kind === 'learner' ? newFeesLearner : feesLearner,
    kind === 'learner' ? 'fetchLearnerFeesDashboardCountDetails' : 'getLearnerFeesDashboardCountDetails',
    { institute_id: instituteId, aca_yr: yearId, student_id: learnerId },
    ({ data }) => ({ ...feeSummary(data), excess: toPaise(data?.excessAmount) }),
    { words: feeWords },
  );

const feesOfYear = ({ instituteId, learnerId, yearId }: Account) => ({
  iid: instituteId,
  selectedYearArray: [yearId],
  student_id: learnerId,
});

const templatesOf = ({ data }: Reply, yearId?: Id) =>
  data?.[String(yearId)] as Record<string, Reply> | undefined;

/** All fee structures and installments of the year, as the dashboard lists them. */
export const getFeeStructures = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    feesLearner,
    'getUserFeesDetailsForselectedYears',
    { ...feesOfYear(account), source: 'student_account' },
    (reply) => ({
      structures: templatesOf(reply, account.yearId) ?? {},
      installments: listIn<FeeInstallment>(reply.installments),
    }),
    { words: feeWords },
  );

export type FeeStructures = ReturnType<ReturnType<typeof getFeeStructures>['read']>;

/** A payment made outside the application, as the institute knows it. */
export interface PaymentRequestEntry {
  amount: Id;
  payment_mode?: string;
  request_status?: string;
  transactionDateReadable?: string;
  cheque_dd_number?: string;
  UTR_number?: string;
  /** JSON text: the names of the files in the folder `attachmentPath`. */
  attachment_object?: string;
  attachmentPath?: string;
}

/** What a section pays and shows. */
export interface FacilityFees {
  templates: PayableTemplate[];
  installments: FeeInstallment[];
  previousExcessAmount: Paise;
  receiptSeriesId?: Id;
  requests: PaymentRequestEntry[];
}

/**
 * The register comes in the installments' records, in a member whose name nobody knows: it is known by its rows. One that
 * stands in several installments counts once.
 */
function requestsIn(reply: Reply): PaymentRequestEntry[] {
  const isRequest = (row: unknown): row is PaymentRequestEntry =>
    typeof row === 'object' && row !== null && 'request_status' in row;
  const found = [reply, ...listIn(reply.installments)].flatMap(listIn).flatMap(listIn).filter(isRequest);
  return found.filter((row, at) => found.findIndex((one) => isSameData(one, row)) === at);
}

export const getFacilityFees = (account: Account, facility: Facility) =>
  toLoad(
    makeApiCall[account.kind],
    account.kind === 'learner' ? newFeesLearner : feesLearner,
    account.kind === 'learner'
      ? 'fetchUserFeesDetailsForselectedYears'
      : 'getUserFeesDetailsForselectedYears',
    { ...feesOfYear(account), facility, source: 'student_account' },
    (reply): FacilityFees => {
      const templates = createFeeHeadObject(templatesOf(reply, account.yearId));
      return {
        templates,
        installments: listIn(reply.installments),
        previousExcessAmount: toPaise(reply.previousExcessAmount),
        receiptSeriesId: templates[0]?.receiptSeriesId,
        requests: requestsIn(reply),
      };
    },
    { words: feeWords },
  );

/** The year's fees where the institute collects them head by head; null where it doesn't. */
export const getHeadWiseFees = ({ kind, instituteId, learnerId, yearId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/fees/V1/QuickCollect/feesHeadWiseCollection.php',
    'FetchHeadWiseStudentFeesDetails',
    { iid: instituteId, acaYear: yearId, studentId: learnerId },
    ({ data }): HeadWiseFeeData | null =>
      Object.keys(data?.installmentData ?? {}).length > 0
        ? {
            headWiseStudentInstallmentData: data.installmentData,
            headWiseStudentFeeStructureData: data.feeStructureData ?? {},
            headWiseInstallmentRulesObject: data.installmentRulesObject ?? {},
            fineCalculationObject: data.fineCalculationData ?? {},
            studentSid: data.sid ?? 0,
            studentGid: data.gid ?? 0,
          }
        : null,
    { words: { offline: feeWords.offline } },
  );

/** How many payments of the year the gateways haven't confirmed yet. */
export const getInprogressTransactionsCount = ({ kind, instituteId, learnerId, yearId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/fees/feesCollect.php',
    'getInprogressTransactionsCount',
    { institute_id: instituteId, aca_yr: yearId, student_id: learnerId },
    ({ data }) => Number(data?.totalInitiatedCount) || 0,
  );

/** The institute's own accounts at payment gateways, for fees that name none. */
export const getGatewayAccounts = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/fees/V1/Setting/feesPaymentGateway.php',
    'FetchFeesPaymentGatewayAccountList',
    { iid: instituteId, defaultPaymentGateway: true },
    ({ status, data }): Record<string, Reply> => (status === 'success' ? (data ?? {}) : {}),
  );

/** A department and semester to which the learner belongs in the year. */
export interface AssignedStreamGroup {
  departmentId: string;
  streamId: Id;
  groupId: Id;
  streamName?: string;
  groupName?: string;
}

export const getAssignedStreams = ({ kind, instituteId, learnerId, yearId }: Account) =>
  toLoad(
    makeApiCall[kind],
    '/api-app/fees/feesLearner.php',
    'getStudentAssignedStreams',
    { iid: instituteId, studentId: learnerId, academicYearList: [yearId] },
    ({ data }) =>
      Object.entries<Omit<AssignedStreamGroup, 'departmentId'>>(data?.[String(yearId)] ?? {}).map(
        ([departmentId, department]): AssignedStreamGroup => ({ ...department, departmentId }),
      ),
    // This script doesn't always say that it went well.
    { accept: () => true },
  );

/** A fee that can be paid beside those assigned. */
export interface OptionalFeeHead {
  feeStructureId: string;
  feeHeadName?: string;
  amount: Id;
  type: string;
  typeId: Id;
  facility?: string;
  gatewayDetails?: Record<string, Reply>;
}

export const getOptionalFees = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    feesLearner,
    'getDirectPaymentFeeStructure',
    { ...feesOfYear(account), considerDirectPayment: 'yes' },
    ({ data }) =>
      listIn<Record<string, { feeHeadList?: unknown }>>(data)
        .flatMap((structures) => Object.entries(structures))
        .flatMap(([feeStructureId, structure]) =>
          listIn<OptionalFeeHead>(structure?.feeHeadList).map((head) => ({
            ...head,
            feeHeadName: textIn(head.feeHeadName).trim(),
            feeStructureId,
          })),
        ),
    { words: feeWords },
  );

export interface Receipt {
  receiptId: string;
  paymentReadableDate: string;
  receiptSeriesName: string;
  receiptNo: Id;
  time: string;
  amount: Id;
  facultyName: string;
  paymentMode: string;
}

const pageSize = 10;

export const getReceipts = (
  { kind, instituteId, learnerId, yearId }: Account,
  { year = String(yearId), from, to }: Period,
) =>
  toList<Receipt>(
    makeApiCall[kind],
    feesLearner,
    'getLearnerFeesDetails',
    (page) => ({
      institute_id: instituteId,
      aca_yr: year,
      student_id: learnerId,
      receiptFilterSid: '',
      receiptFilterFromDate: from,
      receiptFilterToDate: to,
      receiptPageIndex: page + 1,
      receiptLimit: pageSize,
    }),
    {
      rows: ({ data, sortedIdArray }) =>
        orderedEntries<Receipt>({ data: data?.feesCollectionDetails, sortedIdArray }).map(
          ([id, receipt]) => ({
            ...receipt,
            receiptId: String(id),
          }),
        ),
      keyOf: ({ receiptId }) => receiptId,
      pageSize,
      endsShort: true,
      words: feeWords,
    },
  );

/** The receipt as the institute prints it. */
export const getReceiptHtml = ({ kind, instituteId, learnerId }: Account, receiptId: string) =>
  toLoad(
    makeApiCall[kind],
    'api-app/fees/quickCollect.php',
    'feesGetStudentReceiptHTML',
    { institute_id: instituteId, collectionId: receiptId, studentId: learnerId },
    ({ data }) => textIn(data?.receiptHtml),
    { words: feeWords, onReturn: false },
  );

/** One attempt to pay through a gateway. */
export interface TransactionHistoryEntry {
  orderId: Id;
  transactionId: Id;
  transactionDate: string;
  amount: Id;
  gatewaySource: string;
  transactionStatus: string;
  showCheckStatus?: string;
}

export const getTransactions = (
  { kind, instituteId, learnerId, yearId }: Account,
  { year = String(yearId), from, to, orderId, status }: TransactionFilter,
) =>
  toList<TransactionHistoryEntry>(
    makeApiCall[kind],
    'api-app/fees/feesCollect.php',
    'getTransactionHistoryLog',
    (page) => ({
      institute_id: instituteId,
      aca_yr: year,
      student_id: learnerId,
      page_index: page + 1,
      limit: pageSize,
      filter_from_date: from,
      filter_to_date: to,
      filter_name: '',
      transactionFilterOrderID: orderId,
      filter_status: status,
    }),
    {
      rows: (reply) => orderedRecords(reply),
      keyOf: (entry) => String(entry.orderId),
      pageSize,
      endsShort: true,
      words: feeWords,
    },
  );

/** What was begun since yesterday, on any device, and wasn't paid by the time the portal last heard of it. */
export async function getLatestAttempts(account: Account): Promise<RegisteredAttempt[]> {
  const today = writeDay(instituteNow());
  const lately = { from: daysFrom(today, -1), to: today, orderId: '', status: 'others' } as const;
  return (await firstRows(getTransactions(account, lately))).map(
    ({ orderId, transactionDate, amount, transactionStatus }) => ({
      orderId,
      at: transactionDate,
      amount,
      status: transactionStatus,
    }),
  );
}

/** Asks the gateway, through the portal, what became of an order. */
export const transactionStatusEnquiry = ({ kind, instituteId }: Account, orderId: Id) => ({
  path: 'api-app/fees/paymentGatewayStatusCheckAPICall.php',
  action: 'transactionStatusEnquiry',
  payload: {
    institute_id: instituteId,
    order_id: orderId,
    ...(kind === 'parent' && { source: appConfig.appVersion }),
  },
});
