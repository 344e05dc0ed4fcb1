/*
 * Turns a trip's status, in whatever case, into a word and a tone; an empty one reads "Yet to
 * Start", an unlisted one is amber.
 */
import { capitalised, textIn } from '@/basics';
import type { Tone } from '@/components';

const tones = new Map<string, Tone>(
  Object.entries({
    ongoing: 'blue',
    started: 'blue',
    completed: 'green',
    cancelled: 'quiet',
  }),
);

export const tripStatus = ({ status }: { status?: string }) => ({
  word: capitalised(textIn(status).toLowerCase()) || 'Yet to Start',
  tone: tones.get(textIn(status).toLowerCase()) ?? ('amber' as Tone),
});
