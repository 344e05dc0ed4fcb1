/*
 * Fulfils the type of the browser's `page` without doing anything.
 */
import type { page as browserPage } from './page';

export const page: typeof browserPage = {
  hold: () => () => {},
  leave() {},
  reopen: () => undefined,
  async reload() {},
};
