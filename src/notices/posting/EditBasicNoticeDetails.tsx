import { useAction } from '@/api';
import { formatDate, plainText } from '@/basics';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { filesOf, type NoticeItem } from '../notice';
import { noticeLists } from '../requests';
import { ourWords, sayAnswer } from '../words';
import { BasicDetails } from './BasicDetails';
import { type NoticeDetails, updateNotice } from './requests';

const storedFiles = (notice: NoticeItem) => filesOf(notice).filter(({ name }) => name);

const detailsOf = (notice: NoticeItem): NoticeDetails => ({
  title: notice.title ?? '',
  description: notice.description ?? '',
  category:
    notice.categoryId && notice.categoryName
      ? { uniqueId: notice.categoryId, categoryName: plainText(notice.categoryName) }
      : undefined,
  date: formatDate(notice.noticeDate, 'YYYY-MM-DD'),
  academicYear: notice.academicYear
    ? { uniqueId: notice.academicYearId ?? '', year_text: notice.academicYear }
    : undefined,
  department: notice.departmentIdArray ?? [],
  files: storedFiles(notice),
  websiteLink: notice.displayOnWebsite ?? false,
  notifyOnApp: false,
});

/** Changes what a posted notice says and carries. */
export default function EditBasicNoticeDetails() {
  const account = useAccount();
  const { notice } = useParams<'editBasicDetails'>();
  const updating = useAction({
    ask: (details: NoticeDetails) => {
      // By their addresses: a corrected file often has the name of the one that it replaces.
      const kept = details.files.map(({ uri }) => uri);
      const removed = storedFiles(notice).filter(({ uri }) => !kept.includes(uri));
      return updateNotice(
        account,
        notice,
        details,
        removed.map(({ name }) => name),
      );
    },
    changes: noticeLists,
    done: ({ message }) => sayAnswer(message),
    words: ourWords('list'),
  });
  const send = async (details: NoticeDetails) => {
    const done = await updating.run(details);
    // Leaves once the form knows that it is saved.
    if (done) setTimeout(() => closeScreen('editBasicDetails'));
    return done;
  };
  return <BasicDetails start={detailsOf(notice)} action="Update" running={updating.running} send={send} />;
}
