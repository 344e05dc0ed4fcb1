import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { ask, firstRows, foundNew, readNow, useAction, useUploadProgress } from '@/api';
import { formatDate, saysWhatWasSent, show, toast } from '@/basics';
import { type Option, pickedOf, type ShownFile, withOwnNames } from '@/components';
import type { useKeptForm } from '@/navigation';
import { useLearner } from '../learner';
import { formOf, type LeaveForm, payloadOf } from './leaveForm';
import { filesOf, type StudentLeaveRequest } from './leaveRecords';
import {
  changeWords,
  deleteAttachment,
  getLeaveRequest,
  getLeaveRequests,
  listAction,
  noFilters,
  readUndecided,
  saveLeaveRequest,
} from './requests';

/** "YYYY-MM-DD"; nothing where a request doesn't tell its day. */
const dayTold = (day: string) => formatDate(day, 'YYYY-MM-DD') || undefined;

type Form = Pick<ReturnType<typeof useKeptForm<LeaveForm>>, 'saved' | 'draft' | 'onTop' | 'values'>;

interface Saving {
  /** The one that is changed. */
  request?: StudentLeaveRequest;
  /** A new one whose answer was lost is there after all, and is changed from now on. */
  onFound: (request: StudentLeaveRequest) => void;
  types: readonly Option<string>[];
  /** How many screens lie behind the list. */
  depth: number;
}

/** Sends the form and goes back to the list; whatever goes wrong leaves the form as it is. */
export function useSaveLeave(form: Form, { request, onFound, types, depth }: Saving) {
  const account = useLearner();
  const navigation = useNavigation();
  const { key } = useRoute();

  /** What has just been sent, and the files that the request had then. */
  const last = useRef<{ files: ShownFile[]; stored: ShownFile[] }>({ files: [], stored: [] });
  const removeStored = async ({ uid }: StudentLeaveRequest) => {
    const { files, stored } = last.current;
    for (const { name, uri } of stored) {
      if (files.some((file) => file.uri === uri)) continue;
      const reply = await ask(() => deleteAttachment(account, uid, name)).catch(() => undefined);
      if (reply?.status !== 'success') show(toast(`${name} could not be removed.`, 'long'));
    }
  };

  const filesNow = async () =>
    request ? ((await readNow(getLeaveRequest(account, request.uid)))?.attachments ?? []) : [];
  const picked = pickedOf(form.values.files).length;

  const { percent, watch } = useUploadProgress();
  const saving = useAction<LeaveForm, string[]>({
    draft: form.draft,
    latest: async () => {
      if (!request) return form.onTop({});
      const now = await readUndecided(account, request.uid);
      last.current.stored = now ? filesOf(now) : [];
      return form.onTop(now && formOf({ ...request, ...now }, types));
    },
    ask(values, _, signal) {
      last.current.files = values.files;
      // The one that a new file replaces is deleted after that, by its name.
      const taken = last.current.stored.map(({ name }) => name);
      const files = withOwnNames(pickedOf(values.files), taken);
      return saveLeaveRequest(account, payloadOf(values, request?.uid), files, watch(files, signal));
    },
    ...(request
      ? {
          // A file that was sent twice would be there twice.
          mayRepeat: picked === 0,
          overwrites: true,
          before: filesNow,
          arrived: async (_: LeaveForm, before: string[]) =>
            picked > 0 && (await filesNow()).some((name) => !before.includes(name))
              ? { status: 'success', message: 'Your leave request has been saved.' }
              : undefined,
        }
      : foundNew({
          rows: () => firstRows(getLeaveRequests(account, noFilters)),
          idOf: ({ uid }) => uid,
          isSent: (one, { fromDate, toDate, leaveTypeId, reason }) =>
            saysWhatWasSent(
              [dayTold(one.fromDate), fromDate],
              [dayTold(one.toDate), toDate],
              [one.leaveTypeId, leaveTypeId],
              [one.reason, reason],
            ),
        })),
    earlier: ({ found }) => found && onFound(found),
    changes: [listAction],
    done: async ({ status = 'success', message = 'Your leave request has been saved.' }) => {
      show(toast(message, 'long'));
      if (status !== 'success') return;
      if (request) await removeStored(request);
      form.saved();
      navigation.dispatch((state) => ({ ...StackActions.pop(depth), source: key, target: state.key }));
    },
    words: changeWords,
  });
  return { ...saving, percent };
}
