import { useState } from 'react';
import { useLoad } from '@/api';
import { sameId } from '@/basics';
import { defaultSemester, getLearnerSemesters, type LearnerSemester } from '@/institute';
import { useLearner } from '../learner';
import type { SemesterChoice } from './subjects';

/** The learner's semesters in the working year and the one in view, at first the default one. */
export function useSemester(defaultSemister?: Partial<SemesterChoice>) {
  const account = useLearner();
  const [picked, selectSemister] = useState<LearnerSemester | undefined>(defaultSemister?.item);
  const load = useLoad(getLearnerSemesters(account));
  const semesters = load.value;
  // Another year or child has other semesters.
  const stillThere = semesters?.find(({ groupid }) => sameId(groupid, picked?.groupid));
  const semester = semesters ? (stillThere ?? defaultSemester(semesters) ?? semesters[0]) : picked;
  return { ...load, semesters: semesters ?? [], semester, selectSemister };
}
