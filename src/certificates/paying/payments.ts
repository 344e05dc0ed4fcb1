import { findRow, makeApiCall, noConnection, toLoad } from '@/api';
import {
  documentFields,
  fillDocument,
  learnerNames,
  readDay,
  readRupees,
  sameId,
  textIn,
  writeDay,
} from '@/basics';
import { type FeeService, type ServiceFee, serviceFeePayment, toTransactionLog } from '@/payments';
import type { Account, Id } from '@/storage';
import type { CertificateFee, CertificateRequestRow } from '../records';
import { getRequests, noFilter } from '../requests';

const gateways = 'api-app/certificate/certificatePaymentGateways.php';
const register = 'api-app/certificate/Public/publicLink.php';

export const certificateService: FeeService = {
  title: 'certificate',
  role: 'student',
  accounts: [gateways, 'GetCertificatesPaymentGatewayAccountList'],
  accountsWanted: { pageIndex: null, limit: 'all', bankDetailRequired: false },
  encodedOrder: [gateways, 'certificateCCAvenueGetEncodedRequest'],
  order: [register, 'certificateOpenPaymentGateway'],
  record: [register, 'certificateAddTransactionHistory'],
  enquiry: [gateways, 'certificateCheckTransactionStatus'],
  enquiryWanted: { thirdPartyResponse: {} },
  handler: 'api-app/certificate/certificate_pg_resp_handler.php',
  result: 'CertificateTransactionTimer',
  backTo: 'CertificateList',
};

export const askedFor = (
  { instituteId }: Account,
  { certificateId, requestId }: Pick<CertificateFee, 'certificateId' | 'requestId'>,
): Pick<ServiceFee, 'instituteId' | 'asked'> => ({
  instituteId,
  asked: { certificateId, certificateRequestUID: requestId },
});

/** It may have been paid, declined or changed since the learner saw it. The portal lists requests by their day. */
async function isStillDue(account: Account, { requestId, appliedOn, due, isDeclined }: CertificateFee) {
  const sent = readDay(appliedOn);
  const day = sent ? writeDay(sent) : '';
  const list = getRequests(account, { ...noFilter, from: day, to: day });
  const now = await findRow(list, ({ uniqueid }) => sameId(uniqueid, requestId));
  if (now?.payment_status === 'success' || (now?.status === 'Declined' && !isDeclined)) return false;
  const fee = readRupees(now?.amount);
  return fee === undefined || fee === due;
}

export function certificatePayment(account: Account, fee: CertificateFee) {
  const { certificateId, requestId: certificateRequestId, due } = fee;
  return serviceFeePayment(account, certificateService, {
    due,
    name: fee.title,
    stillDue: () => isStillDue(account, fee),
    log: getTransactionLogs(account, { uniqueid: certificateRequestId }),
    recorded: { certificateRequestId, certificateId },
    ...askedFor(account, fee),
  });
}

export const getTransactionLogs = ({ instituteId, userId }: Account, { uniqueid }: { uniqueid?: Id }) =>
  toTransactionLog(makeApiCall.learner, gateways, 'certificateGetPaymentTransactionLogs', {
    institute_id: instituteId,
    filter_status: 'all',
    filter_from_date: '',
    filter_to_date: '',
    erpId: '',
    certificateRequestId: uniqueid ?? 0,
    userRole: 'student',
    userId,
    pageIndex: 0,
    limitPerPage: 10,
  });

const receiptRules = {
  fields: { ...documentFields, ...learnerNames, admission_number: 'admissionNumber' },
  logo: 'Organisation_logo',
};

/** Under this number the portal keeps what the institute itself has written about the learner. */
const ownFields = 28946;

/** The receipt on the institute's design; "" where it has none. */
export const getReceipt = ({ instituteId, userId }: Account, { uniqueid }: CertificateRequestRow) =>
  toLoad(
    makeApiCall.learner,
    register,
    'certificateGetIndividualCollectionDetailsPublic',
    {
      iid: instituteId,
      certificateRequestId: uniqueid,
      configurationKey: 'certificate_payment_receipt_html_Student',
      userId,
      userRole: 'student',
    },
    ({ data = {} }) =>
      fillDocument(
        textIn(data.designTemplate).trim(),
        { ...data, ...data.studentCustomData?.[ownFields]?.customData },
        receiptRules,
      ),
    { words: { offline: noConnection.toast } },
  );
