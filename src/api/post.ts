import type { Reply } from './result';

export interface Progress {
  type: 'upload' | 'download';
  progress: number;
}

interface Options {
  headers?: Record<string, string>;
  /** In milliseconds; 0 waits for ever. */
  timeout: number;
  /** Calls the request off. */
  signal?: AbortSignal;
  onProgress?: (progress: Progress) => void;
}

function send(address: string, form: FormData | Blob | string, options: Options): Promise<string> {
  const { headers, timeout, signal, onProgress } = options;
  return new Promise((resolve, reject) => {
    if (signal?.aborted) throw new Error('The request was called off.');
    const request = new XMLHttpRequest();
    request.open('POST', address);
    request.timeout = timeout;
    for (const [name, value] of Object.entries({ Accept: 'application/json', ...headers }))
      request.setRequestHeader(name, value);
    if (onProgress) {
      const report =
        (type: Progress['type']) =>
        ({ loaded, total }: ProgressEvent) =>
          onProgress({ type, progress: total > 0 ? Math.round((loaded / total) * 100) : 0 });
      request.upload.onprogress = report('upload');
      request.onprogress = report('download');
    }
    request.onload = () => {
      if (request.status >= 200 && request.status < 300) resolve(request.responseText);
    };
    // Also follows a broken connection, the limit and a request that was called off.
    request.onloadend = () => reject(new Error(`No answer came (status ${request.status}).`));
    signal?.addEventListener('abort', () => request.abort());
    request.send(form);
  });
}

/** Posts a form; without a record as its answer it fails. Every request to the portal passes here. */
export async function post(...request: Parameters<typeof send>): Promise<Reply> {
  // A null counts as missing, so that a reader needs to think of one of the two only.
  const reply = JSON.parse(await send(...request), (_name, value) => value ?? undefined);
  // Nothing at all tells as little as a page of a broken script.
  if (typeof reply !== 'object') throw new Error('The portal gave no record.');
  return reply;
}
