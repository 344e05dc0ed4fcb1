/*
 * Checks which steps and menu entries are offered for given event records. Raw records go through
 * standingOf first, so these tests cover the reading of amounts and flags together with the rules
 * in offers. The expected arrays are compared in order, as that is the order on screen.
 */
import { standingOf } from '../../records';
import { menuOf, nextSteps } from './offers';

/**
 * Has no amount, which counts as free: the bare record leads straight to a ticket.
 */
const registered = { UniqueId: 1, registered: true };
const paid = { ...registered, amount: '250', payment_status: 'SUCCESS' };

// Each row holds a name, the raw event, the next steps and the menu. Flags and amounts come as
// text in some rows on purpose: 'false' must not count as true, and '1,250' must still be a fee to
// pay. A fee of 'n/a' or 0.5 offers neither payment nor ticket.
test.each([
  ['not registered', { amount: '250' }, ['register'], []],
  [
    'not registered, in a text',
    { amount: 0, registered: 'false', showCertificate: 'false' },
    ['register'],
    [],
  ],
  ['free, with a missing amount', registered, ['ticket'], ['ticket']],
  ['not paid', { ...registered, amount: 19.99, payment_status: 'Pending' }, ['pay'], []],
  ['tried to pay', { ...registered, amount: 250, transactionCount: '2' }, ['pay'], ['transactions']],
  ['paid', { ...paid, transactionCount: 1 }, ['ticket'], ['receipt', 'ticket']],
  [
    'paid, with a certificate',
    { ...paid, showCertificate: true },
    ['certificate'],
    ['receipt', 'certificate', 'ticket'],
  ],
  ['not paid, with a comma', { ...registered, amount: '1,250' }, ['pay'], []],
  ["a fee that can't be read", { ...registered, amount: 'n/a' }, [], []],
  ['half a rupee', { ...registered, amount: 0.5 }, [], []],
])('a learner: %s', (_, event, steps, menu) => {
  const standing = standingOf({ UniqueId: 1, ...event });
  expect(nextSteps('learner', standing)).toEqual(steps);
  expect(menuOf('learner', standing, false)).toEqual(menu);
});

// For staff the certificate comes before the receipt, while learners get it after. The loop covers
// a parent before registration and before payment; neither may bring up a button.
test('staff mark attendance, parents only see the certificate', () => {
  const standing = standingOf({ ...paid, showCertificate: true, transactionCount: 1 });
  expect(menuOf('faculty', standing, true)).toEqual(['certificate', 'receipt', 'ticket', 'attendance']);
  expect(menuOf('parent', standing, false)).toEqual(['certificate']);
  for (const unpaid of [{ amount: 5 }, { ...registered, amount: 5, payment_status: 'Pending' }])
    expect(nextSteps('parent', standingOf({ UniqueId: 1, ...unpaid }))).toEqual([]);
});
