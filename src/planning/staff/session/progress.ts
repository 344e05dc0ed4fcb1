import type { Syllabus } from '../../shared/syllabus';
import type { SessionRecord } from '../model/sessions';

type Taught = SessionRecord['taughtSyllabus'];
export type Choice = keyof Taught;

/** A topic that was begun or ended; chosen once more it is neither. */
export function changestatus(taught: Taught, id: string, choice: Choice): Taught {
  const without = removeCompletedSyllabus(taught, id);
  return taught[choice].includes(id) ? without : { ...without, [choice]: [...without[choice], id] };
}

export const removeCompletedSyllabus = ({ inprogress, completed }: Taught, id: string): Taught => ({
  inprogress: inprogress.filter((one) => one !== id),
  completed: completed.filter((one) => one !== id),
});

interface Line {
  id: string;
  name: string;
}

/** A topic with what is taught by itself: its sub-topics, or the topic where it has none. */
export interface TopicLines {
  /** Above sub-topics. */
  heading?: string;
  lines: Line[];
}

export const topicsOf = ({ topics, order }: Syllabus): TopicLines[] =>
  order.flatMap((id) => {
    const { topic, subTopicData } = topics[id] ?? {};
    if (!topic) return [];
    const lines = Object.entries(subTopicData ?? {}).map(([subId, one]) => ({ id: subId, name: one.topic }));
    return lines.length > 0 ? [{ heading: topic, lines }] : [{ lines: [{ id, name: topic }] }];
  });

/** Only what the session itself has begun or ended. */
export const taughtTopics = (topics: TopicLines[], { inprogress, completed }: Taught): TopicLines[] =>
  topics
    .map(({ heading, lines }) => ({
      heading,
      lines: lines.filter(({ id }) => inprogress.includes(id) || completed.includes(id)),
    }))
    .filter(({ lines }) => lines.length > 0);
