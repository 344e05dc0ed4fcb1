import { isDone, useAction } from '@/api';
import { snackbar } from '@/basics';
import { useAccount } from '@/storage';
import { isBookmarked, type NoticeItem } from './notice';
import { bookmarkNotice, noteChange } from './requests';
import { offline, sayAnswer } from './words';

const marked = (notice: NoticeItem, on: boolean): NoticeItem => ({ ...notice, bookmarkStatus: String(on) });

/** Sets a notice's bookmark or takes it away. It shows at once, everywhere, and goes back when the portal refuses. */
export function useBookmark(onChange?: (changed: NoticeItem) => void) {
  const account = useAccount();
  const tellAll = (notice: NoticeItem) => {
    noteChange(notice.noticeId, { bookmarkStatus: notice.bookmarkStatus });
    onChange?.(notice);
  };
  const { run } = useAction<NoticeItem>({
    rowOf: ({ noticeId }) => String(noticeId),
    ask: (notice) => {
      tellAll(marked(notice, !isBookmarked(notice)));
      return bookmarkNotice(account, notice.noticeId, !isBookmarked(notice));
    },
    mayRepeat: true,
    accept: isDone,
    done: ({ message }) => sayAnswer(message),
    failed: (_reply, notice) => tellAll(marked(notice, isBookmarked(notice))),
    words: { offline, failed: (message) => snackbar(message ?? '', 'long') },
  });
  return (notice: NoticeItem) => void run(notice);
}
