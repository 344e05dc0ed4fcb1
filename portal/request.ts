/*
 * Turns a request into an action, a payload, files and credentials, whichever way the body was
 * written. The body is first flattened into text fields; one field names the action and is
 * removed, and the rest become the payload.
 */
import type { Form } from './contract';
import type { Payload, UploadedFile } from './handlers';

export interface Received {
  path: string;
  action: string;
  form: Form;
  payload: Payload;
  fields: Record<string, string>;
  files: UploadedFile[];
  /** What the identity parameter says. */
  identity?: { source?: string; uid?: unknown; email?: string; role?: string };
  token: string;
}

function parsed(json: string): Payload | undefined {
  // Gives objects and arrays only. Broken JSON, `null` and bare values such as `5` all count as
  // unreadable, which lets the caller try the next form.
  try {
    const value = JSON.parse(json);
    return typeof value === 'object' && value ? value : undefined;
  } catch {
    return undefined;
  }
}

const decoded = (text = '') => parsed(Buffer.from(text, 'base64').toString('utf8'));

function payloadOf({ data = '', ...beside }: Record<string, string>) {
  // Plain JSON is tried first, then Base64, then the fields themselves. `data=5` is neither an
  // object nor Base64 of one, so it stays an ordinary field.
  const plain = parsed(data);
  if (plain) return { form: 'json' as const, payload: plain, fields: beside };
  const encoded = decoded(data);
  if (encoded) return { form: 'data' as const, payload: encoded, fields: beside };
  const fields = data ? { data, ...beside } : beside;
  return { form: 'fields' as const, payload: fields, fields };
}

async function readForm(request: Request) {
  const fields: Record<string, string> = {};
  const files: UploadedFile[] = [];
  const type = request.headers.get('content-type') ?? '';
  // What separates the parts of a form is written there too, and may hold any letters.
  if (type.startsWith('application/json')) {
    // Nested values become JSON text, so `{"data": {"id": 5}}` reaches `payloadOf` as if a form
    // had sent it. A `true` becomes `'true'`, by which an action can be recognised.
    for (const [name, value] of Object.entries((await request.json()) ?? {}))
      fields[name] = typeof value === 'object' ? JSON.stringify(value) : String(value);
  } else if (type.includes('form')) {
    for (const [name, value] of (await request.formData()) as unknown as Iterable<[string, string | File]>) {
      if (typeof value === 'string') fields[name] = value;
      else
        files.push({
          field: name,
          name: value.name,
          type: value.type,
          bytes: new Uint8Array(await value.arrayBuffer()),
        });
    }
  }
  return { fields, files };
}

/** Reads a request in any of the forms that the application sends. `known` are the script's actions. */
export async function readRequest(request: Request, path: string, known: object): Promise<Received> {
  const form = await readForm(request);
  const { tokenInputParameter, ...sent } = form.fields;
  // A name that the script knows wins over any field that is merely `true`. Without either, the
  // action is empty and the portal refuses it later.
  const action =
    Object.keys(sent).find((name) => name && Object.hasOwn(known, name)) ??
    Object.keys(sent).find((name) => sent[name] === 'true') ??
    '';
  const { [action]: _, ...fields } = sent;
  return {
    path,
    action,
    ...payloadOf(fields),
    files: form.files,
    identity: decoded(tokenInputParameter),
    token: (request.headers.get('authorization') ?? '').replace(/^Basic /, ''),
  };
}
