/*
 * Checks how payableFees turns balances and typed entries into a total, fines and rule messages,
 * and how the two filters turn that result into the record of a payment. One fixture serves both
 * tests: two semesters that each have an installment 2, and one fee structure with two heads. The
 * repeated number shows that fines, entries and rules are looked up per semester and not mixed up.
 */
import { toRupees } from '@/basics';
import { filterFeeStructures, filterInstallments, type HeadWiseFeeData, payableFees } from './headWise';

/**
 * Tuition is a number and library a string such as "200.00", so both forms of a balance get read.
 * The templateId 90 leads to the installment rules.
 */
const installment = (tuition: number, library: number) => ({
  feeHeads: {
    1: { typeId: 1, headName: 'Tuition', installmentBalanceAmount: tuition },
    2: { typeId: 2, headName: 'Library', installmentBalanceAmount: `${library}.00` },
  },
  templateId: 90,
  totalApplicableInstallmentBalanceAmount: tuition + library,
});

/** Both semesters have an installment 2, with a fine each. */
const data: HeadWiseFeeData = {
  headWiseStudentInstallmentData: {
    1: { 1: installment(800, 200), 2: installment(300, 200) },
    2: { 2: installment(500, 100) },
  },
  headWiseStudentFeeStructureData: {
    91: {
      templateId: 91,
      templateName: 'Sports',
      headWiseObject: { kit: { typeId: 7, balanceAmount: 40 }, ground: { typeId: 8, balanceAmount: 60 } },
    },
  },
  headWiseInstallmentRulesObject: { 90: { 1: { min_amount: 33 }, 2: { allow_full_payment: 'YES' } } },
  fineCalculationObject: {
    1: { 2: { payableFine: 50, dueDateObj: { 0: { fineType: 9 } } } },
    2: { 2: { payableFine: '20.5' } },
  },
  studentSid: 51,
  studentGid: 503,
};

// In the first case the balances 1000, 500, 600 and 100 and the fines 50 and 20.5 make 2270.5. In
// the last, 329.99 misses 33 percent of 1000, and 100 is not the whole 600, yet the total still
// counts both and the fine of 20.5.
test.each<[string, Record<string, string> | undefined, number, (string | undefined)[]]>([
  ['all balances with every fine once, where amounts are fixed', undefined, 2270.5, []],
  ['nothing at first, where they are not', {}, 0, []],
  [
    'one fine for an installment, whatever its heads',
    { 'installment/1/2/1': '300', 'installment/1/2/2': '200' },
    550,
    [],
  ],
  ['no fine for a "0"', { 'installment/1/2/1': '0' }, 0, []],
  ['at most the balance of a head', { 'installment/1/1/1': '1500', 'structure/91/kit': '12.5' }, 812.5, []],
  [
    'what is entered, also when it breaks a rule of its own semester',
    { 'installment/1/1/1': '329.99', 'installment/2/2/1': '100' },
    450.49,
    ['Kindly enter an amount greater than 330.', undefined, 'Kindly pay the total installment amount.'],
  ],
])('the total is %s', (_, entries, total, problems) => {
  const fees = payableFees(data, entries);
  expect(toRupees(fees.total)).toBe(total);
  expect(fees.installments.map(({ problem }) => problem).filter(Boolean)).toEqual(problems.filter(Boolean));
});

test('the payment names what it pays, installments with all their heads', () => {
  const fees = payableFees(data, { 'installment/1/2/1': '300', 'structure/91/kit': '40' });
  // Library stays in with 0 because sentHeads gets every head of a paid installment. Semester 2
  // and installment 1 must be absent, since nothing is paid there.
  expect(filterInstallments(fees).undefined).toEqual({
    1: {
      2: expect.objectContaining({
        feeHeads: {
          1: expect.objectContaining({ currentPaidAmount: 300 }),
          2: expect.objectContaining({ currentPaidAmount: 0 }),
        },
        totalApplicableInstallmentTempAmount: 300,
        fineAmount: 50,
        fineHeadId: 9,
      }),
    },
  });
  // The ground head got no entry, so it is dropped here, unlike an unpaid head of an installment.
  expect(filterFeeStructures(fees).undefined).toEqual({
    91: expect.objectContaining({
      headWiseObject: { kit: expect.objectContaining({ currentPaidAmount: 40 }) },
      templateTotalTempBalanceAmount: 40,
    }),
  });
});
