import { Problem } from './ask';

/** So long a question to the portal may hold up what the user wants to do. */
const usualLimit = 15_000;

/** The outcome of a question, or that none came in time. */
export async function inTime<T>(question: Promise<T>, limit = usualLimit): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Problem('unanswered')), limit);
  });
  try {
    return await Promise.race([question, late]);
  } finally {
    clearTimeout(timer);
  }
}
