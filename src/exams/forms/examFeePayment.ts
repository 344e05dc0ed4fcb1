import { findRow, makeApiCall, type Reply, readNow, toLoad } from '@/api';
import { type Paise, sameId, toRupees } from '@/basics';
import { type GatewayAccount, gatewayAccounts, type Payment } from '@/payments';
import type { Account } from '@/storage';
import { type ExamFormItem, isPaid } from './examForms';
import { getExamFees, getExamForms, instituteOf, totalOf, words } from './requests';

const path = 'api-app/assessment/paymentGateway/paymentGateway.php';
const takenBy = ['CCAvenue', 'Easebuzz'];

/** Pays the fee of an exam form. The portal asks the gateway itself what became of the order. */
export function examFeePayment(account: Account, form: ExamFormItem, due: Paise): Payment {
  const { instituteId: institute_id, learnerId: studentId } = account;
  const amount = toRupees(due);
  return {
    due,
    title: form.exam_form_title,
    name: form.exam_form_title,
    paysFor: `exam form ${form.formId}`,
    // It may have been paid, or cost something else, since the learner saw it.
    stillDue: async () => {
      const list = getExamForms(account, { yearId: form.academic_yr ?? null, streamId: '', groupId: '' }, '');
      const now = await findRow(list, ({ formId }) => sameId(formId, form.formId));
      if (now && isPaid(now)) return false;
      return totalOf(await readNow(getExamFees(account, form))) === due;
    },
    takenBy,
    result: 'TransactionTimer',
    backTo: 'ExamFormDashboard',
    order: ({ id }) => ({
      path,
      action: 'generatePaymentOrderId',
      payload: { institute_id, selected_gateway_id: id, form_Id: form.formId, amount, studentId },
    }),
    record: ({ answer }) => answer.paymentTransaction?.insertId,
    reports: () => [],
    enquiry: ({ id, answer, gateway }, recordId) => ({
      path,
      action: 'assessmentCheckTransactionStatus',
      payload: {
        institute_id,
        order_id: id,
        gatewayName: answer.gateway ?? gateway.company,
        page_index: 1,
        limit: 10,
      },
      saidIn: gateway.company === 'CCAvenue' ? 'gatewayResponse' : 'data',
      booking: {
        path,
        action: 'updateAssessmentTransactionHistory',
        payload: { orderId: id, unique_id: recordId, institute_id, amount, formId: form.formId, studentId },
      },
    }),
  };
}

const isDefault = (account: Reply) => ['yes', 'true', '1'].includes(String(account.isDefault).toLowerCase());

/** The account that the form names; where it names none, the institute's default, or else all that can take its fee. */
function accountsFor({ paymentGatewayId }: ExamFormItem, accounts: Record<string, Reply>): GatewayAccount[] {
  const spelled = Object.entries(accounts).map(([id, account]): [string, Reply] => {
    const company = String(account.paymentGatewayCompany ?? '');
    const known = takenBy.find((name) => name.toLowerCase() === company.toLowerCase());
    return [id, { ...account, paymentGatewayCompany: known ?? company }];
  });
  const some = (wanted: (id: string, account: Reply) => boolean) =>
    gatewayAccounts(Object.fromEntries(spelled.filter(([id, account]) => wanted(id, account))), { takenBy });
  if (paymentGatewayId) return some((id) => id === String(paymentGatewayId));
  const usual = some((_, account) => isDefault(account));
  return usual.length > 0 ? usual : some(() => true);
}

export const getExamFeeAccounts = (account: Account, form: ExamFormItem) =>
  toLoad(
    makeApiCall.learner,
    'api-app/fees/feesPaymentGateway.php',
    'GetFeesPaymentGatewayAccountList',
    { iid: instituteOf(account, form), bankDetailRequired: 'true' },
    ({ data }) => accountsFor(form, data ?? {}),
    { name: `accounts for exam form ${form.formId}`, words },
  );
