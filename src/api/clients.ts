import type { AccountKind } from '@/storage';
import type { Progress } from './post';
import { renewTokens } from './renewal';
import type { ApiCallResult } from './result';
import { type FileToSend, type Part, type Request, send } from './send';

/** A file to upload; `attachment` holds the file itself when the entry has a name of its own. */
export interface FileEntry extends Partial<FileToSend> {
  attachment?: FileToSend;
  /** The form field of this one file, for lists of event participants. */
  key?: string;
}

export interface FileSet extends Pick<Request, 'onPercent' | 'signal'> {
  isFile: boolean;
  data: FileEntry[];
  name?: string;
}

const noFiles: FileSet = { isFile: false, data: [] };
const participantList = 'eventAddParticipantList';

const fileOf = (entry: FileEntry): FileToSend =>
  entry.attachment ?? { uri: entry.uri ?? '', type: entry.type ?? '', name: entry.name ?? '' };

type FieldName = (entry: FileEntry, position: number) => string;

const filesOf = ({ isFile, data }: FileSet, fieldName: FieldName) =>
  isFile ? data.map((entry, position) => ({ field: fieldName(entry, position), file: fileOf(entry) })) : [];

function learnerFiles(action: string, files: FileSet, perFileNames: boolean) {
  return filesOf(files, (entry) => {
    if (action === participantList) return entry.key ?? '';
    return perFileNames ? `${entry.name ?? ''}[]` : (files.name ?? 'file[]');
  });
}

/** Without `field` the files are numbered; with false all are "file[]", with true each has its own name. */
function facultyFiles(action: string, files: FileSet, field?: string | boolean) {
  return filesOf(files, (entry, position) => {
    if (action === participantList) return entry.key ?? '';
    if (action === 'UpdateFacultyProfilePhoto') return String(field);
    if (field === undefined) return String(position);
    return field === false ? (files.name ?? 'file[]') : `${entry.name ?? ''}[]`;
  });
}

/** Plain form fields with the identity. */
const postFields =
  (account: AccountKind, more: Partial<Request> = {}) =>
  (path: string, action: string, fields: object = {}, files: FileSet = noFiles, perFileNames = false) =>
    send({
      account,
      path,
      action,
      payload: fields,
      body: 'fields',
      files: filesOf(files, (entry) => (perFileNames ? `${entry.name ?? ''}[]` : 'file[]')),
      endsSession: true,
      withoutRecord: { message: 'Wait' },
      ...more,
    });

/** Plain form fields without the identity. */
const postPlainFields =
  (account: AccountKind, more: Partial<Request> = {}) =>
  (
    path: string,
    action: string,
    fields: object = {},
    files: FileSet = noFiles,
    perFileNames = false,
    onProgress?: (progress: Progress) => void,
  ) =>
    send({
      account,
      path,
      action,
      payload: fields,
      body: 'fields',
      files: filesOf(files, (entry) => (perFileNames ? `${fileOf(entry).name}[]` : (files.name ?? 'file[]'))),
      identity: false,
      endsSession: true,
      quiet: true,
      onProgress,
      onPercent: files.onPercent,
      signal: files.signal,
      ...more,
    });

function learnerCall(more: Partial<Request>) {
  return (
    path: string,
    action: string,
    payload: object = {},
    files: FileSet = noFiles,
    extraParts: Part[] = [],
    perFileNames = false,
  ): Promise<ApiCallResult> =>
    send({
      account: 'learner',
      path,
      action,
      payload,
      extraParts,
      files: learnerFiles(action, files, perFileNames),
      onPercent: files.onPercent,
      signal: files.signal,
      ...more,
    });
}

export const CommonServerLearnerAPI = {
  makeApiCall: (...call: Parameters<ReturnType<typeof learnerCall>>) =>
    learnerCall({ traced: true, timeout: call[3]?.isFile ? 300_000 : 15_000 })(...call),
  makeApiCallEventSave: learnerCall({}),
  postApiCall: postFields('learner'),
  postApiWithoutEncrypt: postPlainFields('learner'),
  generateTokenAPICall: () => void renewTokens('learner'),
};

/** A parent's files: the form field of each, with the file. */
export type ParentFiles = Record<string, { uri?: string; type?: string; fileName?: string }>;

export const CommonServerParentAPI = {
  makeApiCall: (path: string, action: string, payload: object = {}, files: ParentFiles = {}) =>
    send({
      account: 'parent',
      path,
      action,
      payload,
      files: Object.entries(files).map(([field, { uri = '', type = '', fileName = '' }]) => ({
        field,
        file: { uri, type, name: fileName },
      })),
      timeout: 15_000,
      endsSession: true,
      quiet: true,
    }),
  postApiCall: postFields('parent', { quiet: true, withoutRecord: {} }),
  postApiWithoutEncrypt: postPlainFields('parent'),
  generateTokenAPICall: () => void renewTokens('parent'),
};

export const CommonServerAPI = {
  makeApiCall: (
    path: string,
    action: string,
    payload: object = {},
    files: FileSet = noFiles,
    field?: string | boolean,
    extraParts: Part[] = [],
  ) =>
    send({
      account: 'faculty',
      path,
      action,
      payload,
      extraParts,
      files: facultyFiles(action, files, field),
      onPercent: files.onPercent,
      signal: files.signal,
      traced: true,
      endsSession: true,
    }),
  postApiCall: postFields('faculty'),
  postApiWithoutEncrypt: postPlainFields('faculty', { authorization: false }),
  generateTokenAPICall: () => void renewTokens('faculty'),
};

/** The courses' own script. Its answers never end the session. */
const lmsClient = (account: AccountKind) => ({
  makeLMSApiCall: (
    action: string,
    payload: object = {},
    upload: Pick<Request, 'payloadFile' | 'onPercent' | 'signal'> = {},
  ) => send({ account, path: 'api-app/lms/lms.php', action, payload, quiet: true, ...upload }),
  generateTokenAPICall: () => void renewTokens(account),
});

export const LMSApiCall = lmsClient('faculty');
export const LMSApiCallLearner = lmsClient('learner');

export type Call = (path: string, action: string, payload?: object) => Promise<ApiCallResult>;

/** The usual request of each account kind, for screens that several kinds share. */
export const makeApiCall: Record<AccountKind, Call> = {
  learner: (path, action, payload) => CommonServerLearnerAPI.makeApiCall(path, action, payload),
  faculty: (path, action, payload) => CommonServerAPI.makeApiCall(path, action, payload),
  parent: (path, action, payload) => CommonServerParentAPI.makeApiCall(path, action, payload),
};

/** Plain form fields with the identity. */
export const postApiCall: Record<AccountKind, Call> = {
  learner: CommonServerLearnerAPI.postApiCall,
  faculty: CommonServerAPI.postApiCall,
  parent: CommonServerParentAPI.postApiCall,
};

/** Plain form fields without the identity. */
export const postApiWithoutEncrypt: Record<AccountKind, Call> = {
  learner: CommonServerLearnerAPI.postApiWithoutEncrypt,
  faculty: CommonServerAPI.postApiWithoutEncrypt,
  parent: CommonServerParentAPI.postApiWithoutEncrypt,
};

/** Some older scripts for staff take a URL-encoded form, with the identity. */
export const callEncoded =
  (body: 'fields' | 'json' = 'fields'): Call =>
  (path, action, payload) =>
    send({ account: 'faculty', path, action, payload, body, form: 'urlencoded', endsSession: true });
