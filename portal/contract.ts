import release from '../src/basics/release.json';
import { foundFor } from './found';
import type { Payload } from './handlers';

/** How the fields travel: Base64 of JSON or plain JSON in the form field `data`, or each as a form field. */
export type Form = 'data' | 'json' | 'fields';

export type Sender = 'learner' | 'faculty' | 'parent';

interface Described {
  fields: string;
  form: Form;
  identity: boolean;
}

type Senders =
  | Sender
  | 'learner, faculty'
  | 'learner, parent'
  | 'faculty, parent'
  | 'everyone'
  /** Nobody has signed in yet. */
  | 'anybody';

type Requests = string | Described | (string | Described)[];

/**
 * What the server takes: scripts, their actions, who sends them and with which fields. Several texts are several ways
 * to ask. Fields stand as
 *
 * - `name`, or `name?` when it may be missing;
 * - `limit=10`, `status=open|closed`, `search=`: always one of these texts or numbers, or the empty text;
 * - `ids: list` (or record, flag, number, text, json, base64, version), `ids: []`: a value of this kind, or just this one;
 * - `file[]: file`, `photo: beside`: an uploaded file and a form field beside `data`, when there is one; `*` has any name;
 * - `...`: and further ones.
 */
export type Catalogue = Record<string, Record<string, Partial<Record<Senders, Requests>>>>;

const describe =
  (form: Form, identity: boolean) =>
  (fields: string): Described => ({ fields, form, identity });

/** A plain text travels in this way: as `data`, with the identity parameter. */
const withIdentity = describe('data', true);
export const withoutIdentity = describe('data', false);
export const json = describe('json', false);
export const jsonWithIdentity = describe('json', true);
export const fields = describe('fields', false);
export const fieldsWithIdentity = describe('fields', true);

export interface Sent {
  path: string;
  action: string;
  form: Form;
  payload: Payload;
  /** Form fields beside the payload. */
  fields: Record<string, string>;
  files: { field: string }[];
  identity?: object;
}

const kinds: Record<string, (value: unknown) => boolean> = {
  list: (value) => Array.isArray(value),
  record: (value) => typeof value === 'object' && value !== null && !Array.isArray(value),
  flag: (value) => typeof value === 'boolean',
  number: (value) => typeof value === 'number',
  text: (value) => typeof value === 'string',
  json: (value) => typeof value === 'string' && isJson(value),
  version: (value) => value === release.version,
  base64: (value) => typeof value === 'string' && /^[\w+/]*={0,2}$/.test(value),
};

function isJson(text: string) {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

interface Field {
  name: string;
  optional: boolean;
  values?: string[];
  kind?: string;
}

const readFields = (text: string): Field[] =>
  text
    .trim()
    .split(/,\s+/)
    .filter(Boolean)
    .map((field) => {
      const [, name = '', optional, values, kind] = field.match(/^([^?=:]+)(\?)?(?:=(.*)|: (.*))?$/) ?? [];
      return { name, optional: !!optional, values: values?.split('|'), kind };
    });

const shown = (value: unknown) => JSON.stringify(value)?.slice(0, 60);

function faultOf({ name, values, kind }: Field, value: unknown, form: Form) {
  const text = typeof value === 'object' ? JSON.stringify(value) : String(value);
  if (values && !values.includes(text))
    return `${name} is ${shown(value)} instead of ${values.map((one) => one || 'empty').join(' or ')}`;
  // Form fields are always texts.
  if (!kind || (form === 'fields' && !['json', 'base64', 'version'].includes(kind))) return undefined;
  const fits = kinds[kind]?.(value) ?? JSON.stringify(value) === kind;
  return fits ? undefined : `${name} is ${shown(value)} instead of ${kind}`;
}

function faults(described: Described, sent: Sent) {
  const known = readFields(described.fields);
  const open = known.some(({ name }) => name === '...');
  const ofKind = (wanted: string) => known.filter(({ kind }) => kind === wanted).map(({ name }) => name);
  const [files, beside] = [ofKind('file'), ofKind('beside')];
  const inPayload = known.filter(
    ({ name }) => name !== '...' && !files.includes(name) && !beside.includes(name),
  );
  const names = inPayload.map(({ name }) => name);
  // One script takes a list of one record.
  const [payload = {}] = [sent.payload].flat();
  const extra = [
    ...(open ? [] : Object.keys(payload).filter((name) => !names.includes(name))),
    // An upload without a file may come as an empty text.
    ...(sent.form === 'fields'
      ? []
      : Object.keys(sent.fields).filter((name) => ![...beside, ...files].includes(name))),
    ...sent.files.map(({ field }) => field).filter((name) => !files.includes(name) && !files.includes('*')),
  ];
  return [
    ...inPayload.map((field) => {
      if (field.name in payload) return faultOf(field, payload[field.name], sent.form);
      return field.optional ? undefined : `${field.name} is missing`;
    }),
    ...extra.map((name) => `${name} is not known`),
    names.length > 0 &&
      sent.form !== described.form &&
      `it travels as ${sent.form} instead of ${described.form}`,
    described.identity && !sent.identity && 'the identity is missing',
  ].filter(Boolean);
}

/** What the application sent and the server wouldn't take. The running test fails on it. */
export const deviations: string[] = [];

/** What the real server would not take about a request; nothing when all is well. */
export function deviationOf(sent: Sent, by: Sender | undefined): string | undefined {
  const request = `${sent.path} ${sent.action}`.trim();
  const takers = foundFor<Catalogue[string]>('contract', sent.path)[0]?.[sent.action];
  if (!takers) return `${request}: the server has no such request: portal/contract/ lists them.`;
  const own = Object.entries(takers)
    .filter(([senders]) => !by || ['everyone', 'anybody'].includes(senders) || senders.includes(by))
    .flatMap(([, requests]) => requests)
    .map((one) => faults(typeof one === 'string' ? withIdentity(one) : one, sent))
    .sort((one, other) => one.length - other.length);
  if (!own[0]) return `${request}: no ${by} sends this.`;
  return own[0].length ? `${request}${by ? ` by a ${by}` : ''}: ${own[0].join('; ')}.` : undefined;
}
