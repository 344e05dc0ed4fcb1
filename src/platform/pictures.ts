import { bytesToBase64 } from './bytes';
import type { PickedFile } from './files';
import { readFile } from './pageFiles';

/** A picture as it travels inside a payload. */
export interface SmallPicture {
  base64: string;
  /** Such as "image/jpeg". */
  type: string;
}

export interface Pictures {
  /** Fits a picture into a square with sides of so many pixels; a smaller one stays as it is. */
  fitInto(side: number, picture: PickedFile): Promise<SmallPicture>;
}

/** The size of a picture that fits, or nothing when it does already. */
export function fittingSize(side: number, { width = 0, height = 0 }: Pick<PickedFile, 'width' | 'height'>) {
  const share = side / Math.max(width, height);
  return share < 1 ? { width: Math.round(width * share), height: Math.round(height * share) } : undefined;
}

export const pictures: Pictures = {
  async fitInto(side, picture) {
    const file = await readFile(picture.uri);
    const size = fittingSize(side, picture);
    if (!size) return { base64: bytesToBase64(new Uint8Array(await file.arrayBuffer())), type: picture.type };
    const type = picture.type === 'image/png' ? picture.type : 'image/jpeg';
    const canvas = Object.assign(document.createElement('canvas'), size);
    const drawn = await createImageBitmap(file);
    canvas.getContext('2d')?.drawImage(drawn, 0, 0, size.width, size.height);
    drawn.close();
    return { base64: canvas.toDataURL(type, 0.9).split(',')[1] ?? '', type };
  },
};
