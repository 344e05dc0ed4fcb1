import { base64Writer, bytesToLetters } from '@/platform/bytes';
import { type LongText, longTexts } from '@/platform/longTexts';

export interface PayloadFile {
  /** The member of the payload that takes the content, as Base64; it is empty there. */
  member: string;
  uri: string;
}

const lettersOf = (text: string) => bytesToLetters(new TextEncoder().encode(text));

/**
 * A payload as it travels, Base64 of its JSON, with a file inside that is Base64 itself. Of 50 MB become 89: they are
 * never held at once.
 */
export async function writePayload(payload: object, { member, uri }: PayloadFile, signal?: AbortSignal) {
  const json = JSON.stringify(payload);
  // No text inside the JSON looks like this: its quotation marks are escaped.
  const empty = `"${member}":""`;
  const place = json.indexOf(empty) + empty.length - 1;
  const written: LongText = longTexts.start();
  try {
    const outer = base64Writer((text) => written.write(text));
    const content = base64Writer(outer.write);
    outer.write(lettersOf(json.slice(0, place)));
    await longTexts.readPieces(uri, (bytes) => {
      if (signal?.aborted) throw new Error('The request was called off.');
      content.write(bytesToLetters(bytes));
    });
    content.end();
    outer.write(lettersOf(json.slice(place)));
    outer.end();
    return written;
  } catch (problem) {
    written.remove();
    throw problem;
  }
}
