import type { Reply } from '@/api';
import { idsIn } from '@/basics';
import type { Id } from '@/storage';

export interface Topic {
  topic: string;
  /** 0 for a topic that isn't part of another. */
  parent_topic_id?: Id;
  /** Teaching time. */
  hours?: Id;
  minutes?: Id;
  /** The course and unit outcomes that it serves. */
  linkedCOText?: string;
  linkedUOText?: string;
  subTopicData?: Record<string, Topic>;
}

export interface Syllabus {
  topics: Record<string, Topic>;
  /** Ids of topics as they are taught; for learners their sub-topics stand among them. */
  order: string[];
  /** Ids of topics and sub-topics that some session of the subject has completed. */
  completed: string[];
}

export const readSyllabus = (reply: Reply): Syllabus => ({
  topics: reply.data || {},
  order: idsIn(reply.order_numberwise_sorted_topic_id),
  completed: idsIn(reply.completedTopicIdArray),
});
