/*
 * Turns a picked picture into base64, reading the file directly when it fits the square and
 * redrawing it with expo-image-manipulator otherwise.
 */
import { Image } from 'react-native';
import { files, type PickedFile } from './files';
import type { Pictures } from './pictures';

/** One that was picked among other files comes without its size; a drawing has none. */
const sizeOf = async ({ uri, width = 0, height = 0 }: PickedFile) =>
  width && height ? { width, height } : Image.getSize(uri).catch(() => ({ width, height }));

export const pictures: Pictures = {
  async fitInto(side, picture) {
    const { uri, type } = picture;
    const { width, height } = await sizeOf(picture);
    // A picture whose size stays unknown counts as 0 by 0 and so goes out unscaled.
    if (Math.max(width, height) <= side) return { base64: await files.readBase64(uri), type };
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const format = type === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG;
    // Only the longer side is set and the other follows in proportion: 4000 by 3000 with a side of
    // 1000 becomes 1000 by 750.
    const size = width > height ? { width: side } : { height: side };
    const drawn = await ImageManipulator.manipulate(uri).resize(size).renderAsync();
    const { base64 = '', uri: copy } = await drawn.saveAsync({ base64: true, compress: 0.9, format });
    await files.remove(copy);
    return { base64, type: `image/${format}` };
  },
};
