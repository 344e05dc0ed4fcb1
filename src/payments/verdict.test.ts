import { stateOf, verdictOf } from './verdict';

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
  ['true', 'success', 'SUCCESS', 'paid'],
  ['true', 'Success', 'Fail', 'failed'],
  ['true', 'success', 'pending', undefined],
  ['true', 'success', undefined, undefined],
  ['true', 'pending', 'success', undefined],
  [undefined, 'success', 'fail', undefined],
])('a portal that judges by itself says "%s", "%s" and "%s"', (success, status, paymentResponse, state) => {
  expect(verdictOf({ success, status, paymentResponse }, { judges: true })?.state).toBe(state);
});
