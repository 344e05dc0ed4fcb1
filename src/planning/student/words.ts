import { snackbar } from '@/components/notices';

/** What the lists say when they can't be loaded. */
export const words = {
  offline: snackbar('Please check your internet connection', 'long'),
  failed: snackbar('Something went wrong,. please try again after some time.', 'long'),
};
