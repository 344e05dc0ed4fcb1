import { shareAsync } from 'expo-sharing';
import { ownName } from '@/platform/files';
import { files } from './files.native';

const mockCache = new Set<string>();

jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  File: class {
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    write = () => mockCache.add(this.uri);
    copy = async (to: { uri: string }) => mockCache.add(to.uri);
    delete = () => mockCache.delete(this.uri);
  },
}));
jest.mock('expo-sharing', () => ({ shareAsync: jest.fn() }));

test('an iPhone keeps a shared file until its sheet has closed, and one that a screen shows for longer', async () => {
  const shown = 'file:///cache/shown.pdf';
  mockCache.add(shown);
  const shared: [string, boolean][] = [];
  jest.mocked(shareAsync).mockImplementation(async (uri) => void shared.push([uri, mockCache.has(uri)]));
  const type = 'application/pdf';
  await files.saveToDownloads({ name: 'receipt.pdf', type, base64: 'AA==' });
  await files.saveToDownloads({ name: 'copy.pdf', type, uri: shown });
  await files.saveToDownloads({ name: 'shown.pdf', type, uri: shown });
  expect(shared).toEqual([
    ['file:///cache/receipt.pdf', true],
    ['file:///cache/copy.pdf', true],
    [shown, true],
  ]);
  expect([...mockCache]).toEqual([shown]);
});

test('photos that an iPhone calls alike get names of their own in a browser', () => {
  const names = ['image.jpg', 'image.jpeg', 'IMG_7.jpg'].map((name, at) =>
    ownName({ name, lastModified: 1767334263123 + at }),
  );
  expect(names).toEqual(['image-34263123.jpg', 'image-34263124.jpeg', 'IMG_7.jpg']);
});
