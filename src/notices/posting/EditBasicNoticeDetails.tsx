import { useState } from 'react';
import { readNow, useAction } from '@/api';
import { formatDate, plainText } from '@/basics';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { filesOf, type NoticeItem } from '../notice';
import { getNotice } from '../page/requests';
import { noticeLists } from '../requests';
import { ourWords, sayAnswer } from '../words';
import { BasicDetails } from './BasicDetails';
import { toSend } from './noticeFiles';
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
    ? { value: String(notice.academicYearId ?? ''), label: notice.academicYear }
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
  const [percent, setPercent] = useState<number>();
  /** The names under which the portal has files, by their addresses: a corrected file often has the name of the old one. */
  const [stored] = useState(() => new Map(storedFiles(notice).map(({ uri, name }) => [uri, name])));

  const changesIn = ({ files }: NoticeDetails) => {
    const kept = files.map(({ uri }) => uri);
    return {
      added: toSend(
        files.filter(({ uri }) => !stored.has(uri)),
        stored.values(),
      ),
      removed: [...stored].filter(([uri]) => !kept.includes(uri)),
    };
  };

  const updating = useAction({
    ask(details: NoticeDetails) {
      const { added, removed } = changesIn(details);
      setPercent(added.length > 0 ? 0 : undefined);
      const names = removed.map(([, name]) => name);
      return updateNotice(account, notice, details, names, { files: added, onPercent: setPercent });
    },
    overwrites: true,
    // Only new files do harm when they are sent again.
    async arrived(details) {
      const { added, removed } = changesIn(details);
      const names = storedFiles(await readNow(getNotice(account, notice.noticeId))).map(({ name }) => name);
      if (added.length === 0 || !added.every(({ name }) => names.includes(name))) return undefined;
      for (const { uri, name } of added) stored.set(uri, name);
      for (const [uri] of removed) stored.delete(uri);
      return { message: 'The notice has been updated.' };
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
  return (
    <BasicDetails
      noticeId={notice.noticeId}
      start={detailsOf(notice)}
      action="Update"
      running={updating.running}
      percent={percent}
      send={send}
    />
  );
}
