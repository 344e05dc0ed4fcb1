import type { Words } from '@/api';
import { show, snackbar } from '@/basics';

const wrong = {
  list: 'Something went wrong, while getting notice list again. please try again after some time.',
  page: 'Something went wrong,. please try again after some time.',
  short: 'Something went wrong. please try again after some time.',
  again: 'Something went wrong, Please try again.',
};

export const offline = snackbar('Please Check Your Internet Connection', 'long');

/** The usual words of the notices: `said('list')` for a fixed text, `told('list')` for the portal's own message first. */
export const said = (what: keyof typeof wrong): Words => ({
  offline,
  failed: snackbar(wrong[what], 'long'),
});

export const told = (what: keyof typeof wrong): Words => ({
  offline,
  failed: (message) => snackbar(message ?? wrong[what], 'long'),
});

/** Says what the portal answered. */
export const tell = (message?: string) => show(snackbar(message ?? '', 'long'));
