import { stateOf } from './verdict';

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
