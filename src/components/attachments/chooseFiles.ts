import { type Notice, show, toast } from '@/basics';
import { files, type PickedFile } from '@/platform/files';
import { endingOf } from './fileKinds';

export interface FileRules {
  /** How many there may be in all. */
  most: number;
  /** In bytes. */
  largest: number;
  /** Any unless given. */
  endings?: string[];
}

export const usualRules = {
  most: 5,
  largest: 10_000_000,
  endings: ['jpg', 'jpeg', 'png', 'svg', 'bmp', 'pdf'],
} satisfies FileRules;

export interface Judged {
  accepted: PickedFile[];
  /** Why the others can't be taken. */
  said: Notice[];
}

/** What may be added to the files held already, and what is said about the rest. */
export function judgeFiles(
  picked: PickedFile[],
  held: number,
  { most, largest, endings }: FileRules = usualRules,
): Judged {
  const small = picked.filter(({ size = 0 }) => size <= largest);
  const accepted = small.filter(({ name }) => endings?.includes(endingOf(name)) ?? true);
  if (held + accepted.length > most) {
    return { accepted: [], said: [toast(`Maximum ${most} files are allowed to upload.`, 'long')] };
  }
  const said: Notice[] = [];
  if (small.length < picked.length)
    said.push(toast(`Only files smaller than ${largest / 1_000_000} MB are allowed.`));
  if (accepted.length < small.length) {
    const list = endings?.map((ending) => `.${ending}`).join(', ');
    said.push(toast(`Allowed extensions are ${list} only.`, 'long'));
  }
  return { accepted, said };
}

/** Judges each file by itself: up to so many bytes, said as `size`. */
export const upTo =
  (largest: number, size: string) =>
  (picked: readonly PickedFile[]): Judged => {
    const isLarge = (file: PickedFile) => (file.size ?? 0) > largest;
    return {
      accepted: picked.filter((file) => !isLarge(file)),
      said: picked
        .filter(isLarge)
        .map(({ name }) => toast(`File size of ${name} should not be greater than ${size}.`, 'long')),
    };
  };

interface Choice {
  /** How many files are there already; none unless given. */
  held?: number;
  /** Only one at a time. */
  single?: boolean;
  /** MIME types that the device offers; every file unless given. */
  types?: string[];
  rules?: FileRules;
  /** For rules of another make, or with words of their own. */
  judge?: (picked: PickedFile[]) => Judged;
}

/** A phone keeps its pictures apart from its other files. */
async function pick(types: string[] | undefined, multiple: boolean) {
  if (types?.join() !== 'image/*') return files.pickDocument({ types, multiple });
  const picture = multiple ? await files.pickImages() : await files.pickImage();
  return picture && [picture].flat();
}

/** Lets the user choose files, and says why some of them can't be taken. */
export async function chooseFiles({
  held = 0,
  single,
  types,
  rules = usualRules,
  judge = (picked) => judgeFiles(picked, held, rules),
}: Choice): Promise<PickedFile[]> {
  const picked = (await pick(types, !single)) ?? [];
  const { accepted, said } = judge(picked);
  for (const notice of said) show(notice);
  return accepted;
}
