import { act, fireEvent } from '@testing-library/react-native';
import { type ExamForm, examFormOf, examForms } from '#portal/features/exams/examFormData';
import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { balance } from '#portal/institute/transactions';
import { createPortal, type Portal } from '#portal/portal';
import { goBack } from '@/navigation';
import { documents } from '@/platform/documents';
import { atGateway } from '@/testing/atGateway';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import { type ExamFormItem, readForm } from './examForms';

const learner = '4117';
const stateOf = (portal: Portal, formId: string) =>
  examFormOf(portal.world, formId)?.applications[learner]?.state;

const [exam, copies] = [/Semester 5 Regular Examination/, /Photocopies of answer books/];

async function pay(company: string) {
  await press('Pay');
  await press(company);
}

/** The page over the screen has a way back of its own. */
const closePage = () =>
  act(async () => {
    const [uppermost] = screen.getAllByLabelText('Back').reverse();
    if (uppermost) fireEvent.press(uppermost);
  });

async function openCopies(gatewayAccountId = '8') {
  const portal = createPortal();
  Object.assign(examFormOf(portal.world, '903') ?? {}, { gatewayAccountId });
  await openApp({ as: 'learner', at: 'ExamFormDashboard', portal });
  await press(copies);
  await said('Photocopy Fee');
  return portal;
}

test('an exam form is applied for, paid, shown and kept', async () => {
  const pages = jest.spyOn(documents, 'htmlToPdf');
  jest.spyOn(documents, 'keep').mockImplementation(async (_, name) => `Download/${name}`);
  const portal = await openApp({ as: 'learner', at: 'StudentPerformance' });
  await press('Exam Forms');
  await press(exam);
  await press('CS501 Database Management Systems', 'checkbox');
  await press('Submit');
  await said('Select atleast 2 subjects.');
  await press(/^CS502/, 'checkbox');
  expect(screen.getByRole('checkbox', { name: 'CS511 Machine Learning', disabled: true })).toBeTruthy();
  await press('Submit');
  await said('Your exam form has been submitted.');
  await press('Close');

  await press(exam);
  await said('₹ 1450.50 /-');
  await pay('CCAvenue');
  await atGateway(portal, 'paid');
  await said('Waiting to Confirm Payment');
  await said('Transaction Successful.');
  expect(balance(portal.world)).toEqual({ taken: 145_050, booked: 145_050 });
  await pass(3000);

  await press(exam);
  await said('Payment Receipt');
  await press('More');
  await press('Download Fee Receipt', 'menuitem');
  await said('Download');
  expect(pages.mock.lastCall?.[0]).toContain('Asha Kulkarni');
  await said('PDF downloaded successfully! File saved to Download/Fees_Receipt.pdf');
  await closePage();
  portal.switches.once('assessment_getTemplateList', { reply: { success: 'true', data: '' } });
  await press('More');
  await press('Download Fee Receipt', 'menuitem');
  await said(/has no design for this receipt yet/);
  await closePage();
  await press('More');
  await press('View Exam Form', 'menuitem');
  await said('CS501 Database Management Systems');
  await press('More');
  await press('Download Exam Form', 'menuitem');
  await said('Download');
  expect(pages.mock.lastCall?.[0]).toContain('<b>1450.5</b>');
});

test.each([
  'generatePaymentOrderId',
  'assessmentCheckTransactionStatus',
  'updateAssessmentTransactionHistory',
])('a payment is booked once when the answer to %s gets lost', async (action) => {
  const portal = await openCopies();
  portal.switches.once(action, 'lose');
  await pay('Easebuzz');
  await atGateway(portal, 'paid');
  await said('Transaction Successful.');
  expect(balance(portal.world)).toEqual({ taken: 30_000, booked: 30_000 });
});

test('a fee is taken once, though the list of forms could not be read anew', async () => {
  const portal = await openCopies();
  await pay('Easebuzz');
  portal.switches.once('AssessmentGetExamForm', 'refuse', 9);
  await atGateway(portal, 'paid');
  await said('Transaction Successful.');
  await pass(3000);
  await press(copies);
  await pay('Easebuzz');
  await said('The portal refused this request.');
  expect(balance(portal.world)).toEqual({ taken: 30_000, booked: 30_000 });
});

test.each<[string, (form: ExamForm | undefined, forms: ExamForm[]) => unknown]>([
  [
    'was paid on another device',
    (form, forms) => {
      Object.assign(form?.applications[learner] ?? {}, { state: 'Payment Completed' });
      // It may stand on a later page of the list.
      const others = Array.from({ length: 10 }, (_, at) => ({
        ...form,
        id: `other ${at}`,
        applications: {},
      }));
      forms.unshift(...(others as ExamForm[]));
    },
  ],
  ['has been changed', (form) => Object.assign(form?.heads[0] ?? {}, { amount: 50_000 })],
])('a fee that %s meanwhile is not taken', async (_, happens) => {
  const portal = await openCopies();
  await screen.findByRole('button', { name: 'Pay' });
  happens(examFormOf(portal.world, '903'), examForms(portal.world));
  await pay('Easebuzz');
  await said('Please see what is left to pay.');
  expect(sent(portal, 'generatePaymentOrderId')).toEqual([]);
});

test('a fee of which a part cannot be read is not paid without that part', async () => {
  const portal = await openApp({ as: 'learner', at: 'ExamFormDashboard' });
  const data = {
    1: { headName: 'Photocopy Fee', amount: '300' },
    2: { headName: 'Postage', amount: 'Rs. 50' },
  };
  portal.switches.once('assessment_GetAssignExamFeeHeadsToStudent', { reply: { success: 'true', data } });
  await press(copies);
  await said('Postage');
  expect(screen.getAllByText('Not known')).toHaveLength(2);
  expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull();
});

test('a payment whose page was closed is confirmed later', async () => {
  const portal = await openCopies();
  await pay('Easebuzz');
  await atGateway(portal, 'paid', { lost: true });
  await said('Your payment of ₹ 300.00 is confirmed.');
  expect(stateOf(portal, '903')).toBe('Payment Completed');
});

test('what nobody confirms in ten minutes has not failed, and is not offered again', async () => {
  const portal = await openCopies();
  gatewayPatience(portal.world).enquiries = 1000;
  await pay('Easebuzz');
  await atGateway(portal, 'paid');
  await said('Waiting to Confirm Payment');
  await pass(620_000);
  await said('Not confirmed yet');
  await press('Go Back');
  await press(copies);
  await pay('Easebuzz');
  await said('An earlier payment is not confirmed yet');
  gatewayPatience(portal.world).enquiries = 0;
  await press('Wait');
});

test.each([
  ['Easebuzz', '8', 'cancelled', 'The payment was cancelled.'],
  ['CCAvenue', '9', 'cancelled', 'The payment was cancelled.'],
  ['CCAvenue', '9', 'failed', 'The bank has declined the payment.'],
] as const)(
  'a payment by %s (account %s) that was %s is no success',
  async (company, account, end, message) => {
    const portal = await openCopies(account);
    await pay(company);
    await atGateway(portal, end);
    await said('Transaction Failed.');
    expect(screen.getByText(message)).toBeTruthy();
    expect(stateOf(portal, '903')).toBe('Payment Configured');
  },
);

test('a form that arrived counts as sent though its answer got lost; one that did not stays as it was filled in', async () => {
  for (const mishap of ['lose', 'fail'] as const) {
    const portal = await openApp({ as: 'learner', at: 'ExamFormDashboard' });
    await press(/Semester 6 Regular Examination/);
    await screen.findByRole('checkbox', { name: 'CS601 Compiler Construction', checked: true });
    portal.switches.once('assessmentAddStudentExamFormResponse', mishap);
    await press('Submit');
    await said(mishap === 'lose' ? 'Success' : /^No answer came/);
    expect(stateOf(portal, '902')).toBe(mishap === 'lose' ? 'Submitted' : undefined);
  }
});

test('a choice that another device has sent meanwhile is asked about, and never taken for this one', async () => {
  const portal = await openApp({ as: 'learner', at: 'ExamFormDashboard' });
  await press(/Semester 6 Regular Examination/);
  await screen.findByRole('checkbox', { name: 'CS601 Compiler Construction', checked: true });
  const applications = examFormOf(portal.world, '902')?.applications as ExamForm['applications'];
  const theirs = { state: 'Submitted', subjects: { 999: ['1'] }, at: new Date() } as const;
  const sendElsewhere = () => Object.assign(applications, { [learner]: theirs });
  const { push } = portal.log;
  portal.log.push = (...entries) => {
    if (entries.some(({ action }) => action === 'assessmentAddStudentExamFormResponse')) sendElsewhere();
    return push.apply(portal.log, entries);
  };
  portal.switches.once('assessmentAddStudentExamFormResponse', 'fail');
  await press('Submit');
  await said(/^No answer came/);
  await pass(5000);
  await press('Submit');
  await said('Changed in the meantime');
  await press('Not yet');
  expect(sent(portal, 'assessmentAddStudentExamFormResponse')).toHaveLength(1);
  expect(applications[learner]).toEqual(theirs);
});

test('a form that arrived is not sent again, though at first nobody could tell', async () => {
  const portal = await openApp({ as: 'learner', at: 'ExamFormDashboard' });
  await press(/Semester 6 Regular Examination/);
  await screen.findByRole('checkbox', { name: 'CS601 Compiler Construction', checked: true });
  portal.switches.once('assessmentAddStudentExamFormResponse', 'lose');
  portal.switches.once('GetAssessmentExamFormResponseDetails', { slow: 1 });
  portal.switches.once('GetAssessmentExamFormResponseDetails', 'fail', 4);
  await press('Submit');
  await said(/^No answer came/);
  await pass(5000);
  await press('Submit');
  await said('Success');
  expect(sent(portal, 'assessmentAddStudentExamFormResponse')).toHaveLength(1);
});

test('forms are found by title, year and department, and some open only when fees are paid', async () => {
  const portal = await openApp({ as: 'learner', at: 'ExamFormDashboard' });
  await press(/Improvement Examination/);
  await said('Please pay 100 % of your fees before you fill in this form.');
  portal.switches.once('feesGetStudentPaymentStatus', {
    reply: { success: 'true', paymentStatus: 'completed' },
  });
  await press(/Improvement Examination/);
  await screen.findByRole('button', { name: 'Submit' });
  await act(async () => void goBack());
  await press('Academic Year, 2026-27');
  await press('2025-26', 'option');
  await press('Department, Select Department');
  await press('Computer Engineering', 'option');
  await press('Semester/ Group, Select Group');
  await press('Semester 4', 'option');
  await said('Semester 4 Regular Examination');
  await press('Semester/ Group, Semester 4');
  await press('Semester 3', 'option');
  await said('Result not found.');
});

test('the state of a form is known as a number, too', () => {
  expect(readForm({ form_status: 1 } as unknown as ExamFormItem).form_status).toBe('1');
});
