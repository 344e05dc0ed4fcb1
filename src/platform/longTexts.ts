import { pieceSize } from './bytes';
import { readFile } from './pageFiles';

/** A text that is written piece by piece, since it is too long to be held at once. */
export interface LongText {
  /** Takes plain letters only, such as Base64. */
  write(piece: string): void;
  /** To be called when nobody needs it any more. */
  remove(): void;
}

export interface LongTexts {
  start(): LongText;
  /** What a request carries: a form in which such a text is a field like the others. */
  formOf(fields: [name: string, text: string | LongText][]): FormData | Blob;
  /** Reads a file from its beginning to its end, without holding it whole. */
  readPieces(uri: string, take: (bytes: Uint8Array) => void): Promise<void>;
}

/** The browser keeps the pieces outside the page's own memory. */
class WrittenText implements LongText {
  pieces: Blob[] = [];
  write(piece: string) {
    this.pieces.push(new Blob([piece]));
  }
  remove() {
    this.pieces = [];
  }
}

/** Stands in no Base64 text. */
const boundary = '--orvastine--form--';

export const longTexts: LongTexts = {
  start: () => new WrittenText(),

  // A `FormData` would take the text for a file.
  formOf(fields) {
    const parts = fields.flatMap(([name, text]) => [
      `--${boundary}\r\nContent-Disposition: form-data; name="${name}"\r\n\r\n`,
      ...(text instanceof WrittenText ? text.pieces : [String(text)]),
      '\r\n',
    ]);
    return new Blob([...parts, `--${boundary}--\r\n`], { type: `multipart/form-data; boundary=${boundary}` });
  },

  async readPieces(uri, take) {
    const file = await readFile(uri);
    for (let start = 0; start < file.size; start += pieceSize) {
      take(new Uint8Array(await file.slice(start, start + pieceSize).arrayBuffer()));
    }
  },
};
