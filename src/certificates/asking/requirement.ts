import { listIn, noonOf, textIn } from '@/basics';
import { type Asked, type AskedAnswer, type AskedKind, pickedOf, type ShownFile } from '@/components';

/** Rows of cells; the first one holds the headings. */
export type FeeTable = string[][];
export type Answers = Record<string, AskedAnswer | FeeTable>;

/** A field of a certificate's form; its label names the answer too. */
export interface RequirementField {
  label: string;
  /** As the institute names it. */
  type: string;
  /** What is drawn; nothing where the application doesn't know the type or there is nothing to choose from. */
  asked?: Asked;
  table?: FeeTable;
  /** The office fills in its own tables: they go back as they came. */
  byOffice?: boolean;
}

const kinds: Record<string, AskedKind> = {
  text: 'text',
  textarea: 'lines',
  Number: 'decimal',
  date: 'date',
  pickList: 'choice',
  file: 'file',
};

const placeholders: Partial<Record<AskedKind, string>> = { date: 'DD/MM/YYYY', choice: 'Select' };

/** All the learner can choose by is the name, and it is what is sent. */
const optionsOf = (data: unknown) => [
  ...new Set(
    listIn<{ name?: unknown }>(data)
      .map((option) => textIn(option?.name))
      .filter(Boolean),
  ),
];

const tableOf = (data: unknown): FeeTable =>
  listIn(data)
    .map((row) => listIn(row).map(textIn))
    .filter((row) => row.length > 0);

function fieldOf(label: string, given: string | Record<string, unknown>): RequirementField {
  const { requirementType, optionData, requirementFilledBy } =
    typeof given === 'string' ? { requirementType: given } : given;
  const type = textIn(requirementType);
  if (type === 'feesStructure')
    return { label, type, table: tableOf(optionData), byOffice: requirementFilledBy === 'faculty' };
  const kind = kinds[type];
  const options = optionsOf(optionData).map((name) => ({ value: name, label: name }));
  if (!kind || (kind === 'choice' && options.length === 0)) return { label, type };
  const placeholder = placeholders[kind] ?? `Enter ${label}`;
  return { label, type, asked: { id: label, kind, label, required: true, placeholder, options } };
}

/** The fields of a certificate's form in their order; nothing when the portal's text can't be read. */
export function readRequirement(requirement?: unknown): RequirementField[] | undefined {
  if (!requirement) return [];
  try {
    return Object.entries(typeof requirement === 'string' ? JSON.parse(requirement) : requirement).flatMap(
      ([label, given]) =>
        typeof given === 'string' || (typeof given === 'object' && given)
          ? [fieldOf(label, given as string | Record<string, unknown>)]
          : [],
    );
  } catch {
    return undefined;
  }
}

const problems: Partial<Record<AskedKind, (label: string) => string>> = {
  date: (label) => `Please select ${label} date.`,
  choice: (label) => `Please select ${label}.`,
  file: (label) => `Please select ${label}.`,
};

/** Every field must be filled, except for tables. */
export const problemsOf = (fields: RequirementField[], answers: Answers) =>
  Object.fromEntries(
    fields
      .filter(({ asked, label }) => asked && !answers[label]?.length)
      .map(({ asked, label }) => [
        label,
        (problems[asked?.kind ?? 'text'] ?? ((name) => `Please enter ${name}.`))(label),
      ]),
  );

const filesIn = (answer?: Answers[string]) => pickedOf((answer ?? []) as ShownFile[]);

function writtenValue({ asked, label, table }: RequirementField, answers: Answers) {
  const answer = answers[label];
  if (table) return answer ?? table;
  if (asked?.kind === 'file') return filesIn(answer)[0]?.name ?? '';
  return asked?.kind === 'date' ? noonOf(textIn(answer)) : textIn(answer);
}

/** The answers as the office reads them. */
export const detailsOf = (fields: RequirementField[], answers: Answers) =>
  Object.fromEntries(
    fields.map((field) => [field.label, { type: field.type, value: writtenValue(field, answers) }]),
  );

export const withoutFiles = (fields: RequirementField[], answers: Partial<Answers>): Answers =>
  Object.fromEntries(
    fields
      .filter(({ asked, label }) => asked?.kind !== 'file' && answers[label] !== undefined)
      .map(({ label }) => [label, answers[label] ?? '']),
  );

/** The picked files, each under the name of its field. */
export const filesOf = (fields: RequirementField[], answers: Answers) =>
  fields
    .filter(({ asked }) => asked?.kind === 'file')
    .flatMap(({ label }) => filesIn(answers[label]).map((file) => ({ field: label, file })));

/** What is printed in a table can't be changed: its headings, and cells that repeat one. */
export const isPrinted = (table: FeeTable, row: number, column: number) =>
  row === 0 || (!!table[row]?.[column] && !!table[0]?.includes(table[row][column]));
