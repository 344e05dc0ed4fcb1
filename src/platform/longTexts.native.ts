import { File, FileMode, Paths } from 'expo-file-system';
import { pieceSize } from './bytes';
import type { LongText, LongTexts } from './longTexts';

/** Lies in a file, which the phone sends without bringing it into memory. */
class WrittenText implements LongText {
  readonly file = new File(Paths.cache, `text-${Date.now()}-${Math.random().toString(36).slice(2)}`);
  constructor() {
    this.file.create();
  }
  write(piece: string) {
    this.file.write(piece, { append: true });
  }
  remove() {
    if (this.file.exists) this.file.delete();
  }
}

export const longTexts: LongTexts = {
  start: () => new WrittenText(),

  formOf(fields) {
    const form = new FormData();
    for (const [name, text] of fields) {
      // Without a name of its own the portal takes the file for a field.
      const value = text instanceof WrittenText ? { uri: text.file.uri, type: 'text/plain' } : String(text);
      form.append(name, value as string);
    }
    return form;
  },

  async readPieces(uri, take) {
    const handle = new File(uri).open(FileMode.ReadOnly);
    try {
      for (;;) {
        const bytes = handle.readBytes(pieceSize);
        if (bytes.length === 0) return;
        take(bytes);
        // Lets the screen be drawn between two pieces.
        await new Promise((next) => setTimeout(next));
      }
    } finally {
      handle.close();
    }
  },
};
