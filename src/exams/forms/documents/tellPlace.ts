import { show, toast } from '@/basics';

/** A document that was kept in the download folder. */
export const tellPlace = (place: string) =>
  show(toast(`PDF downloaded successfully! File saved to ${place}`));
