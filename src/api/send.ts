import { appConfig, encodeToBase64 } from '@/basics';
import { formPart } from '@/platform/files';
import { type LongText, longTexts } from '@/platform/longTexts';
import { traces } from '@/platform/traces';
import { type AccountKind, accountKinds, store } from '@/storage';
import { type PayloadFile, writePayload } from './payloadFile';
import { type Progress, post } from './post';
import { afterRefusedToken, runningRenewal, sessionEnded, tokenAccepted } from './renewal';
import type { ApiCallResult, Reply } from './result';
import { whileItMoves } from './whileItMoves';

export interface FileToSend {
  uri: string;
  type: string;
  name: string;
}

export interface Part {
  name: string;
  /** A file, or anything that can be written as a text: a list is joined by commas. */
  value: unknown;
}

/** One request to the portal: each member is a choice of its own. */
export interface Request {
  /** Whose identity and token go with the request. */
  account: AccountKind | 'none';
  path: string;
  /** Another server than the portal; it never gets an account's identity. */
  server?: string;
  /** The name on which the portal dispatches, sent as a field that is "true". Some older scripts have none. */
  action?: string;
  payload?: object;
  /** Its content travels inside the payload. */
  payloadFile?: PayloadFile;
  /** How the payload travels: Base64 of JSON or plain JSON in `data`, or each member as a field. */
  body?: 'base64' | 'json' | 'fields';
  form?: 'multipart' | 'urlencoded';
  /** Parts between the payload and the identity. */
  extraParts?: Part[];
  files?: { field: string; file: FileToSend }[];
  identity?: boolean;
  authorization?: boolean;
  /** Whether "403" ends the session. */
  endsSession?: boolean;
  timeout?: number;
  traced?: boolean;
  /** A failure before any answer leaves the result without a message: the screen has its own words. */
  quiet?: boolean;
  /** What the result holds when the account's record is missing and nothing can be sent. */
  withoutRecord?: Reply;
  onProgress?: (progress: Progress) => void;
  /** Told how much has been sent, from 0 to 100. */
  onPercent?: (percent: number) => void;
  /** Calls the request off. */
  signal?: AbortSignal;
}

/** A request without a limit of its own ends too, so that no screen waits for ever. */
const ownLimit = 60_000;

export const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

const isFile = (value: unknown): value is FileToSend =>
  typeof value === 'object' && value !== null && 'uri' in value;

function payloadParts({ payload, body = 'base64' }: Request, written?: LongText): Part[] {
  if (written) return [{ name: 'data', value: written }];
  if (!payload) return [];
  if (body === 'fields') {
    const fields = Object.entries(payload).filter(([, value]) => value !== undefined);
    return fields.map(([name, value]) => ({ name, value }));
  }
  const json = JSON.stringify(payload);
  return [{ name: 'data', value: body === 'json' ? json : encodeToBase64(json) }];
}

type Form = FormData | Blob | string;

function allParts(request: Request, written?: LongText): Part[] {
  const identity = request.account !== 'none' && accountKinds[request.account].identity(store.now());
  const identityText = identity && encodeToBase64(JSON.stringify({ source: 'app', ...identity }));
  return [
    ...(request.action ? [{ name: request.action, value: 'true' }] : []),
    ...payloadParts(request, written),
    ...(request.extraParts ?? []),
    ...(identityText && request.identity !== false
      ? [{ name: 'tokenInputParameter', value: identityText }]
      : []),
    ...(request.files ?? []).map(({ field, file }) => ({ name: field, value: file })),
  ];
}

async function buildForm(request: Request, parts: Part[], written?: LongText): Promise<Form> {
  if (request.form === 'urlencoded') {
    return String(new URLSearchParams(parts.map(({ name, value }) => [name, String(value)])));
  }
  if (written) return longTexts.formOf(parts.map(({ name, value }) => [name, value as string | LongText]));
  const form = new FormData();
  for (const { name, value } of parts) {
    if (isFile(value)) form.append(name, (await formPart(value)) as Blob, value.name);
    else form.append(name, String(value));
  }
  return form;
}

/** More than what somebody has typed, such as a picture. */
const isLarge = ({ value }: Part) => isFile(value) || String(value).length > 100_000;

function postForm(request: Request, form: Form, token: string): Promise<Reply> {
  const { server = appConfig.URL, path, timeout = ownLimit, signal, onProgress, onPercent } = request;
  const report = (progress: Progress) => {
    onProgress?.(progress);
    if (progress.type === 'upload') onPercent?.(progress.progress);
  };
  const headers = {
    ...(token && request.authorization !== false && { Authorization: `Basic ${token}` }),
    ...(typeof form === 'string' && { 'Content-Type': 'application/x-www-form-urlencoded' }),
  };
  return post(server + path, form, {
    headers,
    timeout,
    signal,
    onProgress: onProgress || onPercent ? report : undefined,
  });
}

const failure = (APIResult: Reply): ApiCallResult => ({ success: false, APIResult, expired: false });

const isCurrent = (account: Request['account'], token: string) =>
  account !== 'none' && accountKinds[account].tokens(store.now()).access === token;

function judge(request: Request, reply: Reply, token: string): ApiCallResult {
  const code = String(reply.errorCode ?? '');
  if (code === '403' && request.endsSession) {
    // A late answer to an account that has left is no business of the next one.
    if (isCurrent(request.account, token)) sessionEnded();
    return { ...failure(reply), ended: true };
  }
  if (code === '401' && request.account !== 'none') {
    const next = afterRefusedToken(request.account, token);
    return { ...failure(reply), expired: next === 'repeat', ...(next === 'ended' && { ended: true }) };
  }
  tokenAccepted(token);
  return { ...failure(reply), success: code !== '401' && reply.success === 'true' };
}

/** Sends one request; every failure ends in the result, none is thrown. */
export async function send(request: Request): Promise<ApiCallResult> {
  const { account, payload = {}, payloadFile, signal } = request;
  let written: LongText | undefined;
  try {
    await store.open();
    const session = store.session();
    if (payloadFile) written = await writePayload(payload, payloadFile, signal);
    if (account !== 'none') {
      await runningRenewal(account);
      // What one account asked for never goes out in the name of the next.
      if (store.session() !== session) return { ...failure({}), ended: true };
      if (!accountKinds[account].identity(store.now())) return failure(request.withoutRecord ?? {});
    }
    const token = account === 'none' ? '' : accountKinds[account].tokens(store.now()).access;
    const parts = allParts(request, written);
    const form = await buildForm(request, parts, written);
    const postIt = (given: Request) => postForm(given, form, token);
    const hasTime = request.timeout === undefined && (written !== undefined || parts.some(isLarge));
    const work = async () =>
      judge(request, await (hasTime ? whileItMoves(request, postIt) : postIt(request)), token);
    return await (request.traced ? traces.run(request.action ?? request.path, work) : work());
  } catch (error) {
    // Whoever called it off isn't told that it failed.
    if (signal?.aborted) return { ...failure({}), ended: true };
    return { ...failure(request.quiet ? {} : { message: (error as Error).message }), unanswered: true };
  } finally {
    written?.remove();
  }
}
