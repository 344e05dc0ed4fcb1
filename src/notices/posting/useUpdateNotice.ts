import { useState } from 'react';
import { readNow, useAction } from '@/api';
import { useAccount } from '@/storage';
import type { NoticeItem } from '../notice';
import { getNotice } from '../page/requests';
import { noticeLists } from '../requests';
import { ourWords, sayAnswer } from '../words';
import { storedFiles, toSend } from './noticeFiles';
import { type NoticeDetails, updateNotice } from './requests';

export interface Correction {
  notice: Pick<NoticeItem, 'noticeId' | 'noticeDate'>;
  /**
   * The names under which the portal has files, by the addresses that the form knows them by: a corrected file often has
   * the name of the old one.
   */
  stored: Map<string, string>;
  details: NoticeDetails;
}

function changesIn({ stored, details: { files } }: Correction) {
  const kept = files.map(({ uri }) => uri);
  return {
    added: toSend(
      files.filter(({ uri }) => !stored.has(uri)),
      stored.values(),
    ),
    removed: [...stored].filter(([uri]) => !kept.includes(uri)),
  };
}

/** Changes what a posted notice says and carries. */
export function useUpdateNotice(done: (correction: Correction) => void = () => {}) {
  const account = useAccount();
  const [percent, setPercent] = useState<number>();
  const updating = useAction({
    ask(correction: Correction) {
      const { added, removed } = changesIn(correction);
      setPercent(added.length > 0 ? 0 : undefined);
      const names = removed.map(([, name]) => name);
      const upload = { files: added, onPercent: setPercent };
      return updateNotice(account, correction.notice, correction.details, names, upload);
    },
    overwrites: true,
    // Only new files do harm when they are sent again.
    async arrived(correction) {
      const { notice, stored } = correction;
      const { added, removed } = changesIn(correction);
      const names = storedFiles(await readNow(getNotice(account, notice.noticeId))).map(({ name }) => name);
      if (added.length === 0 || !added.every(({ name }) => names.includes(name))) return undefined;
      for (const { uri, name } of added) stored.set(uri, name);
      for (const [uri] of removed) stored.delete(uri);
      return { message: 'The notice has been updated.' };
    },
    changes: noticeLists,
    done: ({ message }, correction) => {
      sayAnswer(message);
      done(correction);
    },
    words: ourWords('list'),
  });
  return { update: updating.run, running: updating.running, percent };
}
