import { snackbar, toast } from '@/basics';

const offline = 'Please check your internet connection';
const failed = 'Something went wrong,. please try again after some time.';

/** What most requests say when they fail. */
export const commonWords = { offline: toast(offline, 'long'), failed: toast(failed, 'long') };

/** The same on a snackbar. */
export const snackbarWords = { offline: snackbar(offline, 'long'), failed: snackbar(failed, 'long') };

const check = 'Please Check Your Internet Connection';
const retry = 'Please check your internet connectivity and try again.';

/** What is said without a connection where the rest has words of its own. */
export const noConnection = {
  toast: toast(check, 'long'),
  snackbar: snackbar(check, 'long'),
  retryToast: toast(retry),
  retrySnackbar: snackbar(retry, 'long'),
  wrongToast: toast('Something went wrong, please check your internet connectivity and try again.'),
};
