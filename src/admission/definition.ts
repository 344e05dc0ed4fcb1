/*
 * Turns the portal's reply about an application form into the `ApplicationForm` that the other
 * admission code works on. `readForm` walks the pages in their sequence, `pageOf` builds each page
 * and `questionOf` its questions, down to options and grids. Nested parts pass through `recordIn`,
 * `listIn` or `textIn` before their fields are read. Nothing is remembered between calls.
 */
import type { Reply } from '@/api';
import { listIn, plainText, textIn } from '@/basics';
import { type AskedGrid, recordIn } from '@/components';
import type { ApplicationForm, FormOption, FormPage, FormQuestion } from './records';

type Given = ReturnType<typeof recordIn>;

/** The portal's words for kinds of questions are known by their sense; the first that fits counts. */
const kinds: [RegExp, FormQuestion['kind']][] = [
  [/^grid/i, 'grid'],
  [/bank/i, 'bank'],
  [/e-?mail/i, 'email'],
  [/address/i, 'address'],
  [/country/i, 'place'],
  [/phone|mobile|contact/i, 'phone'],
  [/admission.?type/i, 'admissionType'],
  [/pay(ment)?.?category/i, 'paymentCategory'],
  [/category/i, 'category'],
  [/religion/i, 'religion'],
  [/academic.?year/i, 'year'],
  [/check.?box|multi.?(select|choice|pick)/i, 'several'],
  [/pick.?list|drop.?down/i, 'choice'],
  [/radio/i, 'radio'],
  [/date/i, 'moment'],
  [/file|attachment|upload|image|photo|signature|pdf|document$/i, 'file'],
  [/decimal/i, 'decimal'],
  [/number/i, 'number'],
];

const isCoursePage = (type: unknown) => /course/i.test(textIn(type));
/**
 * Takes `true`, 'true' and exactly 'YES'; 'Yes' or 1 counts as no.
 */
const isYes = (value: unknown) => String(value) === 'true' || value === 'YES';

function optionOf(given: unknown, type: string): FormOption {
  if (typeof given !== 'object' || given === null) {
    // A bare value is its own id and label, while `stored` keeps its type, so a number is written
    // back as a number.
    return { id: textIn(given), label: textIn(given), stored: given };
  }
  const { id, value, optionText } = given as Given;
  // With the type 'pick-list', `{ id: 7, value: 'Pune' }` gets the id '7' but is stored as 'Pune';
  // with any other type it is stored as 7. The match is exact, unlike the patterns in `kinds`.
  const stored = type === 'pick-list' ? (value ?? optionText ?? id) : id;
  return { id: textIn(id), label: plainText(optionText ?? value ?? id), stored };
}

function gridOf(type: string, id: string, { rows, columns }: Given): AskedGrid {
  const cells = /check/i.test(type) ? 'tick' : /radio/i.test(type) ? 'radio' : 'text';
  return {
    id,
    cells,
    rows: recordIn(rows),
    columns: recordIn(columns),
    // Row 'r1' and column 'c2' of grid 'g' give 'r1-g-c2'.
    chosen: (row, column) => `${row}-${id}-${column}`,
    unticked: 'false',
  };
}

function questionOf(id: string, given: Given): FormQuestion {
  const type = textIn(given.type);
  const asked = recordIn(given.componentConfiguration);
  const setting = recordIn(given.configuration);
  // An empty `optionsData` still wins over `options`, as `??` passes on only null and undefined.
  const options = listIn(setting.optionsData ?? setting.options);
  // A type that fits no pattern is a choice if it has options, else plain text.
  const kind = kinds.find(([word]) => word.test(type))?.[1] ?? (options.length > 0 ? 'choice' : 'text');
  // Answers are looked up by `key`, while `brings` and the page's sequence use `id`; only for a
  // grid can the two differ.
  const key = kind === 'grid' ? textIn(given.uniqueid) || id : id;
  // Either record can make a question required, and either can lock it. A missing `editable`
  // leaves it open, since only 'false' locks.
  return {
    id,
    key,
    type,
    kind,
    label: plainText(asked.questiontext ?? setting.questiontext),
    required: isYes(given.mandatory) || isYes(asked.required),
    editable: String(asked.editable) !== 'false' && String(setting.editable) !== 'false',
    detail: textIn(given.componentTypeId),
    options: options.map((option) => optionOf(option, type)),
    brings: Object.fromEntries(
      Object.entries(recordIn(asked.dependentFields))
        .map(([option, question]) => [option, textIn(question)])
        .filter(([, question]) => question),
    ),
    grid: kind === 'grid' ? gridOf(type, key, recordIn(asked.tableData)) : undefined,
  };
}

function pageOf(given: Given): FormPage {
  const asked = recordIn(given.componentConfiguration);
  const setting = recordIn(given.configuration);
  const questions = Object.entries<Given>(recordIn(given.configuredComponents));
  // `questions` also holds those that only an answer brings in, which is why the order comes from
  // the sequence alone. A null question becomes an empty text question.
  return {
    title: plainText(setting.questiontext ?? asked.questiontext),
    questions: Object.fromEntries(questions.map(([id, question]) => [id, questionOf(id, question ?? {})])),
    sequence: listIn(given.configuredComponentSequence).map(textIn).filter(Boolean),
    courses: isCoursePage(given.type)
      ? {
          key: textIn(given.Uid),
          id: given.uniqueid ?? '',
          templates: listIn(asked.selectedTemplates).map(textIn),
        }
      : undefined,
  };
}

/** The answers as the portal has them, with numbers as texts. */
export const answersIn = (stored: unknown): ApplicationForm['answers'] =>
  Object.fromEntries(
    Object.entries(recordIn(stored)).map(([key, answer]) => [
      key,
      typeof answer === 'number' ? String(answer) : answer,
    ]),
  );

/** Something is stored that is no record of answers. */
const isUnread = (stored: unknown) => !['', '[]', '{}', 'null'].includes(textIn(stored).trim());

const firstOf = (records: unknown) => recordIn(listIn(records)[0]);

/** `isSaved`: the list of forms says that there are answers. */
export function readForm(
  { isEditable, formDetails, data, studentDetails }: Reply,
  isSaved = false,
): ApplicationForm {
  const components = recordIn(formDetails?.componentsList);
  // Taken from all components, even those that the sequence leaves out.
  const settings = Object.values<Given>(components).map((page) => recordIn(page?.configuration));
  const response = firstOf(data);
  const details = firstOf(studentDetails);
  const answers = answersIn(response.resopnsejson);
  // Ids in the sequence without a component are dropped. `hidesAnswers` needs an empty `answers`
  // plus a sign that something is stored: '{}' alone gives false, but true with `isSaved`. For
  // `dueYears` the last page with a value other than zero counts, so 3, 2, 0 gives 2.
  return {
    editable: isEditable !== '',
    pages: listIn(formDetails?.sequence).flatMap((id) =>
      components[textIn(id)] ? pageOf(components[textIn(id)]) : [],
    ),
    answers,
    hidesAnswers: Object.keys(answers).length === 0 && (isSaved || isUnread(response.resopnsejson)),
    emptied: [],
    details,
    filesAt: textIn(details.customAttachmentPath),
    uploads: [],
    templateId: textIn(response.courseTemplateId),
    barsDues: settings.some(({ partialFeesDues }) => partialFeesDues === 'YES'),
    dueYears: settings.findLast(({ dueYears }) => Number(dueYears) !== 0 && dueYears)?.dueYears,
  };
}
