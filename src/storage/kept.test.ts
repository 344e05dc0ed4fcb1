import { freshDevice, signInAs } from '@/testing/openApp';
import { type Account, accountOf, kept, store } from '.';

const signedIn = () => accountOf(store.now()) as Account;

test('what is kept outlives a sign-out, and no other account finds it', async () => {
  await freshDevice({ as: 'learner' });
  const learner = signedIn();
  await kept.write(learner, 'exam.7', { answers: ['b'] });
  await store.clear();
  await signInAs('faculty');
  expect(await kept.all(signedIn())).toEqual({});
  expect(await kept.all(learner, 'exam.')).toEqual({ 'exam.7': { answers: ['b'] } });
  await kept.remove(learner, 'exam.7');
  expect(await kept.read(learner, 'exam.7')).toBeUndefined();
});
