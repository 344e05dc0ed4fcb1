import { type Stored, semester } from '@/storage';

/** The department and semester that the learner works in, or what there is to do about them. */
export function defaultSemester(stored: Stored) {
  const { streamName, groupName, again } = semester(stored);
  if (again) return { missing: 'Please update department and group from settings.' };
  if (!streamName) return { missing: 'Default department and group not yet selected.' };
  return { department: streamName, semester: groupName };
}

/** Whether the learner is asked to choose before going on. */
export function mustChoose(stored: Stored): boolean {
  const { missing, semester } = defaultSemester(stored);
  return missing !== undefined || semester === undefined;
}
