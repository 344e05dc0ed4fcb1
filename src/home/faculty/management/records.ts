import { capitalised, textIn } from '@/basics';
import type { CaptionedFigure } from '@/components';
import { formatAmount } from './formats';

/** Counts come as numbers or as texts. */
type Count = number | string;
type Counts = Record<string, Count>;

export interface CountedGroup {
  count: Count;
  /** `Male`, `Female`, and the rest under "0" for students or `Others` for staff. */
  genderCount: Counts;
}

export interface StudentFigures {
  totalDistrictCount?: Count;
  categoryWiseData?: Record<string, CountedGroup>;
  totalCategoryCount?: Count;
}

export interface FacultyFigures {
  experienceData?: Record<string, CountedGroup>;
  ageWiseData?: Record<string, { genderCount: Counts }>;
}

export interface KeyPersonLeave {
  facultyName: string;
  designation: string;
  instituteName: string;
  leaveDurationType: string;
  leaveCount: Count;
  duration: string;
  leaveTypeName: string;
  startDate: string;
  endDate: string;
}

export interface LeaveDefaulter {
  facultyName: string;
  designation: string;
  /** Of teaching staff. */
  stream_name?: string;
  instituteName: string;
  leaveConsumed: Count;
}

export interface InstituteFeeSummary {
  instituteName?: string;
  assignedAmount: Count;
  paidAmount: Count;
  balanceAmount: Count;
}

export interface InstituteFeeCollection {
  iidName: string;
  totalApplicableFeesFromStudents: Count;
  totalCollectedFeesFromStudents: Count;
  concessionValue: Count;
  totalPendingFeesFromStudents: Count;
  totalApplicableScholarships: Count;
  totalCollectedScholarships: Count;
  totalPendingScholarships: Count;
}

export interface InstituteOrderCounts {
  instituteName: string;
  totalCount: Count;
  cancelledCount: Count;
  approvedCount: Count;
  pendingCount: Count;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

const isCount = (value: unknown): value is Count =>
  typeof value === 'number' || (typeof value === 'string' && /^-?\d+(\.\d+)?$/.test(value));

/** The records that hold a field, however deep the answer keeps them. */
export function recordsWith<T>(answer: unknown, field: keyof T & string): T[] {
  if (!isRecord(answer)) return [];
  if (field in answer) return [answer as T];
  return Object.values(answer).flatMap((part) => recordsWith<T>(part, field));
}

/** The one part of an answer that is nothing but names with their counts. */
export function countsIn(answer: object): Counts {
  const parts = Object.values(answer).filter(isRecord);
  return (parts.find((part) => Object.values(part).length > 0 && Object.values(part).every(isCount)) ??
    {}) as Counts;
}

export const numberIn = ({ genderCount }: Pick<CountedGroup, 'genderCount'>, gender: string) =>
  Number(genderCount?.[gender] ?? 0);

export interface FigureGroup {
  title: string;
  figures: CaptionedFigure[];
}

const isIdName = (name: string) => /^(i?id|uid)$|_id$|[a-z]Id$/.test(name);

/** "feesCollected" and "fees_collected" give "Fees collected". */
function wordsOf(name: string): string {
  const words = name
    .replace(/_+/g, ' ')
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .trim()
    .toLowerCase();
  return capitalized(words);
}

export const capitalized = (text: unknown) => capitalised(textIn(text));

/** Counts whose names only the portal knows: each record becomes a group under its name or the first text in it. */
export function figureGroups(answer: unknown, name = ''): FigureGroup[] {
  if (!isRecord(answer)) return [];
  const members = Object.entries(answer).filter(([key]) => !isIdName(key));
  const figures = members
    .filter(([, value]) => isCount(value))
    .map(([key, value]) => ({ label: wordsOf(key), value: formatAmount(value as Count) }));
  const text = members.find(([, value]) => typeof value === 'string' && !isCount(value))?.[1];
  const inside = members.flatMap(([key, value]) => figureGroups(value, key));
  const title = (text as string) ?? (isCount(name) ? '' : wordsOf(name));
  return figures.length > 0 ? [{ title, figures }, ...inside] : inside;
}
