import { useAction } from '@/api';
import { snackbar } from '@/basics';
import { useAccount } from '@/storage';
import { isBookmarked, type NoticeItem } from './notice';
import { bookmarkNotice, noteChange } from './requests';
import { isDone, offline, tell } from './words';

/** Sets a notice's bookmark or takes it away, and shows it at once in all lists. */
export function useBookmark(done?: (changed: NoticeItem) => void) {
  const account = useAccount();
  const { run } = useAction<NoticeItem>({
    rowOf: ({ noticeId }) => String(noticeId),
    ask: (notice) => bookmarkNotice(account, notice.noticeId, !isBookmarked(notice)),
    mayRepeat: true,
    accept: isDone,
    done: ({ message }, notice) => {
      const bookmarkStatus = String(!isBookmarked(notice));
      noteChange(notice.noticeId, { bookmarkStatus });
      done?.({ ...notice, bookmarkStatus });
      tell(message);
    },
    words: { offline, failed: (message) => snackbar(message ?? '', 'long') },
  });
  return (notice: NoticeItem) => void run(notice);
}
