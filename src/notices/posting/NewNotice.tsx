import { useRef, useState } from 'react';
import { useAction, useUploadProgress } from '@/api';
import { formatDate, show } from '@/basics';
import { untilClosed } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { noticeLists } from '../requests';
import { ourWords } from '../words';
import { Assignees } from './Assignees';
import { BasicDetails, draftName } from './BasicDetails';
import { toSend } from './noticeFiles';
import { findPosted, type NoticeDetails, postNotice } from './requests';
import { Steps } from './Steps';
import { type Correction, type OnTop, useUpdateNotice } from './useUpdateNotice';

const empty: NoticeDetails = {
  title: '',
  description: '',
  date: '',
  department: [],
  files: [],
  websiteLink: false,
  notifyOnApp: false,
};

interface Posting {
  details: NoticeDetails;
  onTop: OnTop;
}

const steps = ['Basic Details', 'Assignees'];

/** Posts a notice, then names those who get it. */
export default function NewNotice() {
  const account = useAccount();
  const [posted, setPosted] = useState<{ noticeId: Id; details: NoticeDetails }>();
  const { percent, watch } = useUploadProgress();
  /** Files that this form has sent, by their addresses. */
  const sentFiles = useRef(new Map<string, string>());
  /** It had arrived after all, and what was changed since corrects it. */
  const [earlier, setEarlier] = useState<Omit<Correction, 'details' | 'onTop'>>();
  const correcting = useUpdateNotice(({ notice: { noticeId }, details }) => setPosted({ noticeId, details }));
  const posting = useAction({
    draft: draftName(),
    // The form knows by it what has been sent, should the notice have to be corrected after a lost answer.
    latest: async (posting: Posting) => ({ ...posting, details: posting.onTop({}) }),
    ask({ details }: Posting, _, signal) {
      const date = `${details.date} ${formatDate(new Date(), 'HH:mm:ss')}`;
      const files = toSend(details.files);
      sentFiles.current = new Map(files.map(({ uri, name }) => [uri, name]));
      return postNotice(account, details, date, { files, ...watch(files, signal) });
    },
    ...findPosted(account),
    accept: ({ success, noticeId }) => success === 'true' && !!noticeId,
    changes: noticeLists,
    earlier: ({ found: { noticeId, noticeDate } }) =>
      setEarlier({ notice: { noticeId, noticeDate }, stored: sentFiles.current }),
    done: ({ noticeId, found, message }, { details }) => {
      show(untilClosed(message || 'The notice is posted.'));
      setPosted({ noticeId: noticeId ?? found?.noticeId, details });
    },
    words: ourWords('list'),
  });

  const send = (details: NoticeDetails, onTop: OnTop) =>
    earlier ? correcting.update({ ...earlier, details, onTop }) : posting.run({ details, onTop });

  if (posted) {
    return (
      <Assignees {...posted}>
        <Steps names={steps} reached={2} />
      </Assignees>
    );
  }
  return (
    <BasicDetails
      start={empty}
      action="Next"
      running={posting.running || correcting.running}
      percent={earlier ? correcting.percent : percent}
      callOff={earlier ? correcting.callOff : posting.callOff}
      send={send}
    >
      <Steps names={steps} reached={1} />
    </BasicDetails>
  );
}
