import { noConnection } from '@/api';
import { confirm, toast } from '@/basics';

const offline = noConnection.wrongToast;

/** Lists say no more than that there is no connection. */
export const listWords = { offline };

/** What the portal says about an action, or else these words. */
export const actionWords = (text: string) => ({
  offline,
  failed: (message?: string) => toast(message || text, 'long'),
});

/** What can't be taken back is asked about first. */
export const confirmInactive = (message: string) =>
  confirm({ title: 'Mark as inactive?', message, yes: 'Yes', no: 'Cancel' });
