/*
 * Translates between the portal's custom registration form and the fields that the app shows.
 * Reading turns the configuration of each entry into a field with a kind, limits and options.
 * Checking returns messages by field id, and an empty record means that the answers can be sent.
 * Writing splits the answers into texts and files, tied together by the same ids.
 */
import type { Reply } from '@/api';
import { listIn, plainText, textIn } from '@/basics';
import {
  type Asked,
  type AskedAnswers,
  type AskedKind,
  pickedOf,
  recordIn,
  type ShownFile,
} from '@/components';
import type { Id } from '@/storage';

interface CustomRegistrationField {
  unique_id?: Id;
  field_type?: string;
  /** Its text, whether it is `required`, its `maxLength` and its options. */
  configuration?: unknown;
}

/**
 * The portal's types on the left, the app's kinds on the right. Types are put in lower case before
 * the lookup, so the keys here must be in lower case.
 */
const kinds: Record<string, AskedKind> = {
  text: 'text',
  textarea: 'lines',
  decimal: 'decimal',
  number: 'number',
  email: 'email',
  phone: 'phone',
  dropdown: 'choice',
  checkbox: 'several',
  radio: 'radio',
  date: 'date',
  attachment: 'file',
};

/** What the institute asks those who register for an event. */
export const readFields = ({ customRegistrationForm }: Reply): Asked[] =>
  Object.entries<CustomRegistrationField>(customRegistrationForm?.data ?? {}).map(([key, field]) => {
    const { componentText, required, maxLength, optionData } = recordIn(field?.configuration);
    // Options without a text are dropped: the empty text becomes an empty list, which flatMap
    // removes.
    const options = listIn<{ optionText?: unknown }>(optionData).flatMap(
      (option) => textIn(option?.optionText) || [],
    );
    const label = plainText(componentText);
    // A type missing from the table becomes a choice if it has options, otherwise a text:
    // 'signature' without options is a text. A maxLength of '40' becomes 40, while an empty or
    // unreadable one becomes undefined, which means no limit. An option keeps its raw text as the
    // value that is sent and shows the plain one.
    return {
      id: String(field?.unique_id ?? key),
      kind: kinds[textIn(field?.field_type).toLowerCase()] ?? (options.length > 0 ? 'choice' : 'text'),
      label,
      placeholder: label,
      required: textIn(required).toLowerCase() === 'yes',
      maxLength: Number(maxLength) || undefined,
      options: options.map((text) => ({ label: plainText(text), value: text })),
    };
  });

/**
 * Wants something before the @ and a dot with something on both sides after it, without blanks or
 * a second @.
 */
const isEmail = (text: unknown) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(String(text));

export const wrongEmail = 'Enter valid email';

/** The fields to be corrected: addresses first, then what is missing. */
export function checkAnswers(fields: Asked[], answers: AskedAnswers): Record<string, string> {
  const those = (wrong: (field: Asked) => boolean, words: string) =>
    Object.fromEntries(fields.filter(wrong).map(({ id }) => [id, words]));
  // Texts and lists are both measured by length, so '' and [] are unanswered while ' ' counts as
  // an answer.
  const answered = ({ id }: Asked) => !!answers[id]?.length;
  // An empty address isn't wrong here. If it is required, the second check reports it.
  const wrong = those(
    (field) => field.kind === 'email' && answered(field) && !isEmail(answers[field.id]),
    wrongEmail,
  );
  return Object.keys(wrong).length > 0
    ? wrong
    : those((field) => !!field.required && !answered(field), 'Please fill in this field');
}

/** The answers as the portal takes them; each file is a part of the request under the name of its field. */
export function writeAnswers(fields: Asked[], answers: AskedAnswers) {
  const files = fields.flatMap(({ id, kind }) => {
    // The first file is sent and further ones are ignored, so a field has at most one part in the
    // request.
    const picked = kind === 'file' ? pickedOf((answers[id] ?? []) as ShownFile[]) : [];
    return picked.slice(0, 1).map((file) => ({ field: id, file }));
  });
  // Each field gets an entry, answered or not: an empty list for ticks, an empty text for the
  // rest. A file field has an empty text here and appears in custom_field_attachment if a file was
  // picked.
  return {
    custom_field_response: Object.fromEntries(
      fields.map(({ id, kind }) => [
        id,
        kind === 'file' ? '' : (answers[id] ?? (kind === 'several' ? [] : '')),
      ]),
    ),
    custom_field_attachment: Object.fromEntries(files.map(({ field }) => [field, field])),
    files,
  };
}
