import { useState } from 'react';
import { commonWords, useAction } from '@/api';
import { show, toast } from '@/basics';
import type { Id } from '@/storage';
import { useLearner } from '../learner';
import { askForResync } from '../requests';
import { type LearnerSubject, semesterIdOf } from './subjects';

/**
 * Asks the portal to bring the attendance of a semester up to date. It answers at once and works on, so a semester
 * that was asked for isn't offered again while the screen is open.
 */
export function useResync(
  subjects: LearnerSubject[],
  batchOf: (subject: LearnerSubject) => Id | undefined,
  done: () => void,
) {
  const account = useLearner();
  const [asked, setAsked] = useState<Id[]>([]);
  const first = subjects[0];
  const { run, running } = useAction<LearnerSubject>({
    ask: (subject) =>
      askForResync(account, {
        sid: subject.streamid,
        groupId: semesterIdOf(subject),
        subjectWiseBatchIdObject: Object.fromEntries(
          subjects.map((one) => [String(one.subjectid), batchOf(one)]),
        ),
      }),
    done: (_, subject) => {
      setAsked((before) => [...before, semesterIdOf(subject)]);
      show(toast('Attendance sync in progress. Please check after sometime.', 'long'));
      done();
    },
    words: {
      offline: toast(commonWords.offline.text),
      failed: (message) => (message ? toast(message, 'long') : commonWords.failed),
    },
  });
  return {
    resyncAttendance: () => first && void run(first),
    syncing: running,
    offered: first !== undefined && !asked.includes(semesterIdOf(first)),
  };
}
