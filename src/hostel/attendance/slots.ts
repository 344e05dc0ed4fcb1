import { formatDate } from '@/basics';

/** The code of a slot on one day: "A7x9-2027-01-31". */
export function readSlotCode(text: string) {
  const [, qrCodeId, selectedDate] = /^([a-z\d]+)-(\d{4}-\d{2}-\d{2})$/i.exec(text) ?? [];
  return qrCodeId && selectedDate ? { qrCodeId, selectedDate } : undefined;
}

/** "18:00:00-19:30:00" gives "6:00 PM - 7:30 PM". */
export const slotTimes = (time = '') =>
  time
    .split('-')
    .map((part) => formatDate(part.trim(), 'h:mm A') || part)
    .join(' - ');
