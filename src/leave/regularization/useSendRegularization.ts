import { useState } from 'react';
import {
  acceptStatus,
  allRows,
  foundNew,
  instituteNow,
  isDone,
  joinedRows,
  orNone,
  Problem,
  readNow,
  useAction,
  useUploadProgress,
} from '@/api';
import { isOneOf, sameId, saysWhatWasSent, timeIn, writeDay } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import type { useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import type { Regularization } from '../records';
import { deleteRegularization, reasons } from '../request/requests';
import {
  getOwnRegularizations,
  getRegularization,
  getTeamRegularizations,
  noFilter,
  regularizationChanges,
} from '../requests';
import { addRegularization, changeRegularization, getTeamMembers, type RegularizationForm } from './requests';

export type Filled = RegularizationForm & { files: ShownFile[] };

/** What the portal tells of a regularization. */
export const toldOf = ({ date, inTime, outTime, typeId, reason }: Regularization): Partial<Filled> => {
  const texts = { from: date, inTime: timeIn(inTime), outTime: timeIn(outTime), typeId, reason };
  return Object.fromEntries(Object.entries(texts).filter(([, text]) => text));
};

const fileIn = ({ files }: Filled) => pickedOf(files)[0];

/** Whether it is what was sent, for this person where it is one of the team; nothing where it doesn't tell. */
function isSent(row: Regularization, sent: Filled, person?: string) {
  // Several of the team may well have been at the same place.
  if (person !== undefined && !(person && row.person)) return undefined;
  return saysWhatWasSent(
    [timeIn(row.inTime) || undefined, sent.inTime],
    [timeIn(row.outTime) || undefined, sent.outTime],
    [row.typeId || undefined, sent.typeId],
    [row.reason || undefined, sent.reason],
    [person && row.person, person],
  );
}

interface Options {
  form: ReturnType<typeof useKeptForm<Filled>>;
  /** The one that stands already. */
  stored?: Regularization;
  /** For somebody of the team. */
  ofTeam: boolean;
  /** What to say of its file, which is changed apart from the rest. */
  attachmentOf: (now: Regularization) => unknown[];
  /** An earlier attempt has arrived after all: what was typed since is to change that one. */
  onEarlier: (found: Regularization, sent: Filled) => void;
  onSaved: (message: string) => void;
}

interface Before {
  /** For whom, as the team's list names them. */
  person?: string;
  /** Those that are there already. */
  known: string[];
  /** The one that is changed, and how it is to be. */
  now?: Regularization;
  latest: Filled;
  /** Those in whose place it comes. */
  replaced?: Regularization[];
}

const isUndecided = ({ status }: Regularization) => isOneOf(status, 'Applied', 'Added');

/** Adds a regularization, or changes the one that stands already. */
export function useSendRegularization({ form, stored, ofTeam, attachmentOf, ...on }: Options) {
  const account = useAccount();
  const { percent, watch } = useUploadProgress();
  const get = ofTeam ? getTeamRegularizations : getOwnRegularizations;
  /** Of the corrected days, and those asked for today: the portal's lists may go by either. */
  const rowsOf = async ({ from, to }: Filled) => {
    const today = writeDay(instituteNow());
    const spans = [
      { from, to },
      { from: today, to: today },
    ];
    return joinedRows(...spans.map((span) => allRows(get(account, { ...noFilter, ...span }))));
  };
  /** An earlier attempt for several days that has arrived: each is a regularization of its own by now. */
  const [earlier, setEarlier] = useState<Filled>();
  const earlierRows = async () => {
    if (!earlier) return [];
    const isOwn = (row: Regularization) =>
      isUndecided(row) && earlier.from <= row.date && row.date <= earlier.to && isSent(row, earlier);
    const rows = (await rowsOf(earlier)).filter(isOwn);
    return [...new Map(rows.map((row) => [row.Uniqueid, row])).values()];
  };
  const added = foundNew<Before, Regularization>({
    rows: ({ latest }) => rowsOf(latest),
    idOf: ({ Uniqueid }) => Uniqueid,
    isSent: (row, { latest, person }) => isSent(row, latest, ofTeam ? (person ?? '') : undefined),
  });

  const sending = useAction<Filled, Before>({
    draft: form.draft,
    before: async (filled) => {
      if (stored) {
        const now = (await readNow(getRegularization(account, stored, false))) ?? undefined;
        return { now: now ?? stored, latest: form.onTop(now && toldOf(now)), known: [] };
      }
      const members = ofTeam ? await readNow(getTeamMembers(account)) : [];
      const person = members.find(({ value }) => sameId(value, filled.memberId))?.label;
      const [rows, replaced] = await Promise.all([orNone(rowsOf(filled)), earlierRows()]);
      const isThere = (row: Regularization) =>
        isUndecided(row) &&
        !replaced.some(({ Uniqueid }) => sameId(Uniqueid, row.Uniqueid)) &&
        isSent(row, filled, ofTeam ? (person ?? '') : undefined);
      if (rows.some(isThere))
        throw new Problem('refused', { message: 'You have asked for this regularization already.' });
      return {
        person,
        latest: form.onTop({}),
        known: rows.map(({ Uniqueid }) => String(Uniqueid)),
        replaced,
      };
    },
    ask: async (filled, { now, latest, replaced = [] }, signal) => {
      if (now) return changeRegularization(account, now, latest, attachmentOf(now));
      for (const { Uniqueid } of replaced) {
        const gone = await deleteRegularization(account, Uniqueid);
        if (!gone.success || !acceptStatus(gone.APIResult ?? {})) return gone;
      }
      return addRegularization(account, filled, fileIn(filled), watch(fileIn(filled), signal));
    },
    accept: isDone,
    ...(stored ? { mayRepeat: true } : { arrived: (_, before) => added.arrived(before, before.known) }),
    changes: regularizationChanges,
    done: ({ message }) => {
      form.saved();
      on.onSaved(message || `Regularization has been ${stored ? 'Updated' : 'added'} successfully .`);
    },
    earlier: ({ found }, sent) => {
      if (!ofTeam && sent.from !== sent.to) setEarlier(sent);
      else on.onEarlier(found, sent);
    },
    earlierText: ofTeam
      ? undefined
      : 'Your first attempt has arrived after all, but not what you have changed since. Send it once more, and it takes the place of the first.',
    words: reasons,
  });
  return { ...sending, percent };
}
