import { acceptTrue, postApiCall, type ToLoad, toLoad } from '@/api';
import { listIn, toast } from '@/basics';
import { getSemestersWithStudents } from '@/institute';
import type { Account, Id } from '@/storage';

/** A class that a question can be for. */
export interface ClassOfQuestion {
  value: string;
  label: string;
  /** Learners may be in several departments. */
  streamId?: Id;
}

interface LearnersSemester {
  gid: Id;
  streamid: Id;
  streamName?: string;
  semesterName?: string;
}

export const getClasses = (account: Account): ToLoad<ClassOfQuestion[]> =>
  account.kind === 'learner'
    ? toLoad(
        postApiCall.learner,
        'app/student1/StudentAssignedStreamGroupList.php',
        '',
        { username: account.signInId, acayr: account.yearId },
        ({ GroupData }): ClassOfQuestion[] =>
          listIn<LearnersSemester>(GroupData).map(({ gid, streamid, streamName, semesterName }) => ({
            value: String(gid),
            label: [semesterName, streamName].filter(Boolean).join(', '),
            streamId: streamid,
          })),
        {
          name: 'StudentAssignedStreamGroupList',
          accept: acceptTrue,
          words: { failed: toast('Error occoured please try again later.') },
        },
      )
    : getSemestersWithStudents(account, account.streamId);
