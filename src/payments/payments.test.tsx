import { act, screen } from '@testing-library/react-native';
import { balance } from '#portal/institute/transactions';
import { facilityPayment } from '@/fees/payments';
import { accountOf, store } from '@/storage';
import { atGateway } from '@/testing/atGateway';
import { openApp, settled } from '@/testing/openApp';
import { pay } from '.';

const companies = { RazorPay: '7', Easebuzz: '8', CCAvenue: '9', paytm: '10', eazypay: '11' };
type Company = keyof typeof companies;

/** A late bus pass: 1500 rupees and a fine of 200, of which 300.50 come from an earlier excess. */
function busPass() {
  const account = accountOf(store.now());
  if (!account) throw new Error('nobody is signed in');
  const head = { type: 'fee', feeHeadId: '81308', amount: '7000.00', currentPaidAmount: 1500, typeID: '8' };
  return facilityPayment(account, {
    facility: 'transport',
    feeHeadObj: { 813: { feeheadList: [head], streamId: '51', groupId: '503' } },
    amount: { heads: 150_000, fine: 20_000, excess: 30_050, due: 139_950 },
    installment: { installment_no: 2, fineHeadId: 4, fineCalculationObject: {} },
  });
}

const payBy = (company: Company) => {
  let result: ReturnType<typeof pay> = Promise.resolve(undefined);
  act(() => {
    result = pay(busPass(), { id: companies[company], company });
  });
  return result;
};

test.each(Object.keys(companies) as Company[])('what %s takes is booked, once', async (company) => {
  const portal = await openApp({ as: 'learner' });
  const paid = payBy(company);
  await atGateway(portal, 'paid');
  expect(await settled(paid)).toMatchObject({ state: 'paid' });
  expect(screen.getByText('Transaction Successful.')).toBeTruthy();
  expect(balance(portal.world)).toEqual({ taken: 139_950, booked: 139_950 });
});
