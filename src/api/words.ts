import { snackbar, toast } from '@/basics';

const offline = 'Please check your internet connection';
const failed = 'Something went wrong,. please try again after some time.';

/** What most requests say when they fail. */
export const commonWords = { offline: toast(offline, 'long'), failed: toast(failed, 'long') };

/** The same on a snackbar. */
export const snackbarWords = { offline: snackbar(offline, 'long'), failed: snackbar(failed, 'long') };

/** For requests that say only this, or add a `failed` of their own. */
export const checkConnectivity = {
  offline: toast('Please check your internet connectivity and try again.'),
};
