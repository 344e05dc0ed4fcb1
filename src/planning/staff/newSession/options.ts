import type { Option } from '@/components';
import type { Syllabus } from '../../shared/syllabus';
import type { AttendanceStudent } from '../model/students';

/** Topics, or the sub-topics of one that has some. The search reads the topics' names. */
export function topicOptions(syllabus: Syllabus | undefined, search: string): Option<string>[] {
  const { topics = {}, order = [] } = syllabus ?? {};
  const wanted = search.trim().toLowerCase();
  const ids = wanted
    ? Object.keys(topics).filter((id) => topics[id]?.topic?.toLowerCase().includes(wanted))
    : order;
  return ids.flatMap((id) => {
    const { topic, subTopicData = {} } = topics[id] ?? {};
    if (!topic) return [];
    const subTopics = Object.entries(subTopicData);
    if (subTopics.length === 0) return [{ value: id, label: topic }];
    return subTopics.map(([subId, one]) => ({ value: subId, label: one.topic, under: topic }));
  });
}

export const studentOptions = (students: AttendanceStudent[] = []): Option<string>[] =>
  students.map(({ id, name, username }) => ({ value: id, label: name, note: username }));
