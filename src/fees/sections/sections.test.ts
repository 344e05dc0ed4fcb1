import { toPaise, toRupees } from '@/basics';
import { amountDue, type FeeInstallment, standingOf } from './amountDue';
import {
  calculateTotalAmount,
  duePayments,
  type EntryRules,
  enterExcess,
  enterTotal,
  messageAtOpening,
  openEntries,
} from './entries';
import { feeHeadObj } from './feeHeadObj';
import { createFeeHeadObject, gatewayWiseHeadObject, payableGroups, payableHeads } from './feeHeads';
import { type Facility, feeSection, type Payer } from './sections';
import { validatedFeeHead } from './validatedFeeHead';

const accounts = (...ids: string[]) =>
  Object.fromEntries(ids.map((id) => [id, { paymentGatewayCompany: `company ${id}` }]));

const head = (id: string, headAmount: number | string, more: object = {}) => ({
  AssignedFeeUniqueID: id,
  feeHeadName: id,
  headAmount,
  amountPaid: 0,
  type: 'fee',
  typeId: 1,
  bankId: 1,
  gatewayDetails: accounts('7', '8'),
  ...more,
});

const structure = (feeHeadList: ReturnType<typeof head>[], more: object = {}) => ({
  templateTotalAmount: feeHeadList.reduce((total, { headAmount }) => total + Number(headAmount), 0),
  templateTotalPaidAmount: 0,
  streamId: 51,
  groupId: 503,
  receiptSeriesId: 3,
  feeHeadList,
  ...more,
});

/** Structure 5 may be changed, 9 must be paid in full; a deposit is part of no installment. */
const year = {
  9: structure([head('exam', 200, { bankId: 2, gatewayDetails: accounts('8', '9') })], {
    isFeeAmountEditable: '',
  }),
  5: structure([head('tuition', 100), head('library', '100.00'), head('deposit', 50, { type: 'deposit' })], {
    isFeeAmountEditable: 'yes',
  }),
};

interface Given extends Partial<Omit<EntryRules, 'section'>> {
  payer?: Payer;
  facility?: Facility;
  fees?: Parameters<typeof createFeeHeadObject>[0];
}

const rulesOf = ({
  payer = 'learner',
  facility = 'academic',
  fees = year,
  ...more
}: Given = {}): EntryRules => ({
  section: feeSection(payer, facility),
  assigned: createFeeHeadObject(fees),
  modifiable: true,
  previousExcessAmount: 0,
  ...more,
});

const installment = (more: Partial<FeeInstallment> = {}): FeeInstallment => ({
  installment_no: 1,
  balance: 300,
  ...more,
});

const amounts = ({ templates }: ReturnType<typeof openEntries>) =>
  Object.fromEntries(payableHeads(templates).map((one) => [one.feeHeadId, toRupees(one.currentPaidAmount)]));

test.each<[string, ReturnType<typeof head>[], object, object, number, boolean]>([
  ['pay what is left', [head('a', '100.5', { amountPaid: '0.25' })], {}, { a: 100.25 }, 100.25, true],
  [
    'owe less after another was overpaid',
    [head('a', 100, { amountPaid: 250 }), head('b', 100), head('c', 100)],
    { templateTotalPaidAmount: 250 },
    { a: 0, b: 50, c: 0 },
    50,
    true,
  ],
  [
    'pay nothing of a structure that is paid',
    [head('a', 100, { amountPaid: 200 }), head('b', 100)],
    { templateTotalPaidAmount: '200.00' },
    { a: 0, b: 0 },
    0,
    true,
  ],
  ['count without a total', [head('a', 100)], { templateTotalAmount: null }, { a: 100 }, 100, false],
  ["pay nothing that can't be read", [head('a', 'n/a')], { templateTotalAmount: '' }, { a: 0 }, 0, false],
])('heads %s', (_, heads, more, paid, balance, known) => {
  const [template] = createFeeHeadObject({ 1: structure(heads, { templateTotalPaidAmount: 0.25, ...more }) });
  if (!template) throw new Error('no structure');
  expect(toRupees(template.templateBalance)).toBe(balance);
  expect(template.known).toBe(known);
  expect(amounts({ templates: [template], total: 0, excess: 0 })).toEqual(paid);
});

test.each<[string, Partial<FeeInstallment>, ReturnType<typeof standingOf>['state']]>([
  ['open', { balance: '0.50', balanceFineAmount: 20 }, 'open'],
  ['paid', { balance: '0.00' }, 'paid'],
  ['paid but for its fine', { balance: 0, status: 100, balanceFineAmount: 20 }, 'fined'],
  ['without a balance', { balance: undefined, status: 100 }, 'unknown'],
  ['with an odd balance', { balance: 'n/a' }, 'unknown'],
  ['with an odd fine', { balance: 0, balanceFineAmount: 'n/a' }, 'unknown'],
])('an installment that is %s', (_, more, state) =>
  expect(standingOf({ installment_no: 1, ...more }).state).toBe(state),
);

test('one bank account receives the heads of several structures together', () => {
  const groups = gatewayWiseHeadObject(
    createFeeHeadObject({
      12: structure([head('late', 30), head('nowhere', 5, { bankId: 0 })]),
      3: structure([head('early', 20), head('other', 10, { bankId: 2 })]),
    }),
  );
  expect(groups.map(({ bankId, totalAmount }) => [bankId, toRupees(totalAmount)])).toEqual([
    ['1', 50],
    ['2', 10],
    ['', 5],
  ]);
});

const all = { tuition: 100, library: 100, deposit: 50, exam: 200 };

test.each<{ name: string; given?: Given; text: string; paid: object; says?: string }>([
  {
    name: 'fills one head after another and keeps its paise',
    text: '230.55',
    paid: { ...all, deposit: 30.55, exam: 0 },
  },
  {
    name: 'pays first what must be paid in full',
    given: { modifiable: false },
    text: '250',
    paid: { ...all, tuition: 50, library: 0, deposit: 0 },
  },
  {
    name: 'below the minimum becomes it',
    text: '150',
    paid: { ...all, deposit: 0, exam: 0 },
    says: 'Amount can not be less than 200.',
  },
  {
    name: 'below the minimum is refused in the other sections',
    given: { facility: 'hostel' },
    text: '',
    paid: all,
    says: 'Amount can not be less than 200.',
  },
  {
    name: 'has no minimum for parents',
    given: { payer: 'parent' },
    text: '150',
    paid: { ...all, library: 50, deposit: 0, exam: 0 },
  },
  {
    name: 'is cut to all that is owed',
    text: '9000',
    paid: all,
    says: 'Amount can not be greater than total balance amount.',
  },
  {
    name: 'stays where the institute lets nothing be changed',
    given: { payer: 'parent', modifiable: false },
    text: '250',
    paid: all,
    says: 'The option to modify the amount has been disabled.',
  },
  { name: 'must be an amount', text: '2-5', paid: all, says: 'Enter an amount in rupees' },
])('a total $name', ({ given, text, paid, says }) => {
  const rules = rulesOf(given);
  const { entries, message } = enterTotal(rules, openEntries(rules), text);
  expect(amounts(entries)).toEqual(paid);
  expect(message?.startsWith(says ?? '?')).toBe(says ? true : undefined);
});

test.each<{
  name: string;
  given?: Given;
  head?: string;
  text: string;
  paid: object;
  total: number;
  says?: string;
}>([
  {
    name: 'changes its head alone; the total shows whole rupees',
    text: '12.345',
    paid: { ...all, tuition: 12.35 },
    total: 362,
  },
  { name: 'of "0:00" is nothing', text: '0:00', paid: { ...all, tuition: 0 }, total: 350 },
  {
    name: 'above the balance becomes it',
    text: '101',
    paid: all,
    total: 450,
    says: 'Amount can not be greater than total amount and balance amount.',
  },
  {
    name: 'is refused without a receipt series',
    given: { fees: { ...year, 12: structure([], { receiptSeriesId: '' }) } },
    text: '50',
    paid: all,
    total: 450,
    says: 'Please add the missing receipt series',
  },
  {
    name: 'can follow the structure where the institute lets nothing be changed',
    given: { modifiable: false },
    text: '50',
    paid: { ...all, tuition: 50 },
    total: 400,
  },
  {
    name: 'is locked in a structure that must be paid in full',
    given: { modifiable: false },
    head: 'exam',
    text: '50',
    paid: all,
    total: 450,
    says: 'The option to modify the amount has been disabled.',
  },
  {
    name: 'is locked in an installment, whatever the structure says',
    given: { modifiable: false, installment: installment({ balance: 450 }) },
    text: '50',
    paid: all,
    total: 450,
    says: 'The option to modify the amount has been disabled.',
  },
  {
    name: 'takes an installment no further than its balance',
    given: { installment: installment() },
    head: 'exam',
    text: '60',
    paid: { ...all, exam: 50 },
    total: 300,
    says: 'Amount can not be greater than total amount and balance amount.',
  },
])('an entry for one head $name', ({ given, head: id = 'tuition', text, paid, total, says }) => {
  const rules = rulesOf(given);
  const { entries, message } = calculateTotalAmount(rules, openEntries(rules), id, text);
  expect(amounts(entries)).toEqual(paid);
  expect(toRupees(entries.total)).toBe(total);
  expect(message?.startsWith(says ?? '?')).toBe(says ? true : undefined);
});

test.each<[Payer, Facility, object]>([
  ['learner', 'academic', { ...all, exam: 50 }],
  ['learner', 'hostel', { ...all, exam: 50 }],
  ['learner', 'transport', { tuition: 100, library: 100, exam: 100 }],
  ['parent', 'academic', { tuition: 100, library: 100, exam: 100 }],
])('an installment of a %s in %s', (payer, facility, paid) => {
  expect(amounts(openEntries(rulesOf({ payer, facility, installment: installment() })))).toEqual(paid);
});

test.each<[string, Partial<FeeInstallment> | undefined, number, object]>([
  ['without an installment', undefined, 0, { fine: 0, due: 1000 }],
  ['with a fine', { balanceFineAmount: 50, max_fine_amount: '0' }, 0, { fine: 50, due: 1050 }],
  ['with the most a fine may be', { balanceFineAmount: 50, max_fine_amount: 30 }, 0, { fine: 30, due: 1030 }],
  [
    'with a fine that may not exceed the fee',
    { balanceFineAmount: 1500, max_fine_amount: 30, fine_not_exceed_actual_fee: 'yes' },
    0,
    { fine: 1000, due: 2000 },
  ],
  ['with some excess', { balanceFineAmount: 50 }, 300, { fine: 50, excess: 300, due: 750 }],
  ['with excess for the heads alone', { balanceFineAmount: 50 }, 1020, { excess: 1000, due: 50 }],
  ['with excess for all of it', { balanceFineAmount: 50 }, 2000, { excess: 1050, due: 0 }],
])('the amount due %s', (_, more, excess, expected) => {
  const due = amountDue(toPaise(1000), more && installment(more), toPaise(excess));
  const rupees = Object.fromEntries(Object.entries(due).map(([name, amount]) => [name, toRupees(amount)]));
  expect(rupees).toMatchObject(expected);
});

test('the fine of an installment over several bank accounts is taken once', () => {
  const late = installment({ balance: 450, balanceFineAmount: 20 });
  const payments = duePayments(openEntries(rulesOf({ installment: late })), late);
  expect(payments.map(({ due }) => toRupees(due.due))).toEqual([270, 200]);
});

test('the excess is entered within what is held and owed, and leaves with a changed amount', () => {
  const rules = rulesOf({ previousExcessAmount: toPaise(220) });
  const opened = openEntries(rules);
  expect(enterExcess(rules, opened, '221').message).toBe(
    'Amount can not be greater than previous excess amount.',
  );
  expect(enterExcess(rules, opened, '201').message).toBe(
    'Excess Amount can not be greater than assign fee head amount.',
  );
  const { entries } = enterExcess(rules, opened, '150.5');
  expect(entries.excess).toBe(15_050);
  expect(enterTotal(rules, entries, '300').entries.excess).toBe(0);
  expect(calculateTotalAmount(rules, entries, 'tuition', '50').entries.excess).toBe(0);
  const transport = rulesOf({ facility: 'transport' });
  expect(calculateTotalAmount(transport, entries, 'tuition', '50').entries.excess).toBe(15_050);
});

/** Presses the button of one group, all groups being paid as they opened. */
function press(given: Given, bankId = '1', method: Parameters<typeof validatedFeeHead>[3] = 'onlinePayment') {
  const rules = rulesOf(given);
  const group = payableGroups(openEntries(rules).templates).find((one) => one.bankId === bankId);
  if (!group) throw new Error('no such group');
  return validatedFeeHead(rules, group, amountDue(group.totalAmount, rules.installment), method);
}

const oneHead = (more: object, amount: number | string = 100) => ({
  fees: { 1: structure([head('a', amount, more)]) },
});

test.each<[string, ReturnType<typeof press>, object]>([
  [
    'less than a rupee',
    press(oneHead({}, 0.99)),
    { message: 'Kindly enter amount greater than 1 in fee head.' },
  ],
  ['a rupee', press(oneHead({}, 1)), { step: 'gateway' }],
  [
    'no bank account',
    press(oneHead({ bankId: '' }), ''),
    { message: expect.stringContaining('is not configured') },
  ],
  [
    'no gateway',
    press(oneHead({ gatewayDetails: {} })),
    { message: expect.stringContaining('different payment') },
  ],
  ['no method', press({}, '1', ''), { message: 'Please select a payment method to proceed.' }],
  ['a bank transfer', press(oneHead({ bankId: '' }), '', 'neft'), { step: 'neft' }],
])('paying with %s', (_, next, expected) => expect(next).toMatchObject(expected));

test('only the gateways of every paid head are offered', () => {
  const fees = (other: string) => ({
    1: structure([head('a', 100), head('b', 100, { gatewayDetails: accounts(other, '9') })]),
  });
  expect(press({ fees: fees('8') })).toEqual({ step: 'gateway', accounts: accounts('8') });
  expect(press({ fees: fees('10') })).toMatchObject({ step: 'refused' });
});

test("an installment's minimum is asked, but a group paid in full passes", () => {
  const late = installment({ balance: 450, is_min_amount: 'yes', minimum_amount: 220.5 });
  expect(press({ installment: late }, '2')).toMatchObject({ step: 'gateway' });
  const rules = rulesOf({ installment: late });
  const { entries } = calculateTotalAmount(rules, openEntries(rules), 'tuition', '40');
  const [group] = payableGroups(entries.templates);
  if (!group) throw new Error('nothing to pay');
  expect(validatedFeeHead(rules, group, amountDue(group.totalAmount, late), 'onlinePayment')).toEqual({
    step: 'refused',
    message: 'Kindly enter amount greater than 221 in fee head.',
  });
});

test('an installment above what is still owed is cut, and says so', () => {
  const rules = (balance: number) => rulesOf({ installment: installment({ balance }) });
  expect([450, 450.5].map((balance) => messageAtOpening(rules(balance)))).toEqual([
    undefined,
    'Amount can not be greater than total balance amount.',
  ]);
  expect(openEntries(rules(450.5)).total).toBe(45_000);
});

test('requests name only the heads that pay', () => {
  const rules = rulesOf({ installment: installment({ balance: 150.5 }) });
  const [group] = payableGroups(openEntries(rules).templates);
  expect(group && feeHeadObj(group, 'academic')).toEqual({
    5: {
      feeheadList: [
        {
          type: 'fee',
          feeHeadId: 'tuition',
          amount: '100.00',
          currentPaidAmount: 100,
          typeID: 1,
          bankId: 1,
          facility: 'academic',
        },
        {
          type: 'fee',
          feeHeadId: 'library',
          amount: '100.00',
          currentPaidAmount: 50.5,
          typeID: 1,
          bankId: 1,
          facility: 'academic',
        },
      ],
      streamId: 51,
      groupId: 503,
      templateTotalAmount: '250.00',
      templateBalance: 250,
      templateCurrentAmount: 150.5,
    },
  });
});
