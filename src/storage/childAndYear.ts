import { personName } from '@/basics';
import type { Id, Stored } from './records';
import { store } from './store';
import { academicYear } from './workingValues';

/** A child of the parent, as the portal lists it. */
export interface LinkedChild {
  studentId: Id;
  /** The parent's id at the child's institute. */
  parentId?: Id | null;
  InstituteId?: Id | null;
  firstName?: string | null;
  lastName?: string | null;
}

export interface ChosenYear {
  /** Its id. */
  value: Id;
  label: string;
}

export interface ParentChoice {
  /** Years belong to an institute: with a child comes a year of the child's institute. */
  year: ChosenYear;
  child?: LinkedChild;
}

const noSemester: Stored = { stream_name: '', group_name: '', stream__id: '', group__id: '' };

function changesOf(stored: Stored, { child, year }: ParentChoice): Stored {
  const record = stored.ParentDeatils;
  if (!record?.parentData) return {};
  const { studentId, parentId, iid } = record.parentData;
  const otherChild = child !== undefined && String(child.studentId) !== String(studentId);
  const otherInstitute = Boolean(child?.InstituteId) && String(child?.InstituteId) !== String(iid);
  const otherYear = String(year.value) !== String(academicYear(stored));
  const parentData = {
    ...record.parentData,
    studentId: child?.studentId ?? studentId,
    parentId: child?.parentId || parentId,
    iid: child?.InstituteId || iid,
    AcaYearId: year.value,
    ...(otherChild && { childName: personName(child?.firstName, child?.lastName) }),
  };
  return {
    ParentDeatils: { ...record, parentData },
    acaYear: String(year.value),
    academicYearText: year.label,
    ...((otherChild || otherYear) && noSemester),
    ...(otherChild && { studentDetails: {} }),
    ...(otherInstitute && { InstituteName: '', InstituteDp: '' }),
  };
}

/**
 * Chooses for which child and year a parent's account works from now on. Everything that is kept about
 * them changes in one step, and what belonged to another child or year is forgotten.
 */
export const chooseChildAndYear = (choice: ParentChoice): Promise<void> =>
  store.change((stored) => changesOf(stored, choice));
