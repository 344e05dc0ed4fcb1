import { ask, Problem, reload, type ToLoad } from '@/api';
import { type Account, kept, store } from '@/storage';
import type { CourseContents } from './content';
import { askLms, studiedCourse } from './requests';

interface Completion {
  courseId: string;
  /** The enrolment in the course. */
  learnerUid: string;
  itemId: string;
  /** When it was completed, in milliseconds. */
  at?: number;
}

/** The start of the application looks for names that begin so. */
const place = 'courseProgress.';

/** What is refused for so long belongs to a course that has gone. */
const patience = 60 * 86_400_000;

const tell = (account: Account, { courseId, learnerUid, itemId }: Completion) =>
  ask(
    () =>
      askLms(account, 'lms_updateLearnerCourseProgress', {
        course_id: courseId,
        content_ids: itemId,
        learner_uid: learnerUid,
      }),
    { accept: ({ success, status }) => success === 'true' && status === 'success', mayRepeat: true },
  );

/** What the portal has refused since it was last asked for everything. */
const refused = new Set<string>();

/** Tells one after the other what the portal doesn't know yet, until there is no connection. Gives how many it took. */
async function tellAll(account: Account, session: unknown) {
  for (let told = 0; ; ) {
    const waiting = Object.entries(await kept.all<Completion>(account, place));
    const [name, completion] = waiting.find(([one]) => !refused.has(one)) ?? [];
    if (!name || !completion || store.session() !== session) return told;
    try {
      await tell(account, completion);
      await kept.remove(account, name);
      told += 1;
    } catch (problem) {
      if (!(problem instanceof Problem) || problem.kind !== 'refused') return told;
      refused.add(name);
      if (Date.now() - (completion.at ?? 0) > patience) await kept.remove(account, name);
    }
  }
}

let work: Promise<number> = Promise.resolve(0);

/** Whatever comes while others are told waits for its turn. */
function goOn(account: Account) {
  const session = store.session();
  const next = () => tellAll(account, session);
  work = work.then(next, next);
  return work;
}

/**
 * Notes that an item is completed. It stays on the device until the portal has taken it; told twice, it counts once.
 * Ends when everything that could be told has been.
 */
export async function noteCompleted(account: Account, completion: Completion) {
  const name = `${place}${completion.courseId}.${completion.itemId}`;
  refused.delete(name);
  try {
    await kept.write(account, name, { ...completion, at: Date.now() });
  } catch {
    // The device is full.
    await tell(account, completion);
  }
  await goOn(account);
}

/** Tells what was left to tell, also what was refused before. */
export async function deliverCompleted(account: Account) {
  refused.clear();
  // There may be a certificate now.
  if ((await goOn(account)) > 0) void reload(studiedCourse);
}

/** A course with the standing in it: what the portal doesn't know yet of that counts too, and is told meanwhile. */
export const withCompleted = <Course extends CourseContents>(
  account: Account,
  courseId: string,
  load: ToLoad<Course>,
): ToLoad<Course> => ({
  ...load,
  async ask() {
    const waiting = await kept.all<Completion>(account, `${place}${courseId}.`).catch(() => ({}));
    const result = await load.ask();
    void deliverCompleted(account).catch(() => {});
    const completed = Object.values(waiting).map(({ itemId }) => itemId);
    return { ...result, APIResult: { ...result.APIResult, completed } };
  },
  read(reply) {
    const course = load.read(reply);
    return { ...course, learnerProgress: [...new Set([...course.learnerProgress, ...reply.completed])] };
  },
});
