import { postApiCall, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';

/** A class that a question can be for. */
export interface ClassOfQuestion {
  value: string;
  label: string;
  streamId?: Id;
}

interface LearnersSemester {
  gid: Id;
  streamid: Id;
  streamName?: string;
  semesterName?: string;
}

export const getClasses = (account: Account) =>
  account.kind === 'learner'
    ? toLoad(
        postApiCall.learner,
        'app/student1/StudentAssignedStreamGroupList.php',
        '',
        { username: account.signInId, acayr: account.yearId },
        ({ GroupData }): ClassOfQuestion[] =>
          Object.values<LearnersSemester>(GroupData ?? {}).map(
            ({ gid, streamid, streamName, semesterName }) => ({
              value: String(gid),
              label: [semesterName, streamName].filter(Boolean).join(', '),
              streamId: streamid,
            }),
          ),
        {
          name: 'classes for a question',
          accept: ({ success }) => String(success).toLowerCase() === 'true',
          words: { failed: toast('Error occoured please try again later.') },
        },
      )
    : toLoad(
        postApiCall.faculty,
        'app/faculty/InstituteSemesterBatchList.php',
        '',
        { faculty_id: account.signInId, stream_id: account.streamId, aca_year: account.yearId },
        ({ InstituteGropus }): ClassOfQuestion[] =>
          Object.values<{ SemesterId: Id; SemesterName: string }>(InstituteGropus ?? {}).map(
            ({ SemesterId, SemesterName }) => ({
              value: String(SemesterId),
              label: SemesterName,
              streamId: account.streamId,
            }),
          ),
        // The script says nothing about success.
        { name: 'classes for a question', accept: () => true },
      );
