import { wordIn } from '@/basics';
import type { IconName } from '../pictures/iconNames';

interface FileKind {
  icon: IconName;
  type: string;
  /** How the application shows it; the others can only be downloaded. */
  shownAs?: 'picture' | 'drawing' | 'document' | 'film';
}

const office = 'application/vnd.openxmlformats-officedocument';
const picture = (type: string): FileKind => ({ icon: 'image', type: `image/${type}`, shownAs: 'picture' });

const kinds: Record<string, FileKind> = {
  jpg: picture('jpeg'),
  jpeg: picture('jpeg'),
  png: picture('png'),
  bmp: picture('bmp'),
  svg: { icon: 'image', type: 'image/svg+xml', shownAs: 'drawing' },
  pdf: { icon: 'file-pdf', type: 'application/pdf', shownAs: 'document' },
  doc: { icon: 'file-word', type: 'application/msword' },
  docx: { icon: 'file-word', type: `${office}.wordprocessingml.document` },
  xls: { icon: 'file-excel', type: 'application/vnd.ms-excel' },
  xlsx: { icon: 'file-excel', type: `${office}.spreadsheetml.sheet` },
  ppt: { icon: 'file-powerpoint', type: 'application/vnd.ms-powerpoint' },
  pptx: { icon: 'file-powerpoint', type: `${office}.presentationml.presentation` },
  mp4: { icon: 'file-video', type: 'video/mp4', shownAs: 'film' },
  mp3: { icon: 'file-audio', type: 'audio/mpeg' },
};

export const endingOf = (name: unknown) => wordIn(name).split('.').pop() ?? '';

/** By the end of the name; nothing for an ending that isn't known. */
export const fileKind = (name: unknown): FileKind | undefined => kinds[endingOf(name)];
