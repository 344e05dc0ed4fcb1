/** The name as a file may bear it in the folder it is meant for, whatever a server or a page called it. */
export function safeFileName(name: string): string {
  const plain = name.replace(/[^\p{L}\p{M}\p{N} ._()-]/gu, '_').replace(/^\.+/, '');
  return plain.slice(-120) || 'file';
}
