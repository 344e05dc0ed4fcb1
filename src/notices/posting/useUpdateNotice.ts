import { useRef } from 'react';
import { readNow, useAction, useUploadProgress } from '@/api';
import { formatDate, idsIn, plainText, textIn } from '@/basics';
import { pickedOf, toTyped } from '@/components';
import type { PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import type { NoticeItem } from '../notice';
import { getNotice } from '../page/requests';
import { noticeLists } from '../requests';
import { ourWords, sayAnswer } from '../words';
import { storedFiles, toSend } from './noticeFiles';
import { type NoticeDetails, updateNotice } from './requests';

export const detailsOf = (notice: NoticeItem): NoticeDetails => ({
  title: notice.title ?? '',
  storedDescription: textIn(notice.description),
  description: toTyped(textIn(notice.description)),
  category:
    notice.categoryId && notice.categoryName
      ? { uniqueId: notice.categoryId, categoryName: plainText(notice.categoryName) }
      : undefined,
  date: formatDate(notice.noticeDate, 'YYYY-MM-DD'),
  academicYear: notice.academicYear
    ? { value: String(notice.academicYearId ?? ''), label: notice.academicYear }
    : undefined,
  department: idsIn(notice.departmentIdArray),
  files: storedFiles(notice),
  websiteLink: notice.displayOnWebsite ?? false,
  notifyOnApp: false,
});

/** The same as far as the portal has told it. */
function detailsNow(notice: NoticeItem): Partial<NoticeDetails> {
  const told: Partial<Record<keyof NoticeDetails, unknown>> = {
    title: notice.title,
    storedDescription: notice.description,
    description: notice.description,
    category: notice.categoryId,
    date: notice.noticeDate,
    academicYear: notice.academicYear,
    department: notice.departmentIdArray,
    files: notice.attachment,
    websiteLink: notice.displayOnWebsite,
  };
  return Object.fromEntries(
    Object.entries(detailsOf(notice)).filter(([name]) => told[name as keyof NoticeDetails] !== undefined),
  );
}

export type OnTop = (now: Partial<NoticeDetails>) => NoticeDetails;

export interface Correction {
  notice: Partial<NoticeItem> & Pick<NoticeItem, 'noticeId' | 'noticeDate'>;
  /**
   * The names under which the portal has files, by the addresses that the form knows them by: a corrected file often has
   * the name of the old one.
   */
  stored: Map<string, string>;
  details: NoticeDetails;
  /** Lays what was changed here on top of what the notice says by now. */
  onTop: OnTop;
}

function changesIn({ stored, details: { files } }: Correction) {
  const picked = pickedOf(files);
  const kept = files.map(({ uri }) => uri);
  // One that was sent from here may be known by the portal's address by now.
  const names = files.filter((file) => !picked.includes(file as PickedFile)).map(({ name }) => name);
  return {
    added: toSend(
      picked.filter(({ uri }) => !stored.has(uri)),
      [...stored.values(), ...names],
    ),
    removed: [...stored].filter(([uri, name]) => !kept.includes(uri) && !names.includes(name)),
  };
}

/** Changes what a posted notice says and carries. */
export function useUpdateNotice(done: (correction: Correction) => void = () => {}) {
  const account = useAccount();
  const { percent, watch } = useUploadProgress();
  /** What has just been sent. */
  const last = useRef<ReturnType<typeof changesIn>>({ added: [], removed: [] });
  const updating = useAction({
    latest: async (correction: Correction) => {
      const now = await readNow(getNotice(account, correction.notice.noticeId));
      const details = correction.onTop(detailsNow({ ...correction.notice, ...now }));
      return { ...correction, details };
    },
    ask(correction, _, signal) {
      last.current = changesIn(correction);
      const { added, removed } = last.current;
      const names = removed.map(([, name]) => name);
      const upload = { files: added, ...watch(added, signal) };
      return updateNotice(account, correction.notice, correction.details, names, upload);
    },
    overwrites: true,
    // Only new files do harm when they are sent again.
    async arrived({ notice, stored }) {
      const { added, removed } = last.current;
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
  return { update: updating.run, running: updating.running, callOff: updating.callOff, percent };
}
