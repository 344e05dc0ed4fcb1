import type { PickedFile } from '@/platform/files';
import type { Id } from '@/storage';
import type { AmountDue, FeeInstallment } from '../sections/amountDue';

/** What a payment made outside the application is for. */
export interface BankRequest {
  kind: 'neft' | 'dd';
  due: AmountDue;
  /** As `feeHeadObj` gives them. */
  heads: Record<string, { streamId: Id; groupId: Id }>;
  installment?: FeeInstallment;
}

/** What the payer tells about it. */
export interface Draft {
  /** "neft", "rtgs", "dd" or "cheque". */
  type: string;
  number: string;
  /** "YYYY-MM-DD" */
  date: string;
  drawee: string;
  images: PickedFile[];
}

export const emptyDraft: Draft = { type: '', number: '', date: '', drawee: '', images: [] };

/** A transfer, or a paper handed to the accounts office. */
export const forms = {
  neft: {
    title: 'NEFT/RTGS',
    instructions:
      'If you want to pay fees using NEFT/ RTGS, please make the transaction and then enter the details of the transactions below and click on Submit button. The details of the NEFT/ RTGS will be displayed in the register below. The accounts department will create the Receipt against this transaction once they are able to reconcile this entry in their Bank Statement.',
    note: 'It may take up to 10 working days for the Receipt to be generated.',
    typeLabel: 'NEFT/ RTGS',
    types: [
      { value: 'neft', label: 'NEFT' },
      { value: 'rtgs', label: 'RTGS' },
    ],
    numberLabel: 'UTR Number',
    numberPlaceholder: 'Enter UTR Number',
    numberUsed: 'The UTR Number is already used.',
    numberMissing: 'Kindly enter UTR Number.',
    dateMissing: 'Kindly select transaction date.',
    hasDrawee: false,
  },
  dd: {
    title: 'DD/ Cheque',
    instructions:
      'If you want to pay fees using Cheque or DD, please enter the details of the Cheque/ DD below and click on submit button. The details of the Cheque/ DD will be displayed in the Register below. Submit the Cheque/ DD to the accounts office of the institute.',
    note: 'Receipt will be generated on the realization of the instrument. It may take up to 8 working days for the Receipt to be generated.',
    typeLabel: 'Cheque/ DD',
    types: [
      { value: 'dd', label: 'DD' },
      { value: 'cheque', label: 'Cheque' },
    ],
    numberLabel: 'Cheque/ DD Number',
    numberPlaceholder: 'Enter DD/Cheque Number',
    numberUsed: 'The Cheque Number is already used.',
    numberMissing: 'Kindly enter Cheque / DD Number.',
    dateMissing: 'Kindly select transaction date',
    hasDrawee: true,
  },
};
