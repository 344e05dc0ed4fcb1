import { noConnection } from '@/api';
import { toast } from '@/basics';

const offline = noConnection.wrongToast;

/** Lists say no more than that there is no connection. */
export const listWords = { offline };

/** What the portal says about an action, or else these words. */
export const actionWords = (text: string) => ({
  offline,
  failed: (message?: string) => toast(message || text, 'long'),
});
