import type { Catalogue } from '../contract';

/** Certificates that learners ask the office for. */
export const certificates: Catalogue = {
  'api-app/certificate/Public/publicLink.php': {
    certificateOpenPaymentGateway: {
      learner: 'iid, userId, userRole=student, gateway, gateWayId, amount',
    },
    certificateAddTransactionHistory: {
      learner: `
        institute_id, order_id, userRole=student, userId, certificateRequestId, certificateId, amount,
        gateway_source, selectedGateWayId: number, openPaymentGatewayOrOrderIdResponse: record,
        source: version`,
    },
    certificateGetIndividualCollectionDetailsPublic: {
      learner: `
        iid, certificateRequestId, configurationKey=certificate_payment_receipt_html_Student, userId,
        userRole=student`,
    },
  },
  'api-app/certificate/certificatePaymentGateways.php': {
    GetCertificatesPaymentGatewayAccountList: {
      learner: 'iid, status=active, pageIndex: null, limit=all, bankDetailRequired: false',
    },
    certificateCCAvenueGetEncodedRequest: { learner: 'iid, userRole=student, gateway_id, amount' },
    certificateCheckTransactionStatus: {
      learner: `
        gatewayName, order_id, institute_id, transactionHistoryId, certificateId, certificateRequestUID,
        userRole=student, thirdPartyResponse`,
    },
    certificateGetPaymentTransactionLogs: {
      learner: `
        institute_id, filter_status=all, filter_from_date=, filter_to_date=, erpId=, certificateRequestId,
        userRole=student, userId, pageIndex=0, limitPerPage=10`,
    },
  },
  'api-app/instructor/certificate.php': {
    GetStudentCertificateRequestList: {
      learner: `
        iid, pageIndex, limitPerPage=10, userId, title, sid=,
        status=|Pending|Approval in progress|Approved|Declined, application_start_date,
        application_end_date`,
    },
    getTotalRequestCountForGraph: {
      learner: 'iid, application_start_date, application_end_date, userId',
    },
    AddCertificatePrintHistory: {
      learner: `
        iid, certificate_id, template_id, certificate_requestId, printedBy, printedByRole=Student,
        source: version`,
    },
    certificateListForRequest: {
      learner: `
        institute_id, page_index: number, limit=10, certificate_for=student, user_id, aca_yr, title`,
    },
    AddCertificateRequest: {
      learner: `
        iid, added_by, certificateRequestDetails: record, user_role=student, sid, certificateId,
        requestType=issue, groupId?, *: file`,
    },
    generateOtpCertificateRequest: { learner: 'institute_id, userId, user_role=student' },
    VerifyCertificateOTP: { learner: 'uniqueId, userEnteredOtp: base64' },
  },
};
