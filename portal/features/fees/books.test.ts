/*
 * Books two shapes of payment record and checks where the money lands: heads, installments, fines,
 * excess and receipt. Records carry rupees, while installments, excess and receipts are compared
 * in paise. Each case builds its own world, because bookRecord changes the lists it finds there.
 */
import { World } from '#portal/world';
import { bookRecord, nextReceiptNumber, problemOf, receiptTotal } from './books';
import { excessAmounts, fineDue, installments, structuresOf } from './feeData';

/**
 * Keyed by head id, in rupees. A head that is paid in full is left out, so a missing key means
 * that it is settled.
 */
const balances = (world: World, learnerId = '4117') =>
  Object.fromEntries(
    structuresOf(world, { learnerId, yearId: '12' }).flatMap(({ heads }) =>
      heads
        .filter(({ amount, paid }) => amount > paid)
        .map(({ id, amount, paid }) => [id, (amount - paid) / 100]),
    ),
  );

/**
 * The fine of 200 is the installment's `mostFine`, not its full `fine` of 250; paying that much is
 * enough to clear it.
 */
const transport = {
  student_id: '4117',
  selectedAcaYr: '12',
  facility: 'transport',
  installment_no: 2,
  feeHeadObj: { 813: { feeheadList: [{ feeHeadId: '81308', typeID: '8', currentPaidAmount: 1500 }] } },
  applicableFineAmount: 200,
  consumedExcessAmount: 300.5,
};

test('a paid record settles its heads, its fine and the excess, and lets the learner in again', () => {
  const world = new World('demo', new Date());
  world.settings.blockedForFees.add('4117');
  // Read before booking, since bookRecord takes this number and moves the next one on.
  const number = nextReceiptNumber(world, '3');
  expect(problemOf(world, transport)).toBeUndefined();

  const receipt = bookRecord(world, transport, { mode: 'online', reference: 'PAY1' });

  expect(balances(world)).not.toHaveProperty('81308');
  const late = installments(world).find((one) => one.facility === 'transport' && one.number === 2);
  expect(late && [late.amount - late.paid, fineDue(late)]).toEqual([0, 0]);
  // 120,000 paise less the 30,050 that the record uses.
  expect(excessAmounts(world).get('4117')).toBe(89_950);
  expect(world.settings.blockedForFees.size).toBe(0);
  expect([receipt.number, receiptTotal(receipt)]).toEqual([number, 170_000]);
  expect(nextReceiptNumber(world, '3')).toBe(number + 1);

  expect(problemOf(world, transport)).toMatch('paid already');
  // The head has nothing left to pay, so all 150,000 paise become excess.
  bookRecord(world, { ...transport, consumedExcessAmount: 0, applicableFineAmount: 0 }, { mode: 'online' });
  expect(excessAmounts(world).get('4117')).toBe(89_950 + 150_000);
});

test('fees collected head by head are booked by semester and installment', () => {
  const world = new World('demo', new Date());
  const installment = {
    templateId: '830',
    feeHeads: { 1: { typeId: '1', currentPaidAmount: 1000 }, 2: { typeId: '2', currentPaidAmount: 0 } },
    fineAmount: 150,
  };
  const structure = { templateId: '831', headWiseObject: { 11: { typeId: '11', currentPaidAmount: 1500 } } };
  // The entries sit under the literal key "undefined", which is where namedHeads looks for them.
  const record = {
    student_id: '4118',
    selectedAcaYr: '12',
    installmentObj: { undefined: { 6: { 2: installment } } },
    feeStructureObj: { undefined: { 831: structure } },
  };
  expect(balances(world, '4118')).toEqual({ 83001: 17_499.5, 83002: 3000, 83110: 8500, 83111: 1500 });
  const receipt = bookRecord(world, record, { mode: 'online' });
  expect(balances(world, '4118')).toEqual({ 83001: 16_499.5, 83002: 3000, 83110: 8500 });
  // 1,000 and 1,500 rupees for the heads and 150 for the fine; the head sent with 0 gets no line.
  expect(receiptTotal(receipt)).toBe(265_000);
  const late = installments(world).find(({ semester, number }) => semester === '6' && number === 2);
  // 50 paise were paid before, so 1,000 rupees bring both the installment and its share to
  // 100,050.
  expect(late && [late.paid, late.shares?.[0]?.paid, fineDue(late)]).toEqual([100_050, 100_050, 0]);
});
