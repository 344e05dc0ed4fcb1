import type { Catalogue } from '../contract';

/** What learners owe and have paid. */
export const fees: Catalogue = {
  'api-app/fees/V1/FeesUtils/FeesUtils.php': {
    fetchMaxReceiptNumber: { learner: 'iid, seriesid' },
  },
  'api-app/fees/V1/Installment/installment.php': {
    checkStudentInstallmentWiseAccess: { learner: 'institute_id, student_id, aca_yr?, InputUserId' },
  },
  'api-app/fees/V1/QuickCollect/feesHeadWiseCollection.php': {
    FetchHeadWiseStudentFeesDetails: { learner: 'iid, acaYear, studentId' },
  },
  'api-app/fees/V1/QuickCollect/quickCollect.php': {
    AddCollectionData: {
      learner: `
        iid, paymentMode=online, amount=0, acayr, studentId, receiptNo, receiptseriesId, remarks=,
        transactionId=0, feeHeadObj: record, mobileNo, StudentName, instiShortName=, studentGroupId,
        studentStreamId, AmountFromPreviousExcess, ExcessAmount=, selectedExcessOption=, chequeDetails=`,
    },
  },
  'api-app/fees/V1/Reports/IndividualStudentSummaryReports.php': {
    fetchIndividualStudentFeeSummaryReportData: {
      learner: `
        iid, aca_yr, filterAcaYr, stream_id?, group_id?, student_id, getCustomData=true, InputUserId,
        InputUserRole=learner, deviceId, apiName=fetchIndividualStudentFeeSummaryReportData,
        moduleName=fees`,
    },
  },
  'api-app/fees/V1/Setting/FeesTemplate.php': {
    getFeeStatementTemplateList: {
      learner: `
        institute_id, InputUserId, InputUserRole=learner, deviceId, apiName=getFeeStatementTemplateList,
        moduleName=fees`,
    },
  },
  'api-app/fees/V1/Setting/feesReceiptSeries.php': {
    fetchFeesReceiptSeries: {
      learner: `
        iid, filterStatus=all, InputUserId, InputUserRole=learner, deviceId,
        apiName=fetchFeesReceiptSeries, moduleName=fees`,
    },
  },
  'api-app/fees/V1/feesLearner.php': {
    fetchLearnerFeesDashboardCountDetails: { learner: 'institute_id, aca_yr, student_id' },
    InitiatePaymentGateway: {
      'learner, parent': `
        gateWayId, iid, student_id, amount, gateway, directIndirect=indirect, studentDetails: record`,
    },
    fetchUserFeesDetailsForselectedYears: {
      learner: `
        iid, selectedYearArray: list, student_id, facility=academic|hostel|other|transport,
        source=student_account`,
    },
    addTransactionData: {
      learner: [
        `
          institute_id, order_id, student_id, selectedAcaYr, amount, groupId, sid,
          gateway_source=RazorPay|Easebuzz|CCAvenue, selectedGateWayId, isDirectPayment=no, source: version,
          headWiseDistributionSource=table, installmentObj: record, feeStructureObj: record,
          openPaymentGatewayOrOrderIdResponse: record`,
        `
          institute_id, order_id, student_id, amount, gateway_source, sid, groupId, selectedGateWayId,
          selectedAcaYr, feeHeadObj: record, applicableFineAmount, fineHeadId, fineCalculationObject,
          installment_no, facility=academic|hostel|transport|other,
          openPaymentGatewayOrOrderIdResponse: record, isDirectPayment=no, source: version,
          consumedExcessAmount`,
      ],
    },
    updateTransactionData: {
      learner: [
        `
          orderId, institute_id, unique_id, transaction_id, gateway_response: record,
          transaction_status=success|failed, amount, facility=academic, source: version`,
        `
          institute_id, unique_id, transaction_id, orderId, gateway_response: text,
          transaction_status=success|failed, facility=academic|hostel|transport|other, amount,
          source: version`,
      ],
    },
  },
  'api-app/fees/fees.php': {
    GetFeesBankAccountList: { 'learner, parent': 'iid' },
    getIndividualStudentFeeSummaryReportDataForTNP: {
      faculty: 'student_id, iid, aca_yr=, stream_id=, group_id=',
    },
    getCurrentAndPreviousYearwiseStudentsListReportData: {
      learner: `
        iid, stream_id=all, acayr, filterStudentIdArr: list, uptoPreviousYearId?, parentGroup_id: list,
        paymentCategory: list, selectedFeeHeadArray: list, selectedScholarshipHeadArray: list,
        filterFromDate=, filterToDate=, pageIndex=1, limit=10`,
    },
  },
  'api-app/fees/feesCollect.php': {
    getTransactionHistoryLog: {
      learner: `
        institute_id, aca_yr, student_id, page_index, limit=10, filter_from_date, filter_to_date,
        filter_name=, transactionFilterOrderID, filter_status=success|others`,
      parent: `
        institute_id, aca_yr?, student_id, page_index, limit=10, filter_from_date, filter_to_date,
        filter_name=, transactionFilterOrderID, filter_status=success|others`,
    },
    getInprogressTransactionsCount: { 'learner, parent': 'institute_id, aca_yr, student_id' },
  },
  'api-app/fees/feesLearner.php': {
    GetFeesConfiguration: { 'learner, parent': 'iid' },
    getLearnerFeesDashboardCountDetails: { 'learner, parent': 'institute_id, aca_yr, student_id' },
    getUserFeesDetailsForselectedYears: {
      'learner, parent': 'iid, selectedYearArray: list, student_id, source=student_account',
      parent: `
        iid, selectedYearArray: list, student_id, facility=academic|hostel|transport|other,
        source=student_account`,
    },
    getDirectPaymentFeeStructure: {
      learner: 'iid, selectedYearArray: list, student_id, considerDirectPayment=yes',
      parent: 'iid, selectedYearArray, student_id, considerDirectPayment=yes',
    },
    getStudentAssignedStreams: { 'learner, parent': 'iid, studentId, academicYearList: list' },
    OpenPaymentGateway: {
      learner: [
        'gateWayId, iid, student_id, amount, gateway, facility?=academic, studentDetails: {}',
        'gateWayId, iid, student_id, amount, gateway, facility=hostel, studentDetails: {}',
      ],
      'learner, parent': `
        gateWayId, iid, student_id, amount, gateway, facility=academic|hostel|transport|other,
        studentDetails: record`,
      parent: 'gateWayId, iid, student_id, amount, gateway, studentDetails: record',
    },
    addTransactionHistory: {
      learner: [
        `
          institute_id, order_id, student_id, amount, gateway_source=RazorPay|CCAvenue, sid, groupId,
          selectedGateWayId, selectedAcaYr, feeHeadObj: record`,
        `
          institute_id, student_id, order_id, amount: number, gateway_source, sid, groupId,
          selectedGateWayId, selectedAcaYr, feeHeadObj: record,
          openPaymentGatewayOrOrderIdResponse: record, isDirectPayment=yes, facility, source: version`,
      ],
      parent: [
        `
          institute_id, order_id, student_id, amount, gateway_source, sid, groupId, selectedGateWayId,
          selectedAcaYr, feeHeadObj: record, applicableFineAmount, fineHeadId, fineCalculationObject,
          installment_no, facility=academic|hostel|transport|other,
          openPaymentGatewayOrOrderIdResponse: record, isDirectPayment=no, source: version`,
        `
          institute_id, order_id, student_id, amount, gateway_source, sid, groupId, selectedGateWayId,
          selectedAcaYr, feeHeadObj: record`,
        `
          institute_id, student_id, order_id, amount, gateway_source, sid, groupId, selectedGateWayId,
          selectedAcaYr, feeHeadObj: record, openPaymentGatewayOrOrderIdResponse: record,
          isDirectPayment=yes, facility, source: version`,
      ],
    },
    updateTransactionHistory: {
      learner: [
        `
          institute_id, unique_id, stream_id, group_id, transaction_id, no_of_times, orderId,
          gateway_response: json, fee_head_object: json, transaction_status=success|failed`,
        `
          institute_id, unique_id, transaction_id, no_of_times, orderId, gateway_response: text,
          transaction_status=success|failed, amount: number, source: version, facility`,
      ],
      'learner, parent': `
        institute_id, unique_id, transaction_id?, gateway_response: text, transaction_status?, amount?,
        source: version`,
      parent: [
        `
          institute_id, unique_id, transaction_id, orderId, gateway_response: text,
          transaction_status=success|failed, facility=academic|hostel|transport|other, amount,
          source: version`,
        `
          institute_id, unique_id, transaction_id, no_of_times, orderId, gateway_response: text,
          fee_head_object: text, transaction_status=success|failed`,
        `
          institute_id, unique_id, stream_id, group_id, transaction_id, gateway_response: text,
          fee_head_object: text, transaction_status=success|failed`,
        `
          institute_id, unique_id, transaction_id, no_of_times, orderId, gateway_response: text,
          transaction_status=success|failed, amount, source: version, facility`,
      ],
    },
    updatePaymentDetails: {
      learner: `
        iid, student_id, thirdPartyResponse: record, feeHeadObj: record, StudentName, mobileNo, acayr,
        amount, no_of_times, gatewayCompanyName=RazorPay, txnid=, email, firstname, selectedGateWayId,
        RRN=, isInstallment`,
      parent: [
        `
          iid, student_id, thirdPartyResponse, feeHeadObj: record, StudentName, mobileNo, acayr, amount,
          facility=academic|hostel|transport|other, no_of_times, gatewayCompanyName, txnid, email=,
          firstname=, RRN=, selectedGateWayId, applicableFineAmount, fineHeadId, fineCalculationObject,
          installment_no, transactionHistoryId`,
        `
          iid, student_id, thirdPartyResponse, feeHeadObj: record, StudentName, mobileNo, acayr, amount,
          no_of_times, gatewayCompanyName, txnid=, email, firstname, selectedGateWayId, RRN=,
          isInstallment`,
        `
          iid, student_id, thirdPartyResponse: record, feeHeadObj: record, StudentName, mobileNo, acayr,
          amount, gatewayCompanyName, txnid=, email, firstname, selectedGateWayId, RRN=`,
      ],
    },
    updateDirectPaymentDetails: {
      learner: `
        iid, student_id, thirdPartyResponse: record, feeHeadObj: record, StudentName, mobileNo, acayr,
        amount, templateId, typeId, groupId, streamId, type, no_of_times, gatewayCompanyName=RazorPay,
        txnid=, email, firstname, selectedGateWayId, RRN=, transactionHistoryId`,
      parent: `
        iid, student_id, thirdPartyResponse, feeHeadObj: record, StudentName, mobileNo, acayr, amount,
        templateId, typeId, groupId, streamId, type, no_of_times, gatewayCompanyName, txnid=, email,
        firstname, selectedGateWayId, RRN=, transactionHistoryId`,
    },
    getLearnerFeesDetails: {
      learner: `
        institute_id, aca_yr, student_id, receiptFilterSid=, receiptFilterFromDate, receiptFilterToDate,
        receiptPageIndex: number, receiptLimit=10`,
      parent: `
        institute_id, aca_yr, student_id, receiptFilterSid=, receiptFilterFromDate, receiptFilterToDate,
        receiptPageIndex, receiptLimit=10`,
    },
    getUserFeesDetailsForTransport: { faculty: 'student_user_id, selectedYearArray: list' },
  },
  'api-app/fees/installment.php': {
    feesGetStudentInstallmentStatus: { faculty: 'iid, acaYr, studentIdArray: list' },
    feesGetStudentPaymentStatus: { learner: 'iid, acaYr, studentId, statusBasedOn?, statusValue' },
  },
  'api-app/fees/quickCollect.php': {
    feesGetStudentReceiptHTML: { 'learner, parent': 'institute_id, collectionId, studentId' },
  },
};
