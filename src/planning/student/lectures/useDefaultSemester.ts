import { Problem, type Reply, useLoad } from '@/api';
import { snackbar } from '@/components/notices';
import { filled, type Id, semester, useStored } from '@/storage';
import { useLearner } from '../learner';
import { getChildSemesters } from '../requests';
import { defaultSemester, semestersOf } from '../subjects/subjects';
import { viewers } from '../viewers';
import { words } from '../words';

interface Semester {
  streamid: Id;
  groupid: Id;
}

function readDefault(reply: Reply): Semester {
  const found = defaultSemester(semestersOf(reply));
  if (!found || !filled(found.streamid) || !filled(found.groupid)) {
    throw new Problem('refused', { message: viewers.parent.noSemester });
  }
  return found;
}

/** The learner's default semester: a learner's own device knows it, for a parent's child the portal does. */
export function useDefaultSemester(): Semester | undefined {
  const learner = useLearner();
  const { streamId, groupId } = semester(useStored());
  const child = useLoad({
    name: 'getLearnerYearStreamGroupList',
    input: learner,
    when: learner.viewer === 'parent',
    ask: () => getChildSemesters(learner),
    read: readDefault,
    words: { ...words, failed: (message) => (message ? snackbar(message, 'long') : words.failed) },
  });
  if (learner.viewer === 'parent') return child.value;
  return filled(streamId) && filled(groupId) ? { streamid: streamId, groupid: groupId } : undefined;
}
