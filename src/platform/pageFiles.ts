/** The files of this page: a browser has no cache folder, so they live in memory until removed. */
const kept = new Map<string, File>();
let count = 0;

export function keepFile(file: File): string {
  count += 1;
  const uri =
    typeof document === 'undefined' ? `file:///cache/${count}/${file.name}` : URL.createObjectURL(file);
  kept.set(uri, file);
  return uri;
}

export async function readFile(uri: string): Promise<Blob> {
  const file = kept.get(uri) ?? kept.get(`file://${uri}`);
  if (file) return file;
  const reply = await fetch(uri);
  if (!reply.ok) throw new Error(`${uri} can't be read`);
  return reply.blob();
}

export function dropFile(uri: string): void {
  if (kept.delete(uri) && typeof document !== 'undefined') URL.revokeObjectURL(uri);
}
