/*
 * Answers requests for the files of one folder from memory. The names are listed once, and a name
 * outside that list gives undefined, which leaves the answer to the caller. A known file is read
 * at its first request and packed in the encoding that the browser accepts; later requests for the
 * same pair get the kept bytes.
 */
import { readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.wasm': 'application/wasm',
};
/**
 * These formats are compressed already, so packing them again would cost time and save next to
 * nothing.
 */
const alreadySmall = ['.png', '.jpg', '.woff2'];

const pack = {
  br: (bytes: Buffer) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (bytes: Buffer) => promisify(gzip)(bytes),
  identity: async (bytes: Buffer) => bytes,
};

/** The built web application: each file is read and compressed once. */
export function webFiles(folder: string) {
  // Names use forward slashes, as addresses do, on Windows too. A file added later is unknown
  // until `webFiles` is called again.
  const names = new Set(
    readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => path.relative(folder, path.join(entry.parentPath, entry.name)).replaceAll('\\', '/')),
  );
  const kept = new Map<string, Promise<Buffer>>();

  return async (asked: string, accepted = ''): Promise<Response | undefined> => {
    const name = asked || 'index.html';
    if (!names.has(name)) return undefined;
    const ending = path.extname(name);
    const wanted = accepted.includes('br') ? 'br' : accepted.includes('gzip') ? 'gzip' : 'identity';
    const encoding = alreadySmall.includes(ending) ? 'identity' : wanted;
    const key = `${encoding} ${name}`;
    // The promise is kept, not its bytes, so requests that arrive during the first read share it.
    const bytes = kept.get(key) ?? readFile(path.join(folder, name)).then(pack[encoding]);
    kept.set(key, bytes);
    return new Response(new Uint8Array(await bytes), {
      headers: {
        'Content-Type': types[ending] ?? 'application/octet-stream',
        // Names under assets/ change with their contents.
        'Cache-Control': name.startsWith('assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
        Vary: 'Accept-Encoding',
        ...(encoding !== 'identity' && { 'Content-Encoding': encoding }),
      },
    });
  };
}
