import { shareAsync } from 'expo-sharing';
import { ownName } from '@/platform/files';
import { files } from './files.native';

const mockCache = new Set<string>();

jest.mock('expo-file-system', () => ({
  Paths: {
    cache: {
      toString: () => 'file:///cache',
      list: () => [...mockCache].map((uri) => new (jest.requireMock('expo-file-system').File)(uri)),
    },
  },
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

test('an iPhone keeps a shared file for another choice in its sheet, until a sign-out', async () => {
  const type = 'application/pdf';
  await files.saveToDownloads({ name: 'receipt.pdf', type, base64: 'AA==' });
  await files.saveToDownloads({ name: 'copy.pdf', type, uri: 'file:///shown.pdf' });
  expect(mockCache.size).toBe(2);
  expect(jest.mocked(shareAsync).mock.calls.map(([uri]) => uri)).toEqual([...mockCache]);
  await files.clearCache();
  expect(mockCache.size).toBe(0);
});

test('photos that an iPhone calls alike get names of their own in a browser', () => {
  const names = ['image.jpg', 'image.jpeg', 'IMG_7.jpg'].map((name, at) =>
    ownName({ name, lastModified: 1767334263123 + at }),
  );
  expect(names).toEqual(['image-34263123.jpg', 'image-34263124.jpeg', 'IMG_7.jpg']);
});
