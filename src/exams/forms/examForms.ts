import { textIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

/** An exam form as the portal lists it for the learner. */
export interface ExamFormItem {
  formId: Id;
  iid?: Id;
  exam_form_title: string;
  /** Such as "Open". */
  status: string;
  /** "1" while the form can be filled in. */
  form_status: string;
  /** How far the learner is: empty, "Submitted", "Payment Configured" or "Payment Completed". */
  feeStatus?: string;
  acceptFormType?: string;
  academicYearText?: string;
  academic_yr?: Id;
  editable_valid_from?: string;
  editable_valid_to?: string;
  /** The same as words. */
  validity?: string;
  appliedOn?: string;
  streamText?: string;
  grouptext?: string;
  sid?: Id;
  group_id?: Id;
  sem_number?: Id;
  /** "no" opens the form whatever fees are owed. */
  allowFeeRestriction?: string;
  restrictionType?: string;
  restrictionValue?: Id;
  lockSubjectSelection?: string;
  subjectAutoSelect?: string;
  subjectMinLimit?: Id;
  subjectMaxLimit?: Id;
  /** The account through which its fee is paid. */
  paymentGatewayId?: Id;
}

const states = ['Submitted', 'Payment Configured', 'Payment Completed'];

/** With its states as they are known here, whatever letters or numbers they come in. */
export const readForm = (form: ExamFormItem): ExamFormItem => {
  const state = states.find((one) => one.toLowerCase() === textIn(form.feeStatus).toLowerCase());
  return { ...form, form_status: textIn(form.form_status), ...(state && { feeStatus: state }) };
};

type Progress = Pick<ExamFormItem, 'feeStatus' | 'acceptFormType' | 'form_status'>;

/** Where the learner stands with a form, in a word. */
export function progressOf({ feeStatus, acceptFormType, form_status }: Progress): {
  word: string;
  tone: Tone;
} {
  if (feeStatus === '') return { word: 'Yet to Apply', tone: 'amber' };
  if (
    feeStatus === 'Payment Configured' ||
    (feeStatus === 'Submitted' && acceptFormType === 'withoutApproval')
  )
    return { word: 'Yet to Pay', tone: 'amber' };
  if (feeStatus === 'Submitted') return { word: 'Applied', tone: 'blue' };
  return { word: 'Completed', tone: form_status === '2' ? 'quiet' : 'green' };
}

/** What a form shows: the choice of subjects, that choice to read, its fees to pay, or its fees to read. */
export type FormView = 'choose' | 'form' | 'pay' | 'fees';

export function firstView({ feeStatus, acceptFormType }: Progress): FormView {
  if (feeStatus === 'Payment Configured') return 'pay';
  if (feeStatus === 'Payment Completed') return 'fees';
  if (feeStatus === 'Submitted') return acceptFormType === 'withoutApproval' ? 'fees' : 'form';
  return 'choose';
}

export const isPaid = ({ feeStatus }: Progress) => feeStatus === 'Payment Completed';

export function titleOf(form: Progress, view: FormView) {
  if (view === 'choose') return 'Exam Form';
  if (view === 'pay') return 'Payment';
  return view === 'fees' && isPaid(form) ? 'Payment Receipt' : 'View Exam Form';
}
