import type { Faculty } from '#portal/institute/people';
import { part } from '#portal/world';

export const noticeRights = part(() => ({
  /** New notices wait for their approval. */
  noticesWait: false,
  /** Who has asked for which right. */
  requests: [] as { member: Faculty; right: string }[],
}));
