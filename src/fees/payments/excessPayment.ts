import { type ApiCallResult, CommonServerLearnerAPI } from '@/api';
import { type Paise, toRupees } from '@/basics';
import type { Account, Id } from '@/storage';
import type { Contact } from './contact';

interface ExcessFees {
  /** What is paid by fee structure, each with its `receiptSeriesId`. */
  feeHeadObj: Record<string, { streamId: Id; groupId: Id; feeheadList: object[]; receiptSeriesId?: Id }>;
  excess: Paise;
  contact: Contact;
  receiptSeriesId: Id;
}

/**
 * Pays a learner's fees wholly from what was paid too much before. The portal would book it twice, so it goes
 * once: when its answer is lost, only a reload tells whether it was booked.
 */
export async function payFromExcess(account: Account, fees: ExcessFees): Promise<ApiCallResult> {
  const { feeHeadObj, excess, contact, receiptSeriesId } = fees;
  const receipt = await CommonServerLearnerAPI.makeApiCall(
    'api-app/fees/V1/FeesUtils/FeesUtils.php',
    'fetchMaxReceiptNumber',
    { iid: account.instituteId, seriesid: receiptSeriesId },
  );
  if (!receipt.success) return receipt;
  const [first] = Object.values(feeHeadObj);
  return CommonServerLearnerAPI.makeApiCallEventSave(
    'api-app/fees/V1/QuickCollect/quickCollect.php',
    'AddCollectionData',
    {
      iid: account.instituteId,
      paymentMode: 'online',
      amount: 0,
      acayr: account.yearId,
      studentId: account.learnerId,
      receiptNo: receipt.APIResult.data,
      receiptseriesId: receiptSeriesId,
      remarks: '',
      transactionId: 0,
      feeHeadObj,
      mobileNo: contact.mobileNumber,
      StudentName: contact.name,
      instiShortName: '',
      studentGroupId: first?.groupId,
      studentStreamId: first?.streamId,
      AmountFromPreviousExcess: toRupees(excess),
      ExcessAmount: '',
      selectedExcessOption: '',
      chequeDetails: '',
    },
  );
}
