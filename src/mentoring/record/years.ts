import type { Option } from '@/components';

/** The years from one on, with the ids that the portal gave them over time. */
const from = (first: number, ids: number[]): Option<number>[] =>
  ids.map((value, at) => {
    const year = first + at;
    return { value, label: `${year}-${String((year + 1) % 100).padStart(2, '0')}` };
  });

const upFrom = (first: number, count: number) => Array.from({ length: count }, (_, at) => first + at);

/** The academic years of a learner's record. */
export const recordYears = [
  ...from(2001, upFrom(24, 6).reverse()),
  ...from(2007, upFrom(16, 8)),
  ...from(2015, upFrom(1, 15)),
];
