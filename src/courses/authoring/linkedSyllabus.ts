import { type Reply, readNow } from '@/api';
import type { Account, Id } from '@/storage';
import { records, texts } from '../records';
import { askLms, lmsLoad } from '../requests';

/** Of the academic years before those that the portal lists. */
export function earlierYear(id: string) {
  const year = 2014 + Number(id);
  return year >= 2015 && year <= 2025 ? `${year}-${year - 1999}` : '';
}

const readTopics = (record: Reply) =>
  records(record.linkedSyllabusDetails).map(([id, topic]) => ({
    id,
    ...texts(topic, 'acayr', 'streamName', 'groupName', 'subjectName', 'topic'),
  }));

export type LinkedTopic = ReturnType<typeof readTopics>[number];

/** A unit or a sub-unit, with the syllabus topics that it teaches. */
export interface Linkable {
  id: string;
  /** "2.1" for the first sub-unit of the second unit. */
  number: string;
  name: string;
  topics: LinkedTopic[];
}

const readUnit = ([id, record]: [string, Reply], at: number): Linkable[] => [
  { id, number: `${at + 1}`, name: texts(record, 'unitName').unitName, topics: readTopics(record) },
  ...records(record.subUnitDetails).map(([id, subUnit], place) => ({
    id,
    number: `${at + 1}.${place + 1}`,
    name: texts(subUnit, 'Name').Name,
    topics: readTopics(subUnit),
  })),
];

export const linksAction = 'lms_getCourseContentsListWithLinkedSyllabusDetails';

/** The units of a course, each followed by its sub-units. */
export const getLinks = (account: Account, courseId: string) =>
  lmsLoad(account, linksAction, { institute_id: account.instituteId, course_id: courseId }, ({ data }) =>
    records(data).map(readUnit),
  );

/** Whether a unit or sub-unit teaches these topics by now; nothing when it isn't there. */
export async function isLinked(account: Account, courseId: string, unitId: string, topicIds: Id[]) {
  const units = (await readNow(getLinks(account, courseId))).flat();
  const linked = units.find(({ id }) => id === unitId)?.topics.map(({ id }) => id);
  return linked && topicIds.every((id) => linked.includes(String(id)));
}

const send = (action: string) => (account: Account, courseId: string, unitId: string, topicIds: Id[]) =>
  askLms(account, action, {
    institute_id: account.instituteId,
    course_id: courseId,
    unit_id: unitId,
    syllabus_ids: topicIds.join(','),
  });

export const linkTopics = send('lms_linkUnitToSyllabus');
export const unlinkTopics = send('lms_unlinkUnitFromSyllabus');
