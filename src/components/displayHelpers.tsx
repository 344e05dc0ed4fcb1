import { device } from '@/platform/device';
import { writeDay } from './dateTexts';
import { RequiredMark } from './Field';

export const isAndroid = () => device.isAndroid;

/** "Asha Kulkarni" gives "AK"; a single name gives its first letter. */
export function getInitials(name?: string | null) {
  const words = (name ?? '').split(/\s+/).filter(Boolean);
  const letters = words.length > 1 ? [words[0], words.at(-1)] : words;
  return letters.map((word) => [...(word ?? '')][0]?.toUpperCase()).join('');
}

/** Takes out emoji and drawn symbols; letters of every language stay. */
export const removeNonBasicChars = (text: string) => text.replace(/\ufe0f|[\u2190-\u2bff\ud800-\udfff]/g, '');

export const renderRequiredFiled = () => <RequiredMark />;

export const getFirstDayOfCurrentMonth = () => `${writeDay(new Date()).slice(0, -2)}01`;
