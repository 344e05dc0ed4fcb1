import { show, snackbar, toast } from '@/basics';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';

/** A picture that was just chosen, as it travels inside a payload. */
export interface NewPicture {
  base64: string;
  /** Such as "jpeg". */
  extension: string;
  /** What the screen draws. */
  preview: string;
}

const longestSide = 1000;

/** Of a picture that is data already. */
export function pictureOf(preview: string): NewPicture {
  const [, extension = '', base64 = ''] = preview.match(/^data:image\/([^;]+);base64,(.*)$/s) ?? [];
  return { base64, extension, preview };
}

/** Lets the user choose a picture of this device, perhaps only of some MIME types; nothing when they don't. */
export async function pickPicture(types?: string[]): Promise<NewPicture | undefined> {
  try {
    const picked = await files.pickImage();
    if (!picked) return undefined;
    if (types && !types.includes(picked.type)) {
      show(snackbar('Unsupported image format'));
      return undefined;
    }
    const { type, base64 } = await pictures.fitInto(longestSide, picked);
    return pictureOf(`data:${type};base64,${base64}`);
  } catch {
    show(toast('The picture could not be opened.'));
    return undefined;
  }
}
