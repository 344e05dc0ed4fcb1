import { NotificationBell } from '../notifications/NotificationBell';
import type { Header } from './routes';

/** What stands at the right end of a header. */
export const bellOr = ({ bell, right }: Header) =>
  bell ? <NotificationBell onClickRedirect="NotificationScreen" /> : right?.();
