import { useEffect } from 'react';
import { useLoad } from '@/api';
import { sameId } from '@/basics';
import { getYearsOfInstitute } from '@/institute';
import { academicYear, chooseChildAndYear, type ParentData, type Stored, store, useStored } from '@/storage';
import { instituteDetails, studentDetails } from './requests';

/** Stores what is known about a child, unless another one has been chosen meanwhile. */
const keepFor = (studentId: ParentData['studentId'], changes: Stored) =>
  store.change(({ ParentDeatils }) => (ParentDeatils?.parentData?.studentId === studentId ? changes : {}));

/**
 * Keeps on the device what belongs to the chosen child: the institute's name and logo, the record that payments
 * carry, and the year's name. Each is asked for again as soon as another child is chosen, and by what this gives.
 */
export function useChildRecords(parent: ParentData): () => Promise<unknown> {
  const stored = useStored();
  const institute = useLoad(instituteDetails(parent));
  const child = useLoad(studentDetails(parent));
  const years = useLoad({ ...getYearsOfInstitute('parent', parent.iid), when: !stored.academicYearText });
  const year = years.value?.find(({ value }) => sameId(value, academicYear(stored)));

  useEffect(() => {
    if (!institute.value) return;
    const { InstituteName = '', Logo = '' } = institute.value;
    void keepFor(parent.studentId, { InstituteName, InstituteDp: Logo });
  }, [institute.value, parent.studentId]);
  useEffect(() => {
    if (child.value) void keepFor(parent.studentId, { studentDetails: child.value });
  }, [child.value, parent.studentId]);
  useEffect(() => {
    if (year && !stored.academicYearText) void chooseChildAndYear({ year });
  }, [year, stored.academicYearText]);

  return () => Promise.all([institute.refresh(), child.refresh(), years.refresh()]);
}
