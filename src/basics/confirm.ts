import { sharedValue } from './sharedValue';

export interface Question {
  title?: string;
  message?: string;
  yes?: string;
  /** Left empty: there is nothing to decide, only to read. */
  no?: string;
  /** The better answer, on the filled button; "yes" unless said otherwise. */
  better?: 'no';
}

interface Waiting extends Question {
  answer: (yes: boolean) => void;
}

/** The questions that wait for their answer, the first one in view. */
export const questions = sharedValue<Waiting[]>([]);

const words = ['title', 'message', 'yes', 'no'] as const;

/**
 * Asks from anywhere, React or not. The back button means no, and so does `over`: nothing is to be decided any more. Who
 * has pressed twice is asked once: the second time it is a no.
 */
export const confirm = (question: Question, over?: AbortSignal) =>
  new Promise<boolean>((resolve) => {
    if (questions.now().some((other) => words.every((word) => other[word] === question[word])))
      return resolve(false);
    const asked: Waiting = {
      ...question,
      answer(yes) {
        questions.set(questions.now().filter((other) => other !== asked));
        resolve(yes);
      },
    };
    questions.set([...questions.now(), asked]);
    over?.addEventListener('abort', () => asked.answer(false));
  });

/**
 * Before a record is written over of which some members never came: `unknown` names those that would be lost if they are
 * there. Without any it may be saved.
 */
export async function mayLose(unknown: readonly string[], thing: string): Promise<boolean> {
  if (unknown.length === 0) return true;
  return confirm({
    title: `Save without a ${unknown.join(' and a ')}?`,
    message: `It isn't known here whether this ${thing} has a ${unknown.join(' or a ')}. If it has, saving removes it.`,
    yes: 'Save',
    no: 'Go Back',
    better: 'no',
  });
}

/** Names what never came of a record and stands empty in its form, for `mayLose`. */
export const neverCame = (...members: [name: string, came: unknown, stands: unknown][]): string[] =>
  members.flatMap(([name, came, stands]) => (came === undefined && !stands ? name : []));

/** Takes back what nobody can answer any more. */
export function dropQuestions() {
  for (const { answer } of questions.now()) answer(false);
}
