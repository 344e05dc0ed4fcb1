import type { page as browserPage } from './page';

export const page: typeof browserPage = {
  hold: () => () => {},
  handOver() {},
  reopen: () => undefined,
  async reload() {},
};
