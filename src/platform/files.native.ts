import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { safeFileName } from './fileName';
import type { Files, PickedFile } from './files';
import { permissions } from './permissions';

const asUri = (path: string) => (/^[a-z]+:/i.test(path) ? path : `file://${encodeURI(path)}`);
const asPath = (uri: string) => decodeURIComponent(uri.replace(/^file:\/\//, ''));

const inCache = (name: string) => new File(Paths.cache, safeFileName(name));

async function pickPictures(multiple: boolean): Promise<PickedFile[] | null> {
  const { launchImageLibraryAsync, UIImagePickerPreferredAssetRepresentationMode } = await import(
    'expo-image-picker'
  );
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality: 1,
    // An iPhone's own format is a JPEG by the time it is here: few others can show it.
    preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
    allowsMultipleSelection: multiple,
  });
  if (!assets?.length) return null;
  return assets.map(({ uri, fileName, mimeType, fileSize, width, height }) => ({
    uri,
    name: fileName ?? uri.split('/').pop() ?? 'image.jpg',
    type: mimeType ?? 'image/jpeg',
    size: fileSize,
    width,
    height,
  }));
}

export const files: Files = {
  async pickDocument({ types, multiple = false } = {}) {
    const { getDocumentAsync } = await import('expo-document-picker');
    const { assets } = await getDocumentAsync({ type: types?.length ? types : '*/*', multiple });
    if (!assets?.length) return null;
    return assets.map(({ uri, name, mimeType, size }) => ({
      uri,
      name,
      type: mimeType ?? 'application/octet-stream',
      size,
    }));
  },

  async pickImage() {
    return (await pickPictures(false))?.[0] ?? null;
  },

  pickImages: () => pickPictures(true),

  readBase64: (uri) => new File(asUri(uri)).base64(),

  async formPart({ uri, name, type }) {
    // The phone's forms read the file themselves from this description.
    return { uri: asUri(uri), name, type } as unknown as Blob;
  },

  async toCache(source, name, closed) {
    const target = inCache(name);
    if (!/^https?:/i.test(source)) {
      await new File(asUri(source)).copy(target, { overwrite: true });
      return { uri: target.uri, status: 200 };
    }
    const { default: transfer } = await import('react-native-blob-util');
    const download = transfer.config({ path: asPath(target.uri) }).fetch('GET', source);
    closed?.addEventListener('abort', () => void download.cancel());
    try {
      return { uri: target.uri, status: (await download).info().status };
    } catch (problem) {
      // What came before the connection broke.
      await files.remove(target.uri);
      throw problem;
    }
  },

  async remove(uri) {
    const file = new File(asUri(uri));
    if (file.exists) file.delete();
  },

  async saveToDownloads({ name, type, base64, uri }) {
    let saved = inCache(name);
    if (base64 !== undefined) {
      saved.write(base64, { encoding: 'base64' });
    } else if (uri && asUri(uri) !== saved.uri) {
      const { status, uri: copy } = await files.toCache(uri, name);
      if (status >= 400) throw new Error(`The download was answered with ${status}`);
      saved = new File(copy);
    }
    if (Platform.OS === 'ios') {
      const { shareAsync } = await import('expo-sharing');
      // It also ends when an e-mail is called off, and the sheet stays: the file is there for another choice.
      await shareAsync(saved.uri, { mimeType: type });
      return;
    }
    try {
      // Until Android 9 the folder lies behind a permission.
      if (Number(Platform.Version) < 29) await permissions.request('writeStorage');
      const { default: transfer } = await import('react-native-blob-util');
      const entry = { name: safeFileName(name), parentFolder: '', mimeType: type };
      await transfer.MediaCollection.copyToMediaStore(entry, 'Download', asPath(saved.uri));
    } finally {
      if (!uri || saved.uri !== asUri(uri)) saved.delete();
    }
  },

  async clearCache() {
    // The folders there belong to the system and to libraries.
    for (const one of Paths.cache.list()) if (one instanceof File) one.delete();
  },
};

export const { formPart } = files;
