import { toast } from '@/basics';
import { type Judged, pickedOf, type ShownFile } from '@/components';
import type { PickedFile } from '@/platform/files';

const largest = 5_000_000;
const most = 10;

/** Which of the picked pictures an event can take beside those that it has. */
export function judgePictures(picked: PickedFile[], held: ShownFile[]): Judged {
  const small = picked.filter(({ size = 0 }) => size <= largest);
  const accepted = small.slice(0, Math.max(0, most - held.length));
  const said = [
    ...(small.length < picked.length ? ['File size should not be greater than 5 MB.'] : []),
    ...(accepted.length < small.length ? ['Only 10 images can be attached to the event.'] : []),
  ];
  return { accepted, said: said.map((text) => toast(text, 'long')) };
}

/** Chosen now; the others lie at the portal. */
export const isPicked = (file: ShownFile) => pickedOf([file]).length > 0;
