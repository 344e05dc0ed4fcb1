import { act, fireEvent, waitFor, within } from '@testing-library/react-native';
import {
  excessAmounts,
  feeStructures,
  feeSwitches,
  installments,
  optionalFees,
} from '#portal/features/fees/feeData';
import { sentPaymentRequests } from '#portal/features/fees/paymentRequests';
import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { gatewayOrders } from '#portal/institute/gateways';
import { balance } from '#portal/institute/transactions';
import { createPortal, type Portal } from '#portal/portal';
import type { World } from '#portal/world';
import { reload } from '@/api';
import { go, goToTab, resetTo } from '@/navigation';
import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { atGateway } from '@/testing/atGateway';
import { when } from '@/testing/besideOthers';
import { openApp, reopenApp, screen, sent, setAppState } from '@/testing/openApp';
import { pass, pickDay, press, said } from '@/testing/press';

const openTab = (tab: string, portal = createPortal()) =>
  openApp({ as: 'learner', at: 'FeesBottomNavigator', params: { screen: tab }, portal });

/** Types letter by letter, and leaves the field when told to. */
async function type(label: string, text: string, { leave = true } = {}) {
  const field = await screen.findByLabelText(label);
  for (let length = 1; length <= text.length; length++)
    await act(async () => void fireEvent.changeText(field, text.slice(0, length)));
  if (leave) await act(async () => void fireEvent(field, 'blur'));
}

/** One of several buttons with the same name. */
async function pressOne(name: string, at: number) {
  const button = (await screen.findAllByRole('button', { name, disabled: false })).at(at);
  if (!button) throw new Error(`there is no ${name} at ${at}`);
  await act(async () => void fireEvent.press(button));
}

/** Opens a head on the dashboard to be paid; the last button of that name is the tab's. */
async function payHead(at: number) {
  const buttons = () => screen.getAllByRole('button', { name: 'Pay', disabled: false });
  await waitFor(() => expect(buttons().length).toBeGreaterThan(1));
  await pressOne('Pay', at);
}

/** Pays on the gateway's page, waits until the portal knows, and goes back. */
async function payAtGateway(portal: Awaited<ReturnType<typeof openApp>>) {
  await atGateway(portal, 'paid');
  await pass(20_000);
  await screen.findByText('Transaction Successful.');
  await press('Go Back');
}

const lastPrinted = async () => atob(await files.readBase64(documents.standIn.printed.at(-1) ?? ''));

const balanceOf = (portal: Awaited<ReturnType<typeof openApp>>, id: string) => {
  const head = feeStructures(portal.world)
    .flatMap(({ heads }) => heads)
    .find((one) => one.id === id);
  return head && (head.amount - head.paid) / 100;
};

test('an installment with its fine is paid, partly from the excess, which is offered once', async () => {
  const portal = await openTab('InstallmentScreen');
  await press('Transport Fees');
  await press('Pay Installment 2');
  await press(/^Use previous excess amount/, 'checkbox');
  await type('Excess amount to use', '300.5');
  await press('Pay (₹ 1700/-)');
  await screen.findByText(/^Please apply the excess amount first/);
  await press('Apply');
  await press('Pay (₹ 1399.50/-)');
  await press('RazorPay');
  await payAtGateway(portal);

  expect(balance(portal.world)).toEqual({ taken: 139_950, booked: 139_950 });
  await screen.findByText('Happy with the App ?');
  await press('Close');
  expect(balanceOf(portal, '81308')).toBe(0);
  await press('Hostel Fees');
  await screen.findByRole('checkbox', { name: 'Use previous excess amount: ₹ 899.50' });

  await act(() => goToTab('TransactionHistoryScreen'));
  await screen.findByText('RazorPay : Status - Success');
});

test('what gets confirmed while the next payment is being chosen is not offered again', async () => {
  const portal = await openTab('InstallmentScreen');
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  await press('Easebuzz');
  await atGateway(portal, 'paid', { lost: true });
  await press('Check Status');
  await screen.findByText('Easebuzz : Status - Initiated');

  await act(() => goToTab('InstallmentScreen'));
  await press('Pay (₹ 18000/-)');
  await screen.findByText('Select Payment Gateway');
  await pass(30_000);
  expect(screen.queryByText('Select Payment Gateway')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Pay (₹ 18000/-)' })).toBeNull();
  await screen.findByRole('button', { name: 'Pay Installment 3' });
});

test('a head that is paid is not offered from balances that could not be read anew', async () => {
  const portal = await openTab('FeesScreen');
  await payHead(0);
  await press(/^Pay \(/);
  await press('CCAvenue');
  portal.switches.once('getUserFeesDetailsForselectedYears', 'refuse', 6);
  await payAtGateway(portal);
  await payHead(0);
  await screen.findByText('The latest balances could not be loaded.');
  expect(screen.queryByRole('button', { name: /^Pay \(/ })).toBeNull();
});

test.each<[string, (world: World) => unknown, offered?: number]>([
  [
    'the other parent has paid some',
    (world) => {
      const head = feeStructures(world).flatMap(({ heads }) => heads)[0];
      if (head) head.paid = head.amount;
    },
  ],
  [
    'a fine has come',
    (world) => {
      const next = installments(world).find(
        ({ learnerId, facility, number }) => learnerId === '4117' && facility === 'academic' && number === 2,
      );
      Object.assign(next ?? {}, { fine: 5000 });
    },
  ],
  ['the excess has been used', (world) => excessAmounts(world).set('4117', 0), 1],
])('an amount that is out of date, since %s, is not taken', async (_, happens, offered = 0) => {
  const portal = await openTab('InstallmentScreen');
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  happens(portal.world);
  await press('Easebuzz');
  await screen.findByText('Please see what is left to pay.');
  await press('OK');
  expect(portal.log.filter(({ action }) => action === 'OpenPaymentGateway')).toHaveLength(0);
  expect(screen.queryAllByRole('button', { name: 'Pay (₹ 18000/-)' })).toHaveLength(offered);
});

test('an amount is typed in peace, and judged when its field is left or somebody pays', async () => {
  await openTab('InstallmentScreen');
  await press('Pay Whole Fees');
  const total = 'Total Amount (in Rs.)';
  await type(total, '9000.50');
  await screen.findByRole('button', { name: 'Pay (₹ 9000.50/-)' });

  await type(total, '70', { leave: false });
  expect(screen.getByLabelText(total).props.value).toBe('70');
  await press('Pay (₹ 9000.50/-)');
  await screen.findByText('Amount can not be less than 8000.');
  expect(screen.queryByText('Select Payment Gateway')).toBeNull();

  await act(async () => void fireEvent(screen.getByLabelText(total), 'blur'));
  expect(screen.getByLabelText(total).props.value).toBe('8000');
  await press('Pay (₹ 8000/-)');
  await screen.findByText('Select Payment Gateway');
});

test.each([
  [0, 'answer'],
  [0, 'lose'],
  [100, 'answer'],
] as const)(
  'the excess pays a group wholly, unless somebody has paid %s of it (%s)',
  async (paid, mishap) => {
    const portal = createPortal();
    if (mishap === 'lose') portal.switches.once('AddCollectionData', mishap);
    excessAmounts(portal.world).set('4117', 500_000);
    await openTab('InstallmentScreen', portal);
    await press('Hostel Fees');
    await press(/^Use previous excess amount/, 'checkbox');
    await type('Excess amount to use', '3000');
    await press('Apply');
    const heads = feeStructures(portal.world).flatMap((structure) => structure.heads);
    const head = heads.find(({ id }) => id === '81207');
    if (head) head.paid += paid;
    await press('Confirm');
    await screen.findByText(paid ? 'Please see what is left to pay.' : 'Payment Successfull');
    expect(balanceOf(portal, '81207')).toBe(paid ? 2999 : 0);
    expect(excessAmounts(portal.world).get('4117')).toBe(paid ? 500_000 : 200_000);
  },
);

/** The academic fees are late in place of those for transport. */
function academicIsLate({ world }: Portal) {
  const own = installments(world).filter(({ learnerId }) => learnerId === '4117');
  for (const one of own.filter(({ number }) => number === 2)) {
    if (one.facility === 'transport') one.paid = one.amount;
    else Object.assign(one, { due: world.inDays(-5), fine: 10_000 });
    one.finePaid = one.facility === 'transport' ? one.fine : 0;
  }
}

test.each<{
  by: string;
  tab?: string;
  prepare?: (portal: Portal) => void;
  choose: () => Promise<void>;
  button?: string;
}>([
  {
    by: '"Pay Fees"',
    async choose() {
      await screen.findByText('Overdue');
      await screen.findByText(/^An installment is overdue/);
      await press('Pay Fees');
    },
  },
  { by: 'a head on the dashboard', choose: () => payHead(5) },
  {
    by: '"Pay Whole Fees"',
    tab: 'InstallmentScreen',
    prepare: academicIsLate,
    choose: () => press('Pay Whole Fees'),
    button: 'Pay (₹ 18100/-)',
  },
  { by: 'a parent', tab: 'ParentFeesScreen', choose: () => pressOne('Pay All of It', 3) },
  {
    by: 'a head that is collected head by head',
    prepare: ({ switches }) => switches.learnerHome('headWiseFees'),
    async choose() {
      await screen.findByText(/^An installment is overdue/);
      await payHead(0);
      for (const field of await screen.findAllByLabelText('Enter Amount'))
        await act(async () => void fireEvent.changeText(field, '20000'));
    },
    button: 'Pay (₹ 30649.50/-)',
  },
])('a learner locked out for late fees gets in by $by', async (way) => {
  const { tab = 'FeesScreen', prepare, choose, button = 'Pay (₹ 1700/-)' } = way;
  const portal = createPortal();
  prepare?.(portal);
  portal.switches.feesBlocked('learner');
  if (tab === 'ParentFeesScreen') await openApp({ as: 'parent', at: 'ParentFeeBottomNavigator', portal });
  else {
    await openApp({ as: 'learner', at: 'Root', portal });
    await pass(5000);
    await press('Pay Fees Now');
    await act(() => goToTab(tab));
  }
  await choose();
  await screen.findAllByText(/^Overdue since \d/);
  await press(button);
  await press('RazorPay');
  await payAtGateway(portal);
  const { taken, booked } = balance(portal.world);
  expect(booked).toBe(taken);
  await openApp({ as: 'learner', at: 'Root', portal });
  await screen.findByText('Hi Asha !', {}, { timeout: 10_000 });
});

test('each of two installments with the same number is paid by its own button', async () => {
  const portal = createPortal();
  const last = installments(portal.world).find(
    ({ learnerId, number }) => learnerId === '4117' && number === 3,
  );
  Object.assign(last ?? {}, { number: 2, paid: 50_000 });
  await openTab('InstallmentScreen', portal);
  await pressOne('Pay Installment 2', 1);
  await screen.findByRole('button', { name: 'Pay (₹ 17500/-)' });
});

test('an installment shows what it leaves out, without a field', async () => {
  const portal = createPortal();
  const busFees = feeStructures(portal.world).find(({ id }) => id === '813');
  const [bus] = busFees?.heads ?? [];
  if (bus) busFees?.heads.push({ ...bus, id: '81399', name: 'Card Deposit', type: 'deposit', paid: 0 });
  await openTab('InstallmentScreen', portal);
  await press('Transport Fees');
  await press('Pay Installment 2');
  await screen.findByText('Card Deposit');
  expect(screen.getByLabelText('Amount to pay for Bus Pass')).toBeTruthy();
  expect(screen.queryByLabelText('Amount to pay for Card Deposit')).toBeNull();
});

test('an optional fee without an amount opens no gateway', async () => {
  const portal = createPortal();
  Object.assign(optionalFees(portal.world)[0] ?? {}, { amount: 0 });
  await openApp({ as: 'learner', at: 'OptionalFees', portal });
  await press(/^Duplicate ID Card/);
  await screen.findByText('This fee has no amount that could be paid.');
  expect(screen.queryByRole('button', { name: /^Pay \(/ })).toBeNull();
});

test('the form of an optional fee closes when that fee was paid, not when an installment was', async () => {
  const portal = await openTab('InstallmentScreen');
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  await press('Easebuzz');
  await atGateway(portal, 'paid', { lost: true });
  await act(() => go('OptionalFees'));
  await press(/^Duplicate ID Card/);
  await type('Note', 'Lost');
  await said('Your payment of ₹ 18000.00 is confirmed.');
  await press('Pay (₹ 150/-)');
  await screen.findByText('Proceed To Payment');
  await press('Easebuzz');
  await atGateway(portal, 'paid', { lost: true });
  await screen.findByRole('button', { name: 'Pay (₹ 150/-)' });
  await said('Your payment of ₹ 150.00 is confirmed.');
  expect(screen.queryByRole('button', { name: 'Pay (₹ 150/-)' })).toBeNull();
});

test('an optional fee whose price has risen meanwhile is seen before it is paid', async () => {
  const portal = await openApp({ as: 'learner', at: 'OptionalFees' });
  await press(/^Duplicate ID Card/);
  await type('Note', 'Lost');
  Object.assign(optionalFees(portal.world)[0] ?? {}, { amount: 17_500 });
  await press('Pay (₹ 150/-)');
  await press('Easebuzz');
  await screen.findByText('What is due has changed');
  await press('OK');
  await screen.findByText('₹ 175/-');
  expect(gatewayOrders(portal.world)).toEqual([]);
});

test.each(['head by head', 'optional'])('fees paid %s follow the switch for online payment', async (kind) => {
  const portal = createPortal();
  feeSwitches(portal.world).display_payment_gateway = 'off';
  if (kind === 'optional') {
    await openApp({ as: 'learner', at: 'OptionalFees', portal });
    await press(/^Bonafide Certificate/);
  } else {
    portal.switches.learnerHome('headWiseFees');
    await openTab('InstallmentScreen', portal);
  }
  await screen.findByText(/^Online payment is switched off/);
  expect(screen.queryByRole('button', { name: /^Pay \(/ })).toBeNull();
});

test('a bank transfer is told once; what was typed stays until the office has it', async () => {
  const portal = createPortal();
  feeSwitches(portal.world).display_payment_gateway = 'off';
  await openTab('InstallmentScreen', portal);
  await press('Transport Fees');
  await press('Pay Installment 2');
  await press('NEFT/RTGS', 'radio');
  await press('Pay (₹ 1700/-)');
  await pressOne('Pay', 0);
  await screen.findByText('Kindly enter UTR Number.');
  await screen.findByText('Kindly select transaction date.');

  await press('NEFT/ RTGS, select transaction type');
  await press('RTGS', 'option');
  await type('UTR Number', '4417');
  await pickDay('Transaction Date', '2027-01-15');
  files.standIn.picked = [
    files.standIn.make('proof.PNG', 'image/png', 'x'),
    files.standIn.make('proof.heic', 'image/heic', 'x'),
  ];
  await press('Choose Files');
  await screen.findByText('Unsupported image format');
  await pass(4000);
  portal.switches.once('feesAddPaymentRequests', 'refuse');
  await pressOne('Pay', 0);
  await screen.findByText('The portal refused this request.');
  expect(screen.getByLabelText('UTR Number').props.value).toBe('4417');
  // The office has rejected an earlier request with this number, which isn't the one sent now.
  const facts = { student_id: '4117', selectedAcaYr: '12', facility: 'transport', utr_number: '4417' };
  const earlier = { id: '600', record: { ...facts, payment_mode: 'rtgs', amount: 1 }, files: [] };
  sentPaymentRequests(portal.world).push({ ...earlier, status: 'rejected' });
  portal.switches.once('feesAddPaymentRequests', 'fail');
  await pressOne('Pay', 0);
  await screen.findByText(/^No answer came/, {}, { timeout: 8000 });
  sentPaymentRequests(portal.world).length = 0;
  await pass(3000);
  portal.switches.once('fetchUserFeesDetailsForselectedYears', 'refuse', 4);
  await act(() => reload('fetchUserFeesDetailsForselectedYears'));
  await pass(1000);
  expect(screen.getByLabelText('UTR Number').props.value).toBe('4417');
  portal.switches.once('feesAddPaymentRequests', 'lose');
  await pressOne('Pay', 0);

  await screen.findByText('Requested Fees - ₹ 1700.00');
  await screen.findByRole('radio', { name: 'NEFT/RTGS', checked: true });
  expect(sentPaymentRequests(portal.world)).toHaveLength(1);
  expect(sentPaymentRequests(portal.world)[0]?.record).toMatchObject({
    amount: 1_700,
    applicableFineAmount: 200,
    payment_mode: 'rtgs',
    installment_no: 2,
    transaction_date: expect.stringMatching(/^2027-01-15T/),
  });
  portal.switches.decidePaymentRequests();
  expect(balanceOf(portal, '81308')).toBe(0);
});

test('a transfer whose answer the application didn’t live to see is told once, though its number is corrected', async () => {
  const portal = createPortal();
  // An empty record may come as "", and goes out as one.
  portal.switches.unkind();
  await openTab('InstallmentScreen', portal);
  const openForm = async () => {
    await press('Transport Fees');
    await press('Pay Installment 2');
    await press('NEFT/RTGS', 'radio');
    await press('Pay (₹ 1700/-)');
  };
  await openForm();
  await type('UTR Number', '4417');
  await pickDay('Transaction Date', '2027-01-15');
  portal.switches.once('feesAddPaymentRequests', 'lose');
  when(portal, 'feesAddPaymentRequests', () => portal.switches.offline());
  await pressOne('Pay', 0);
  await pass(20_000);
  portal.switches.offline(false);
  await reopenApp();
  await act(() =>
    resetTo(
      { name: 'StudentHomeScreen' },
      { name: 'FeesBottomNavigator', params: { screen: 'InstallmentScreen' } },
    ),
  );
  await openForm();
  await press('Pay Again');
  expect((await screen.findByLabelText('UTR Number')).props.value).toBe('4417');
  await type('UTR Number', '4418');
  await pressOne('Pay', 0);
  await screen.findByText('Saved without your latest changes');
  expect(sentPaymentRequests(portal.world)).toHaveLength(1);
});

test('who has cancelled is not warned of a payment that may still be open', async () => {
  const portal = await openTab('InstallmentScreen');
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  await press('CCAvenue');
  await atGateway(portal, 'cancelled');
  await said('Transaction Cancelled.');
  await pass(1000);
  expect(screen.queryByText(/not confirmed yet/)).toBeNull();
});

test('what was paid on another device is gone when the application comes back to the front', async () => {
  const portal = await openTab('InstallmentScreen');
  await screen.findByRole('button', { name: 'Pay Installment 2' });
  await setAppState('background');
  for (const installment of installments(portal.world)) installment.paid = installment.amount;
  await setAppState('active');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Pay Installment 2' })).toBeNull());
});

test('one way to pay the same fees asks about the others', async () => {
  const portal = createPortal();
  excessAmounts(portal.world).set('4117', 300_000);
  await openTab('InstallmentScreen', portal);
  const wait = async (words: RegExp) => {
    await screen.findByText(words);
    await press('Wait');
  };
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  await press('Easebuzz');
  gatewayPatience(portal.world).enquiries = 1000;
  await atGateway(portal, 'paid', { lost: true });
  const open = /^Your payment of ₹ 18000.00 for "Academic Fees, Installment 2" may still go through/;
  await press('NEFT/RTGS', 'radio');
  await press('Pay (₹ 18000/-)');
  await wait(open);
  await press('Hostel Fees');
  await press(/^Use previous excess amount/, 'checkbox');
  await type('Excess amount to use', '3000');
  await press('Apply');
  await press('Confirm');
  await wait(open);
});

test('a transfer that the office has not found yet is asked about before the same is paid online', async () => {
  const portal = createPortal();
  const facts = { student_id: '4117', selectedAcaYr: '12', facility: 'transport', utr_number: '4417' };
  const record = { ...facts, payment_mode: 'rtgs', amount: 1700 };
  sentPaymentRequests(portal.world).push({ id: '600', record, status: 'pending', files: [] });
  await openTab('InstallmentScreen', portal);
  await press('Transport Fees');
  await press('Pay Installment 2');
  await press('Pay (₹ 1700/-)');
  await press('RazorPay');
  await screen.findByText(/^You have told the accounts office of ₹ 1700.00, which it has not confirmed yet/);
  await press('Wait');
  expect(portal.log.filter(({ action }) => action === 'OpenPaymentGateway')).toHaveLength(0);
});

test('where fees are collected head by head, the button takes what was entered and its fine', async () => {
  const portal = createPortal();
  portal.switches.learnerHome('headWiseFees');
  await openTab('InstallmentScreen', portal);
  const fields = await screen.findAllByLabelText('Enter Amount');
  await act(async () => void fireEvent.changeText(fields[0], '100'));
  await press('Pay (₹ 250/-)');
  expect(await screen.findAllByText('Kindly enter an amount greater than 5124.88.')).toHaveLength(2);
  await act(async () => void fireEvent.changeText(fields[0], '99999'));
  portal.switches.once('FetchHeadWiseStudentFeesDetails', 'refuse');
  await press(/^Receipts/);
  await press(/^Pay$/);
  await screen.findByText('The latest balances could not be loaded.');
  await press('Retry');
  await press('Pay (₹ 17649.50/-)');
  portal.switches.once('FetchHeadWiseStudentFeesDetails', 'refuse');
  await press('CCAvenue');
  await screen.findByText('The portal refused this request.', {}, { timeout: 5000 });
  await press('CCAvenue');
  await payAtGateway(portal);
  expect(balance(portal.world)).toEqual({ taken: 1_764_950, booked: 1_764_950 });
});

test('where the portal never tells the fees head by head, they are paid by facility', async () => {
  const portal = createPortal();
  portal.switches.once('FetchHeadWiseStudentFeesDetails', 'fail', 50);
  await openTab('InstallmentScreen', portal);
  await pass(5000);
  await press('Pay Installment 2');
  await press('Pay (₹ 18000/-)');
  await press('Easebuzz');
  await payAtGateway(portal);
  expect(balance(portal.world)).toEqual({ taken: 1_800_000, booked: 1_800_000 });
});

test('fees that are no longer collected head by head show by facility', async () => {
  const portal = createPortal();
  portal.switches.learnerHome('headWiseFees');
  await openTab('InstallmentScreen', portal);
  await screen.findByText('Semester 5');
  portal.switches.once('FetchHeadWiseStudentFeesDetails', { reply: { success: 'true', data: {} } });
  await press(/^Receipts/);
  await press(/^Pay$/);
  await screen.findByText('Academic Fees');
});

test('a parent pays a whole structure and an optional fee, several times over', async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentFeeBottomNavigator' });
  await pressOne('Pay All of It', -1);
  await press('Pay (₹ 1500/-)');
  await press('RazorPay');
  await payAtGateway(portal);
  expect(balanceOf(portal, '81411')).toBe(0);

  await press('Optional Fees');
  await press('Bonafide Certificate');
  await type('Number of times', '3');
  await press('Pay (₹ 149.97/-)');
  await screen.findByText('Please enter a note.');
  await press('Department and group, Select');
  await press('Computer Engineering, Semester 5', 'option');
  await type('Note', 'For the bank');
  await press('Pay (₹ 149.97/-)');
  await press('Easebuzz');
  await atGateway(portal, 'cancelled');
  await pass(20_000);
  await screen.findByText(/^Transaction/);
  await press('Go Back');
  expect((await screen.findByLabelText('Note')).props.value).toBe('For the bank');
  await press('Pay (₹ 149.97/-)');
  await press('Easebuzz');
  await payAtGateway(portal);
  expect(balance(portal.world)).toEqual({ taken: 164_997, booked: 164_997 });
});

test('a parent pays one head and an installment of the child', async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentFeeBottomNavigator' });
  await payHead(0);
  await type('Amount to pay', '1000.75');
  await press('Pay (₹ 1000.75/-)');
  await press('CCAvenue');
  await payAtGateway(portal);
  expect(balanceOf(portal, '81001')).toBe(20_999.25);

  await act(() => goToTab('ParentInstallmentScreen'));
  await press('Transport Fees', 'tab');
  await press('Pay Installment 2');
  await press('Pay (₹ 1700/-)');
  await press('paytm');
  await payAtGateway(portal);
  expect(balance(portal.world)).toEqual({ taken: 270_075, booked: 270_075 });
});

test('each receipt opens as a document of its own, to be printed or saved', async () => {
  const portal = await openTab('ReceiptScreen');
  await pressOne('Download', 1);
  const receipt = within(await screen.findByLabelText('Receipt'));
  const download = await receipt.findByRole('button', { name: 'Download' });
  await act(async () => void fireEvent.press(download));
  expect(await lastPrinted()).toContain('Receipt No. SIT-HST - 112');
  await pressOne('Back', -1);
  await pressOne('Download', 1);
  await screen.findByLabelText('Receipt');
  expect(sent(portal, 'feesGetStudentReceiptHTML')).toHaveLength(1);
});

test('the statement tells the payments with their receipts', async () => {
  await openTab('FeesScreen');
  await press('Fees Statement');
  await press('Download');
  expect(await lastPrinted()).toMatch(/Asha Kulkarni.*Tuition Fee.*SIT-HST - 112/s);
});
