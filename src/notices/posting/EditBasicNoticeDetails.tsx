import { useState } from 'react';
import { useLoad } from '@/api';
import { OpenForm } from '@/components';
import { closeScreen, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { NoticeItem } from '../notice';
import { getNotice } from '../page/requests';
import { BasicDetails } from './BasicDetails';
import { storedFiles } from './noticeFiles';
import type { NoticeDetails } from './requests';
import { detailsOf, type OnTop, useUpdateNotice } from './useUpdateNotice';

/** Changes what a posted notice says and carries. */
export default function EditBasicNoticeDetails() {
  const { notice: listed } = useParams<'editBasicDetails'>();
  const load = useLoad({ ...getNotice(useAccount(), listed.noticeId), onReturn: false });
  return <OpenForm load={load}>{(notice) => <EditForm notice={{ ...listed, ...notice }} />}</OpenForm>;
}

function EditForm({ notice }: { notice: NoticeItem }) {
  const [stored] = useState(() => new Map(storedFiles(notice).map(({ uri, name }) => [uri, name])));
  const { update, ...updating } = useUpdateNotice();
  const send = async (details: NoticeDetails, onTop: OnTop) => {
    const done = await update({ notice, stored, details, onTop });
    // Leaves once the form knows that it is saved.
    if (done) setTimeout(() => closeScreen('editBasicDetails'));
    return done;
  };
  return (
    <BasicDetails
      noticeId={notice.noticeId}
      start={detailsOf(notice)}
      action="Update"
      {...updating}
      send={send}
    />
  );
}
