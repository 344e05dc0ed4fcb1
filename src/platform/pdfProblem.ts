export type PdfProblem = 'protected' | 'damaged';

/** A quick look at a document where no parser is at hand. */
export function problemOfBytes(bytes: Uint8Array): 'fine' | PdfProblem {
  const text = new TextDecoder().decode(bytes);
  if (!text.slice(0, 1024).includes('%PDF-')) return 'damaged';
  return text.includes('/Encrypt') ? 'protected' : 'fine';
}
