import type { Syllabus } from '../../shared/syllabus';
import type { SessionRecord } from '../model/sessions';

type Lists = SessionRecord['taughtSyllabus'];
export type Choice = keyof Lists;

/** Which topics were begun or ended, by their ids: each is one of both, whoever says so. */
export type Taught = Readonly<Record<string, Choice>>;

export const taughtIn = ({ inprogress, completed }: Lists): Taught =>
  Object.fromEntries([
    ...inprogress.map((id) => [id, 'inprogress']),
    ...completed.map((id) => [id, 'completed']),
  ]);

/** As sessions hold it. */
export function taughtLists(taught: Taught): Lists {
  const those = (choice: Choice) => Object.keys(taught).filter((id) => taught[id] === choice);
  return { inprogress: those('inprogress'), completed: those('completed') };
}

/** A topic that was begun or ended; chosen once more it is neither. */
export function changestatus(taught: Taught, id: string, choice: Choice): Taught {
  const { [id]: before, ...others } = taught;
  return before === choice ? others : { ...others, [id]: choice };
}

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
export const taughtTopics = (topics: TopicLines[], taught: Taught): TopicLines[] =>
  topics
    .map(({ heading, lines }) => ({ heading, lines: lines.filter(({ id }) => taught[id]) }))
    .filter(({ lines }) => lines.length > 0);
