/*
 * Turns the registration form and a learner's answers into labelled rows. `readFields` picks the
 * shown fields and their order, `readValues` picks one learner's values, and `profileRows` joins
 * both by field id, then adds a few values that have fixed labels instead of a form field. A value
 * becomes a single text or, when it is a record with named members, a group of lines.
 */
import type { Reply } from '@/api';
import { listIn, textIn } from '@/basics';
import type { Id } from '@/storage';

interface Component {
  id?: string;
  componentType?: string;
  /**
   * May also arrive as an array, which holds no text; the label then falls back to
   * `componentType`.
   */
  configuration?: { componentText?: string } | unknown[];
}

/** A field of the registration form. */
export interface ProfileField {
  id: string;
  label: string;
}

export type ProfileRow = { label: string; value: string } | { label: string; lines: [string, string][] };

/**
 * Both ends are included: 2040 to 2042 with 'c' gives c2040, c2041 and c2042.
 */
const range = (letter: string, first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, at) => letter + (first + at));

/**
 * Only these ids are shown. A field of any other id is dropped, even if the learner filled it in.
 */
const shownIds = new Set([
  ...range('d', 101, 112),
  ...range('d', 114, 131),
  ...['d133', 'd143', 'c1'],
  ...range('c', 1947, 1955),
  ...range('c', 2040, 2042),
]);

/**
 * Keys among the learner's values that aren't fields of the form, with the labels they show under.
 */
const summary: Record<string, string> = {
  streamName: 'Default Department',
  groupName: 'Default Group / Semester',
  yearText: 'Default Academic Year',
  student_user_id: 'ERP Id',
  Registered_on: 'Registered On',
};

/** The fields of the form that show: those of every institute first, then the institute's own. */
export function readFields({ data }: Reply): ProfileField[] {
  const sections = listIn<{ configuredComponents?: Record<string, Component | undefined> } | undefined>(data);
  const fields = sections
    .flatMap((section) => Object.values(section?.configuredComponents ?? {}))
    .flatMap((component) => {
      // An undefined component ends up with an empty id, which isn't among the shown ones, so the
      // next line drops it.
      const { id = '', componentType, configuration } = component ?? {};
      if (componentType === 'attachment' || !shownIds.has(id)) return [];
      const isNamed = configuration && !Array.isArray(configuration);
      return [{ id, label: textIn(isNamed ? configuration.componentText : componentType) }];
    });
  // Within each letter the order of the form is kept. Every shown id begins with one of the two
  // letters, so none gets lost; an id with a new letter would need its own call here.
  const beginning = (letter: string) => fields.filter(({ id }) => id.startsWith(letter));
  return [...beginning('d'), ...beginning('c')];
}

export const readValues =
  (studentId: Id) =>
  ({ data }: Reply): Record<string, unknown> =>
    data?.displayData?.[String(studentId)] ?? {};

/** "ifscCode" and "bank_name" as one reads them. */
const readableKey = (key: string) =>
  key
    .replace(/[_-]/g, ' ')
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/(^|\s)\S/g, (first) => first.toUpperCase());

/** A list may come as a record of places. */
const isList = (value: object) => Object.keys(value).every((key, at) => key === String(at));

function wordsOf(value: unknown): string {
  // Nested values are joined by commas at any depth, and an empty object or list becomes a dash.
  if (typeof value === 'object' && value !== null) return Object.values(value).map(wordsOf).join(', ') || '-';
  const text = textIn(value);
  // An all-zero date counts as no date.
  return ['', '0000-00-00'].includes(text) ? '-' : text;
}

function rowOf(label: string, value: unknown): ProfileRow {
  // A record with the keys "0" and "1" passes as a list and becomes one text such as "A, B"; an
  // empty object passes too and becomes a dash. The number 0 reads as a dash only when it is the
  // whole value, not inside a list.
  if (typeof value !== 'object' || value === null || isList(value))
    return { label, value: value === 0 ? '-' : wordsOf(value) };
  // Bank details come wrapped in one more record, so their inner members become the lines. If the
  // wrapped value is null, the group has no lines.
  const lines = 'studentBankDetails' in value ? value.studentBankDetails : value;
  return {
    label,
    lines: Object.entries(lines ?? {}).map(([key, one]) => [readableKey(key), wordsOf(one)]),
  };
}

/** What the registration form tells about a learner, and then in which semester the learner is. */
export const profileRows = (
  fields: readonly ProfileField[],
  values: Record<string, unknown>,
): ProfileRow[] => [
  ...fields.map(({ id, label }) => rowOf(label, values[id])),
  ...Object.entries(values).flatMap(([key, value]) => {
    // `hasOwn` keeps a key such as "constructor" from finding a member that every object inherits.
    // These rows come in the order of the answer, not of `summary`.
    const label = Object.hasOwn(summary, key) ? summary[key] : undefined;
    return label ? [rowOf(label, value)] : [];
  }),
];
