import { ask, Problem, type ToLoad } from '@/api';
import { type Account, kept } from '@/storage';
import { askLms } from './requests';

interface Completion {
  courseId: string;
  /** The enrolment in the course. */
  learnerUid: string;
  itemId: string;
}

/** The start of the application looks for names that begin so. */
const place = 'courseProgress.';

const isRefusal = (problem: unknown) => problem instanceof Problem && problem.kind === 'refused';

/**
 * Tells the portal that an item is completed, and answers whether it agrees. What can't be told now stays on the device
 * until it can; told twice, it counts once.
 */
export async function noteCompleted(account: Account, completion: Completion): Promise<boolean> {
  const { courseId, learnerUid, itemId } = completion;
  const name = `${place}${courseId}.${itemId}`;
  await kept.write(account, name, completion);
  try {
    const { status } = await ask(
      () =>
        askLms(account, 'lms_updateLearnerCourseProgress', {
          course_id: courseId,
          content_ids: itemId,
          learner_uid: learnerUid,
        }),
      { mayRepeat: true },
    );
    await kept.remove(account, name);
    return status === 'success';
  } catch (problem) {
    if (isRefusal(problem)) await kept.remove(account, name);
    throw problem;
  }
}

/** Tells what was left to tell. */
export async function deliverCompleted(account: Account) {
  for (const completion of Object.values(await kept.all<Completion>(account, place)))
    await noteCompleted(account, completion).catch((problem) => {
      if (!isRefusal(problem)) throw problem;
    });
}

/** For a course with the standing in it: what the portal doesn't know yet of that is told first. */
export const afterCompleted = <T>(account: Account, load: ToLoad<T>): ToLoad<T> => ({
  ...load,
  async ask() {
    await deliverCompleted(account).catch(() => {});
    return load.ask();
  },
});
