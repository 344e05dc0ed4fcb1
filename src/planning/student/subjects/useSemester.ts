import { useState } from 'react';
import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getSemesters } from '../requests';
import { defaultSemester, type SemesterChoice, type SemesterGroup } from './subjects';

/** The learner's semesters in the working year and the one in view, at first the default one. */
export function useSemester(defaultSemister?: Partial<SemesterChoice>) {
  const account = useLearner();
  const [picked, selectSemister] = useState<SemesterGroup | undefined>(defaultSemister?.item);
  const load = useLoad(getSemesters(account));
  const semesters = load.value;
  // Another year or child has other semesters.
  const stillThere = semesters?.find(({ groupid }) => String(groupid) === String(picked?.groupid));
  const semester = semesters ? (stillThere ?? defaultSemester(semesters) ?? semesters[0]) : picked;
  return { ...load, semesters: semesters ?? [], semester, selectSemister };
}
