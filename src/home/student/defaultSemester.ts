import { filled, type Stored, semester } from '@/storage';

const again = 'selectAgain';

/** The department and semester that the learner works in, or what there is to do about them. */
export function defaultSemester(stored: Stored) {
  const { streamName, groupName } = semester(stored);
  if (streamName === again || groupName === again)
    return { missing: 'Please update department and group from settings.' };
  if (!filled(streamName)) return { missing: 'Default department and group not yet selected.' };
  return { department: streamName, semester: filled(groupName) ? groupName : undefined };
}

/** Whether the learner is asked to choose before going on. */
export function mustChoose(stored: Stored): boolean {
  const { missing, semester } = defaultSemester(stored);
  return missing !== undefined || semester === undefined;
}
