import { type Call, commonWords, makeApiCall, toLoad } from '@/api';
import { listIn } from '@/basics';
import { type Account, store } from '@/storage';
import type { FeeStatementData, Institute, ReceiptSeries } from './statementData';

/** These scripts want to hear once more who asks. */
const call: Call = (path, action, payload) => {
  const { studentId, deviceId } = store.now().studentData ?? {};
  return makeApiCall.learner(path, action, {
    ...payload,
    InputUserId: studentId,
    InputUserRole: 'learner',
    deviceId,
    apiName: action,
    moduleName: 'fees',
  });
};

const more = { words: commonWords };

export const getReceiptSeries = ({ instituteId }: Account) =>
  toLoad(
    call,
    'api-app/fees/V1/Setting/feesReceiptSeries.php',
    'fetchFeesReceiptSeries',
    { iid: instituteId, filterStatus: 'all' },
    ({ data }): ReceiptSeries => data ?? {},
    more,
  );

export const getInstitute = ({ instituteId }: Account) =>
  toLoad(
    call,
    'api-app/generic_api.php',
    'getInstituteDataByIid',
    { iid: instituteId },
    ({ data }): Institute => data ?? {},
    more,
  );

/** The institute's own statement; "" where it has none. */
export const getTemplate = ({ instituteId }: Account) =>
  toLoad(
    call,
    'api-app/fees/V1/Setting/FeesTemplate.php',
    'getFeeStatementTemplateList',
    { institute_id: instituteId },
    ({ data }): string =>
      listIn<{ isDefault?: string; template_design?: string }>(data).find(
        ({ isDefault }) => isDefault === 'yes',
      )?.template_design ?? '',
    more,
  );

export const getStudentFeeSummaryReportData = (
  { instituteId, learnerId }: Account,
  { academicYear, streamId, groupId }: { academicYear: unknown; streamId?: unknown; groupId?: unknown },
) =>
  toLoad(
    call,
    'api-app/fees/V1/Reports/IndividualStudentSummaryReports.php',
    'fetchIndividualStudentFeeSummaryReportData',
    {
      iid: instituteId,
      aca_yr: academicYear,
      filterAcaYr: academicYear,
      stream_id: streamId,
      group_id: groupId,
      student_id: learnerId,
      getCustomData: 'true',
    },
    (reply): FeeStatementData => ({ ...reply, data: reply.data ?? {} }),
    more,
  );
