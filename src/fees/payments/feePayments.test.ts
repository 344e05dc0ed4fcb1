import { act } from '@testing-library/react-native';
import { excessAmounts } from '#portal/features/fees/feeData';
import { balance } from '#portal/institute/transactions';
import { keepAccount, loginWithPassword } from '@/app/signIn/requests';
import { type Payment, pay } from '@/payments';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { type Account, accountOf, store } from '@/storage';
import { atGateway, phoneCheckout } from '@/testing/atGateway';
import { openApp, sent, settled } from '@/testing/openApp';
import { pass } from '@/testing/press';
import {
  contactOf,
  directPayment,
  facilityPayment,
  headWisePayment,
  optionalPayment,
  payFromExcess,
  structurePayment,
} from '.';

const department = { streamId: '51', groupId: '503' };

interface Case {
  /** The account's user name. */
  by: string;
  due: number;
  payment(account: Account): Payment;
}

const laboratoryFee = (account: Account) =>
  directPayment(account, {
    head: { feeStructureId: '810', type: 'fee', typeId: '2', amount: 6000, feeHeadName: 'Laboratory Fee' },
    department,
    contact: contactOf(store.now()),
    due: 100_010,
  });

const cases: Record<string, Case> = {
  'a facility, by a parent': {
    by: 'parent',
    due: 120_050,
    payment: (account) =>
      facilityPayment(account, {
        facility: 'other',
        feeHeadObj: {
          814: {
            ...department,
            feeheadList: [{ feeHeadId: '81411', typeID: '11', currentPaidAmount: 1200.5 }],
          },
        },
        amount: { heads: 120_050, fine: 0, excess: 0, due: 120_050 },
      }),
  },
  'an optional fee, three times': {
    by: 'learner',
    due: 14_997,
    payment: (account) =>
      optionalPayment(account, {
        head: {
          feeStructureId: '870',
          feeHeadName: 'Bonafide Certificate',
          amount: 49.99,
          type: 'fee',
          typeId: '22',
          facility: 'other',
        },
        numberOfTimes: 3,
        note: 'For the bank',
        department,
      }),
  },
  'one head from the dashboard': {
    by: 'learner',
    due: 100_010,
    payment: laboratoryFee,
  },
  'one head, by a learner without a semester': {
    by: 'learner',
    due: 100_010,
    payment: (account) => laboratoryFee({ ...account, streamId: undefined, groupId: undefined }),
  },
  'an optional fee from the dashboard': {
    by: 'learner',
    due: 15_000,
    payment: (account) =>
      directPayment(account, {
        head: {
          feeStructureId: '870',
          type: 'fee',
          typeId: '21',
          amount: 150,
          feeHeadName: 'Duplicate ID Card',
        },
        department,
        contact: contactOf(store.now()),
        due: 15_000,
        optional: true,
      }),
  },
  'a whole structure, by a parent': {
    by: 'parent',
    due: 800_000,
    payment: (account) =>
      structurePayment(account, {
        feeStructureId: '811',
        structure: { ...department, templateTotalAmount: 8000 },
        heads: [
          { type: 'fee', feeHeadId: '81103', amount: 5000, typeID: '3', due: 500_000 },
          { type: 'fee', feeHeadId: '81105', amount: 3000, typeID: '5', due: 300_000 },
        ],
        due: 800_000,
        contact: contactOf(store.now()),
        child: { studentFirstName: 'Asha', studentLastName: 'Kulkarni', studentEmail: '' },
      }),
  },
  'an installment head by head': {
    by: 'rohan',
    due: 115_025,
    payment(account) {
      const { studentData } = store.now();
      if (!studentData) throw new Error('no learner is signed in');
      const feeHeads = {
        1: { typeId: '1', currentPaidAmount: 1000.25 },
        2: { typeId: '2', currentPaidAmount: 0 },
      };
      return headWisePayment(account, {
        due: 115_025,
        studentSid: '51',
        studentGid: '503',
        installmentObj: { undefined: { 6: { 2: { templateId: '830', feeHeads, fineAmount: 150 } } } },
        feeStructureObj: { undefined: {} },
        record: studentData,
      });
    },
  },
};

afterEach(() => {
  razorpayCheckout.open = undefined;
});

async function signedIn(userName: string) {
  const portal = await openApp({ as: 'learner' });
  await act(async () => keepAccount(await loginWithPassword(userName, 'demo')));
  return { portal, account: accountOf(store.now()) as Account };
}

test.each(Object.entries(cases))('%s: what the gateway takes is booked', async (_, { by, due, payment }) => {
  for (const company of ['RazorPay', 'CCAvenue']) {
    const { portal, account } = await signedIn(by);
    phoneCheckout(portal, 'paid');
    let paid: ReturnType<typeof pay> = Promise.resolve(undefined);
    act(() => {
      paid = pay(payment(account), { id: company === 'RazorPay' ? '7' : '9', company });
    });
    if (company === 'CCAvenue') await atGateway(portal, 'paid');
    expect(await settled(paid)).toMatchObject({ state: 'paid' });
    expect(balance(portal.world)).toEqual({ taken: due, booked: due });
    // The portal has taken the report at once.
    expect(sent(portal, 'transactionStatusEnquiry')).toEqual([]);
  }
});

test.each([
  ['updateTransactionHistory', 'lose', 1],
  ['updatePaymentDetails', 'lose', 1],
  ['updatePaymentDetails', 'refuse', 2],
] as const)(
  'payment details arrive once: %s, of which the portal is to %s one',
  async (action, mishap, times) => {
    const { portal, account } = await signedIn('learner');
    phoneCheckout(portal, 'paid');
    portal.switches.once(action, mishap);
    const { payment } = cases['one head from the dashboard'] as Case;
    expect(await settled(pay(payment(account), { id: '7', company: 'RazorPay' }))).toMatchObject({
      state: 'paid',
    });
    expect(sent(portal, 'updatePaymentDetails')).toHaveLength(times);
    expect(balance(portal.world)).toEqual({ taken: 100_010, booked: 100_010 });
  },
);

test('details of a cancelled payment that the portal refuses do not go on and on', async () => {
  const { portal, account } = await signedIn('learner');
  phoneCheckout(portal, 'cancelled');
  const { payment } = cases['one head from the dashboard'] as Case;
  expect(await settled(pay(payment(account), { id: '7', company: 'RazorPay' }))).toEqual({
    state: 'cancelled',
  });
  await pass(70_000);
  expect(sent(portal, 'updatePaymentDetails')).toHaveLength(2);
});

test('the excess of earlier payments pays heads and fine without a gateway', async () => {
  const { portal, account } = await signedIn('learner');
  const head = { feeHeadId: '81411', typeID: '11', currentPaidAmount: 700, facility: 'other' };
  const result = await settled(
    payFromExcess(account, {
      feeHeadObj: { 814: { ...department, feeheadList: [head], receiptSeriesId: '3' } },
      excess: 75_000,
      receiptSeriesId: '3',
      contact: contactOf(store.now()),
    }),
  );
  expect(result.success).toBe(true);
  expect(excessAmounts(portal.world).get('4117')).toBe(45_000);
});
