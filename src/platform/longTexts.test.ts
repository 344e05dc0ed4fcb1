/*
 * Runs the phone's side of `longTexts` against a mocked `expo-file-system`, whose files are byte
 * arrays in a map keyed by address. The test reads a film back in pieces, then writes a text, puts
 * it into a form and removes it.
 */
import { longTexts as onPhone } from './longTexts.native';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
const mockDisk = new Map<string, Uint8Array>();

jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  FileMode: { ReadOnly: 'r' },
  File: class {
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    get exists() {
      return mockDisk.has(this.uri);
    }
    create = () => mockDisk.set(this.uri, new Uint8Array());
    delete = () => mockDisk.delete(this.uri);
    write = (text: string, { append }: { append?: boolean } = {}) =>
      mockDisk.set(
        this.uri,
        Buffer.concat([append ? (mockDisk.get(this.uri) ?? '') : '', text].map((part) => Buffer.from(part))),
      );
    open() {
      let offset = 0;
      const readBytes = (length: number) => {
        offset += length;
        // Past the end `subarray` gives an empty array, which is what ends the loop in
        // `readPieces`.
        return mockDisk.get(this.uri)?.subarray(offset - length, offset);
      };
      return { readBytes, close: () => {} };
    }
  },
}));

test('a phone reads a long file piece by piece and sends a long text from a file that looks like a field', async () => {
  const film = Uint8Array.from({ length: 1_700_001 }, (_, at) => at % 253);
  mockDisk.set('file:///cache/film.mp4', film);
  const pieces: Uint8Array[] = [];
  await onPhone.readPieces('file:///cache/film.mp4', (bytes) => pieces.push(bytes));
  expect(pieces.length).toBeGreaterThan(2);
  expect(Buffer.compare(Buffer.concat(pieces), film)).toBe(0);

  const text = onPhone.start();
  text.write('one ');
  text.write('two');
  // The spy records the arguments without running the real `append`. Its second call is the `data`
  // field, whose second argument is the value.
  const append = jest.spyOn(FormData.prototype, 'append').mockReturnValue();
  onPhone.formOf([
    ['action', 'true'],
    ['data', text],
  ]);
  const part = append.mock.calls[1]?.[1] as unknown as { uri: string };
  // With a `name` it would arrive as a file.
  expect(part).toEqual({ uri: expect.any(String), type: 'text/plain' });
  expect(String(Buffer.from(mockDisk.get(part.uri) ?? ''))).toBe('one two');
  text.remove();
  expect([...mockDisk.keys()]).toEqual(['file:///cache/film.mp4']);
});
