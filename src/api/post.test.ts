import { answerFrom, freshDevice } from '@/testing/openApp';
import { type Progress, post } from './post';

const never = new Promise<Response>(() => {});

test.each<[string, number, () => Response | Promise<Response>]>([
  ['no answer by its limit', 15_000, () => never],
  ['a broken connection', 0, () => Promise.reject(new TypeError('fetch failed'))],
  ['a record of a server that failed', 0, () => Response.json({ success: 'true' }, { status: 500 })],
  ['a page in place of a record', 0, () => new Response('<h1>Welcome</h1>')],
])('%s is a failure', async (_, end, answer) => {
  await freshDevice();
  answerFrom({ fetch: async () => answer() });
  const started = Date.now();
  const outcome = post('https://portal.example/x.php', 'a=1', { timeout: 15_000 }).then(
    () => 'answered',
    () => Date.now() - started,
  );
  await jest.advanceTimersByTimeAsync(20_000);
  expect(await outcome).toBe(end);
});

test('an upload tells how far it is', async () => {
  await freshDevice();
  answerFrom({ fetch: async () => Response.json({ success: 'true' }) });
  const told: Progress[] = [];
  const onProgress = (progress: Progress) => told.push(progress);
  await post('https://portal.example/x.php', 'a=1', { timeout: 0, onProgress });
  expect(told).toContainEqual({ type: 'upload', progress: 100 });
});
