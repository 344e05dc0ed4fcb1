import type { Id } from '@/storage';
import type { Syllabus, Topic } from '../../shared/syllabus';
import type { LearnerSession } from '../sessions';
import { minutesBetween } from '../times';

/** The topics with these ids as lines: a sub-topic stands under the name of its topic. */
export function topicLines(ids: Id[], { topics }: Syllabus): string[] {
  const wanted = ids.map(String);
  return Object.entries(topics).flatMap(([id, { topic, subTopicData = {} }]) => {
    const subTopics = wanted.flatMap((one) => subTopicData[one] ?? []);
    if (!wanted.includes(id) && subTopics.length === 0) return [];
    return [topic, ...subTopics.map((one) => ` - ${one.topic}`)];
  });
}

/** What is taught by itself: sub-topics, and topics that have none. */
function leafTopics(topics: Syllabus['topics']) {
  const leaves = Object.entries(topics).flatMap(([id, topic]) => {
    const subTopics = Object.entries(topic.subTopicData ?? {});
    const isWhole = Number(topic.parent_topic_id ?? 0) === 0;
    return isWhole && subTopics.length > 0 ? subTopics : [[id, topic] as const];
  });
  return new Map<string, Topic>(leaves);
}

const usualLength = 60;

function lengthOf({ start, end }: LearnerSession) {
  const minutes = minutesBetween(start, end);
  return minutes > 0 ? minutes : usualLength;
}

/**
 * Spreads the syllabus over a subject's regular sessions by their length, and gives the topics of each by the
 * session's id. A session in which a topic ends early takes up the next topic too.
 */
export function proposedSyllabus(sessions: LearnerSession[], { topics, order }: Syllabus) {
  const leaves = leafTopics(topics);
  const open = sessions
    .filter(({ sessionType }) => sessionType === 'regular')
    .map((session) => ({ id: String(session.sessionId), length: lengthOf(session), full: false }));
  const proposed: Record<string, string[]> = {};
  for (const topicId of order) {
    let needed = Number(leaves.get(topicId)?.hours) * 60;
    for (const session of open) {
      if (session.full || !(needed > 0)) continue;
      proposed[session.id] = [...(proposed[session.id] ?? []), topicId];
      needed -= session.length;
      session.full = needed >= 0;
    }
  }
  return proposed;
}
