import { judgementOf, stateOf } from './verdict';

test.each([
  ['Success', 'paid'],
  ['Failure', 'failed'],
  ['userCancelled', 'failed'],
  ['Aborted', 'failed'],
  // The money may still come: nobody is told to pay again.
  ['initiated', undefined],
  ['Awaited', undefined],
  ['Timeout', undefined],
  [undefined, undefined],
])('%s says that a payment is %s', (word, state) => {
  expect(stateOf(word)).toBe(state);
});

test.each([
  ['success', 'SUCCESS', 'paid'],
  ['Success', 'Fail', 'failed'],
  ['success', 'pending', undefined],
  ['success', undefined, undefined],
  ['pending', 'success', undefined],
])('a portal that judges by itself says "%s" and "%s"', (status, paymentResponse, state) => {
  expect(judgementOf({ status, paymentResponse })?.state).toBe(state);
});
