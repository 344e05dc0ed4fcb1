import type { Notice } from '@/basics';
import { navigationRef } from './go';

/** A message that stays until it is closed, another one comes, or the user goes on to another screen. */
export const untilClosed = (text: string, word = 'CLOSE'): Notice => ({
  kind: 'snackbar',
  text,
  close: { word, screen: navigationRef.getCurrentRoute()?.key },
});
