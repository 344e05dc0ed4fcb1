import { makeApiCall, noConnection, orderedEntries, type Reply, toList, toLoad, type Words } from '@/api';
import { appConfig, isOneOf, snackbar, toast } from '@/basics';
import type { Account } from '@/storage';
import type { CertificateRequestRow } from './records';
import { readRequest, statuses } from './standing';

export const script = 'api-app/instructor/certificate.php';
export const pageSize = 10;

export const offline = noConnection.toast;
export const listWords = (failed: string): Words => ({
  offline,
  failed: (message = failed) => toast(message, 'long'),
});

export interface RequestFilter {
  /** One of the states; empty for all. */
  status: string;
  title: string;
  /** "YYYY-MM-DD", both or neither. */
  from: string;
  to: string;
}

export const noFilter: RequestFilter = { status: '', title: '', from: '', to: '' };

/** The loads that show the learner's requests. */
export const requestLoads = ['GetStudentCertificateRequestList', 'getTotalRequestCountForGraph'];

export const getRequests = (account: Account, { status, title, from, to }: RequestFilter) =>
  toList<CertificateRequestRow>(
    makeApiCall[account.kind],
    script,
    'GetStudentCertificateRequestList',
    (page) => ({
      iid: account.instituteId,
      pageIndex: page + 1,
      limitPerPage: pageSize,
      userId: account.userId,
      title,
      sid: '',
      status,
      application_start_date: from,
      application_end_date: to,
    }),
    {
      rows: (reply) => orderedEntries<CertificateRequestRow>(reply).map(([id, row]) => readRequest(id, row)),
      keyOf: ({ uniqueid }) => String(uniqueid),
      pageSize,
      words: listWords('Error loading certificates'),
    },
  );

/** How many requests there are in each state. */
export const getRequestCounts = (account: Account, { from, to }: RequestFilter) =>
  toLoad(
    makeApiCall[account.kind],
    script,
    'getTotalRequestCountForGraph',
    {
      iid: account.instituteId,
      application_start_date: from,
      application_end_date: to,
      userId: account.userId,
    },
    ({ data }: Reply) => {
      const counts = Object.entries(data ?? {});
      const countOf = (status: string) => Number(counts.find(([name]) => isOneOf(name, status))?.[1]) || 0;
      return Object.fromEntries(statuses.map((status) => [status, countOf(status)]));
    },
    { words: { failed: (message = '') => snackbar(message, 'long') } },
  );

/** The office keeps count of what is looked at. */
export const addPrint = (account: Account, row: CertificateRequestRow) =>
  makeApiCall[account.kind](script, 'AddCertificatePrintHistory', {
    iid: account.instituteId,
    certificate_id: row.certificateid ?? '',
    template_id: row.templateid ?? '',
    certificate_requestId: row.uniqueid,
    printedBy: account.userId,
    printedByRole: 'Student',
    source: appConfig.appVersion,
  });
