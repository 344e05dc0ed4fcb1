import type { Syllabus } from '../../shared/syllabus';
import { type AttendanceStudent, studentsFound } from '../model/attendance';
import type { PickRow } from './PickList';

/** Topics with their sub-topics; a topic that has some isn't chosen itself. The search reads the topics' names. */
export function topicRows(syllabus: Syllabus | undefined, search: string): PickRow[] {
  const { topics = {}, order = [] } = syllabus ?? {};
  const wanted = search.trim().toLowerCase();
  const ids = wanted
    ? Object.keys(topics).filter((id) => topics[id]?.topic?.toLowerCase().includes(wanted))
    : order;
  return ids.flatMap((id) => {
    const { topic, subTopicData = {} } = topics[id] ?? {};
    if (!topic) return [];
    const subTopics = Object.entries(subTopicData);
    return [
      { id, label: topic, heading: subTopics.length > 0 },
      ...subTopics.map(([subId, one]) => ({ id: subId, label: one.topic, indented: true })),
    ];
  });
}

export const studentRows = (students: AttendanceStudent[] = [], search: string): PickRow[] =>
  studentsFound(students, search).map(({ id, name, username }) => ({ id, label: name, note: username }));
