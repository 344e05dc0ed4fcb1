import { base64ToBytes, bytesToBase64 } from './bytes';
import { dropFile, keepFile, readFile } from './pageFiles';

export interface PickedFile {
  uri: string;
  name: string;
  type: string;
  /** In bytes. */
  size?: number;
  /** Of a picture, in pixels. */
  width?: number;
  height?: number;
}

export interface FileToSave {
  name: string;
  type: string;
  base64?: string;
  uri?: string;
}

export interface Files {
  /** `types` are MIME types such as "image/*"; without them every file is offered. null: cancelled. */
  pickDocument(choice?: { types?: string[]; multiple?: boolean }): Promise<PickedFile[] | null>;
  pickImage(): Promise<PickedFile | null>;
  pickImages(): Promise<PickedFile[] | null>;
  readBase64(uri: string): Promise<string>;
  /** What a form carries for the file. */
  formPart(file: { uri: string; name: string; type: string }): Promise<Blob>;
  /**
   * Copies a local file or downloads an address until `closed` aborts; the caller judges the HTTP status of a
   * download.
   */
  toCache(source: string, name: string, closed?: AbortSignal): Promise<{ uri: string; status: number }>;
  remove(uri: string): Promise<void>;
  /** The download folder on Android, "Save to Files" on an iPhone, a download in the browser. */
  saveToDownloads(file: FileToSave): Promise<void>;
  /** Removes the copies that are left on a phone of what was opened or shared. */
  clearCache(): Promise<void>;
}

async function choose(accept: string, multiple: boolean): Promise<File[] | null> {
  // Long after the user's tap a browser opens no picker, and doesn't say so.
  if (navigator.userActivation?.isActive === false) throw new Error('The picker needs another tap');
  return new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    input.multiple = multiple;
    input.hidden = true;
    const finish = () => {
      input.remove();
      resolve(input.files?.length ? [...input.files] : null);
    };
    input.onchange = finish;
    input.oncancel = finish;
    document.body.append(input);
    // Safari takes a click only for a while that a request outlasts.
    if (input.showPicker) input.showPicker();
    else input.click();
  });
}

/** iPhones call every new photo "image.jpg": beside another one nobody could tell which of them is stored. */
export const ownName = ({ name, lastModified }: Pick<File, 'name' | 'lastModified'>) =>
  name.replace(/^image(?=\.\w+$)/i, (image) => `${image}-${lastModified % 1e8}`);

async function describe(file: File): Promise<PickedFile> {
  const picked = { uri: keepFile(file), name: ownName(file), type: file.type, size: file.size };
  if (!file.type.startsWith('image/') || typeof createImageBitmap === 'undefined') return picked;
  try {
    const picture = await createImageBitmap(file);
    const { width, height } = picture;
    picture.close();
    return { ...picked, width, height };
  } catch {
    return picked;
  }
}

async function pick(accept: string, multiple: boolean): Promise<PickedFile[] | null> {
  if (typeof document === 'undefined') {
    const next = standIn.picked;
    standIn.picked = null;
    return next;
  }
  const chosen = await choose(accept, multiple);
  return chosen && Promise.all(chosen.map(describe));
}

/** For tests, where no picker opens and nothing is downloaded. */
const standIn = {
  /** What the next picker returns; null cancels it. */
  picked: null as PickedFile[] | null,
  saved: [] as FileToSave[],
  /** Makes a file that the other operations can read. */
  make(name: string, type: string, content: string | Uint8Array<ArrayBuffer> = ''): PickedFile {
    const file = new File([content], name, { type });
    return { uri: keepFile(file), name, type, size: file.size };
  },
};

export const files: Files & { standIn: typeof standIn } = {
  standIn,

  pickDocument: ({ types = [], multiple = false } = {}) => pick(types.join(','), multiple),

  async pickImage() {
    return (await pick('image/*', false))?.[0] ?? null;
  },

  pickImages: () => pick('image/*', true),

  async readBase64(uri) {
    return bytesToBase64(new Uint8Array(await (await readFile(uri)).arrayBuffer()));
  },

  async formPart({ uri, name, type }) {
    return new File([await readFile(uri)], name, { type });
  },

  async toCache(source, name, closed) {
    if (!/^https?:/i.test(source)) {
      const copy = await readFile(source);
      return { uri: keepFile(new File([copy], name, { type: copy.type })), status: 200 };
    }
    const reply = await fetch(source, { signal: closed });
    const body = await reply.blob();
    // `PdfView` takes a page for a document made here; a server's page is an error or a sign-in.
    const type = body.type.startsWith('text/html') ? '' : body.type;
    return { uri: keepFile(new File([body], name, { type })), status: reply.status };
  },

  async remove(uri) {
    dropFile(uri);
  },

  async saveToDownloads(file) {
    if (typeof document === 'undefined') {
      standIn.saved.push(file);
      return;
    }
    const content =
      file.base64 === undefined ? await readFile(file.uri ?? '') : new Blob([base64ToBytes(file.base64)]);
    const link = document.createElement('a');
    link.href = URL.createObjectURL(new Blob([content], { type: file.type }));
    link.download = file.name;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  },

  async clearCache() {},
};

export const { formPart } = files;
