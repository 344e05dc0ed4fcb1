import { capitalised } from '@/basics';
import type { Tone } from '@/components';

const tones: Record<string, Tone> = {
  ongoing: 'blue',
  started: 'blue',
  completed: 'green',
  cancelled: 'quiet',
};

export const tripStatus = ({ status }: { status?: string }) => ({
  word: status ? capitalised(status.toLowerCase()) : 'Yet to Start',
  tone: tones[(status ?? '').toLowerCase()] ?? ('amber' as Tone),
});
