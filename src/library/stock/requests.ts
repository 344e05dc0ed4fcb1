import { acceptStatus, makeApiCall, noConnection, type Reply, toList, toLoad } from '@/api';
import { isSameData, listIn, snackbar, textIn } from '@/basics';
import type { CaptionedFigure } from '@/components';
import type { Account, Id } from '@/storage';

const script = 'api-app/library/stockVerification.php';
const call = makeApiCall.faculty;

const offline = noConnection.snackbar;
/** The portal's own reason, or the usual words. */
export const reasons = {
  offline,
  failed: (message?: string) =>
    snackbar(message || 'Something went wrong, please try again after a while ...', 'long'),
};

/** One count of the library's stock. */
export interface Verification {
  uniqueId: Id;
  stock_verification_name: string;
  start_datetime?: string;
  start_by_name?: string;
  last_verified_by_name?: string;
  resourcesCount?: { totalScanned?: Id };
  stock_verification_status?: string;
}

export const isCompleted = ({ stock_verification_status }: Verification) =>
  textIn(stock_verification_status).toLowerCase() === 'completed';

export const verificationsAction = 'getDashboardStockVerification';

export const getVerifications = ({ instituteId }: Account) =>
  toLoad(
    call,
    script,
    verificationsAction,
    { iid: instituteId },
    ({ data }): Verification[] =>
      Object.entries((data ?? {}) as Record<string, object>).map(
        ([uniqueId, record]) => ({ ...record, uniqueId }) as Verification,
      ),
    { accept: acceptStatus, words: { offline } },
  );

export const saveVerification = ({ instituteId, userId }: Account, name: string, uniqueId?: Id) =>
  call(
    script,
    uniqueId === undefined ? 'addLibraryResourceStockVerification' : 'updateLibraryResourceStockVerification',
    {
      iid: instituteId,
      facultyId: userId,
      ...(uniqueId !== undefined && { uniqueId }),
      stock_verification_name: name,
    },
  );

export const deleteVerification = ({ instituteId }: Account, uniqueId: Id) =>
  call(script, 'deleteLibraryResourceStockVerification', { iid: instituteId, uniqueId });

export interface ScannedCode {
  code: string;
  /** The accession series that it belongs to; empty when none is chosen. */
  series: Id;
  seriesName?: string;
}

export const addScan = (
  { instituteId, userId }: Account,
  verificationId: Id,
  { code, series }: ScannedCode,
) =>
  call(script, 'addScannedResourceInStockVerification', {
    iid: instituteId,
    facultyId: userId,
    library_resource_stock_verification_id: verificationId,
    barcode_text: code,
    selectedAccessionsKey: series,
  });

const countLabels = {
  TotalResource: 'Total',
  VerifiedResource: 'Verified',
  NewlyFoundResource: 'Newly Found',
  IssuedResource: 'Issued',
  MissingResource: 'Missing',
} as const;

const readCounts = (record?: Reply): CaptionedFigure[] | undefined =>
  record
    ? Object.entries(countLabels).map(([field, label]) => ({ label, value: Number(record[field]) || 0 }))
    : undefined;

export const countsAction = 'getStockVerificationCount';

export const getCounts = ({ instituteId }: Account, verificationId: Id) =>
  toLoad(
    call,
    script,
    countsAction,
    { iid: instituteId, stock_verification_id: verificationId },
    ({ data }) => readCounts(listIn<Reply>(data)[0]),
    { words: { offline, failed: (message) => (message ? snackbar(message, 'long') : undefined) } },
  );

export interface ScanFilter {
  title: string;
  author: string;
  accessionNumber: string;
  series: Id[];
  departments: Id[];
  locations: Id[];
  /** The member of staff who scanned. */
  scannedBy: Id;
  from: string;
  to: string;
  status: string;
}

export const noFilter: ScanFilter = {
  title: '',
  author: '',
  accessionNumber: '',
  series: [],
  departments: [],
  locations: [],
  scannedBy: '',
  from: '',
  to: '',
  status: '',
};

const written = (filter: ScanFilter) => ({
  searchTitle: filter.title,
  searchAuthor: filter.author,
  searchAccessionNumber: filter.accessionNumber,
  searchseries: filter.series,
  streams: filter.departments,
  searchlocation: filter.locations,
  searchType: [],
  searchresourcecategory: [],
  searchinvoice: [],
  scanned_by: filter.scannedBy,
  fromDate: filter.from,
  toDate: filter.to,
  verificationStatus: filter.status,
  isFilterApply: !isSameData(filter, noFilter),
  accessionsSeries: filter.accessionNumber,
});

export interface ScannedResource {
  title: string;
  verification_status?: string;
  author?: string;
  /** Separated by commas. */
  publisher?: string;
  accessionnumber?: string;
  resourceAttachment?: string[];
  resourceAttachmentPath?: string;
  added_by_name?: string;
  added_datetime?: string;
}

export const scannedAction = 'getStockVerificationScannedResourceList';

export const getScanned = ({ instituteId }: Account, verificationId: Id, filter: ScanFilter) =>
  toList<ScannedResource, { counts?: CaptionedFigure[]; total: number }>(
    call,
    script,
    scannedAction,
    (page) => ({
      iid: instituteId,
      uniqueId: verificationId,
      pageIndex: String(page + 1),
      limitPerPage: '20',
      filterData: written(filter),
    }),
    {
      accept: acceptStatus,
      rows: ({ data }) => listIn<ScannedResource>(data),
      // Their keys may begin anew on each page.
      keyOf: ({ accessionnumber, title, added_datetime }) =>
        [accessionnumber, title, added_datetime].map(textIn).join(' ').trim(),
      total: ({ totalCount }) => Number(totalCount),
      beside: ({ stockVerificationCount, totalCount }) => ({
        counts: readCounts(stockVerificationCount),
        total: Number(totalCount) || 0,
      }),
      pageSize: 20,
      words: { offline, failed: (message) => (message ? snackbar(message, 'long') : undefined) },
    },
  );

export const markInProcess = ({ instituteId, userId }: Account, verificationId: Id) =>
  call(script, 'stockVerificationMarkAsInProcess', {
    iid: instituteId,
    facultyId: userId,
    stock_verification_id: verificationId,
  });

export const completeVerification = ({ instituteId, userId }: Account, verificationId: Id) =>
  call(script, 'changeStockVerificationCompletedStatus', {
    iid: instituteId,
    facultyId: userId,
    library_resource_stock_verification_id: verificationId,
  });
