import { noConnection, type Words } from '@/api';
import { show, snackbar } from '@/basics';
import { untilClosed } from '@/navigation';

const wrong = {
  list: 'Something went wrong, while getting notice list again. please try again after some time.',
  page: 'Something went wrong,. please try again after some time.',
  short: 'Something went wrong. please try again after some time.',
  again: 'Something went wrong, Please try again.',
};

export const offline = noConnection.snackbar;

/** For what says the same whatever the portal answers. */
export const ourWords = (what: keyof typeof wrong): Words => ({
  offline,
  failed: snackbar(wrong[what], 'long'),
});

/** For what says the portal's own message, if it sent one. */
export const answerOr = (what: keyof typeof wrong): Words => ({
  offline,
  failed: (message) => snackbar(message ?? wrong[what], 'long'),
});

/** The same, with a message that is read at leisure. */
export const answerToCloseOr = (what: keyof typeof wrong): Words => ({
  offline,
  failed: (message) => (message ? untilClosed(message) : snackbar(wrong[what], 'long')),
});

/** Says what the portal answered. */
export const sayAnswer = (message?: string) => show(snackbar(message ?? '', 'long'));
