import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { isDone, Problem, useAction, useLoad } from '@/api';
import { plainText, readDay, readTime, show, toast, writeDay, writeTime } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  FilesField,
  optionsFrom,
  ProgressDialog,
  pickedOf,
  ResultDialog,
  Screen,
  type ShownFile,
  TextField,
  TimeField,
} from '@/components';
import { useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { backToList } from '../backToList';
import { fileName, judgeFile } from '../form/start';
import type { Regularization } from '../records';
import { reasons } from '../request/requests';
import {
  getOwnRegularizations,
  getRegularizationsOf,
  getTeamRegularizations,
  noFilter,
  regularizationChanges,
  rowsNow,
} from '../requests';
import {
  addRegularization,
  changeRegularization,
  changeRegularizationFile,
  getTeamMembers,
  getTypes,
  type RegularizationForm,
} from './requests';
import { problemsOf } from './rules';

type Filled = RegularizationForm & { files: ShownFile[] };

const timeIn = (text?: string) => {
  const time = readTime(text);
  return time ? writeTime(time.hours, time.minutes) : '';
};

const startOf = (stored?: Regularization): Filled => {
  const day = readDay(stored?.regularizationDate);
  return {
    from: day ? writeDay(day) : '',
    to: '',
    inTime: timeIn(stored?.userInTime),
    outTime: timeIn(stored?.userOutTime),
    typeId: stored?.regularization_type_id ?? '',
    reason: plainText(stored?.reason ?? ''),
    memberId: '',
    files:
      stored?.attachment && stored.attachmentUploadedPath
        ? [{ name: fileName(stored.attachment), uri: stored.attachmentUploadedPath }]
        : [],
  };
};

/** Asks to count a day with other times, for oneself or somebody of the team, or changes what was asked for. */
export default function RegularizationFormPage() {
  const { screen, regularizationDetails: stored } = (useRoute().params ?? {}) as {
    screen?: 'RegularizationScreen' | 'TeamRegularization';
    regularizationDetails?: Regularization;
  };
  const account = useAccount();
  const ofTeam = screen === 'TeamRegularization';
  const types = useLoad(getTypes(account));
  const members = useLoad({ ...getTeamMembers(account), when: ofTeam });
  const [saved, setSaved] = useState<string>();
  const start = startOf(stored);
  /** Of a regularization that stands already: its file is changed at once. */
  const [files, setFiles] = useState(start.files);
  const form = useKeptForm<Filled>({
    // What is written for somebody of the team never comes back in one's own form.
    name: stored ? `regularization ${stored.Uniqueid}` : ofTeam ? 'regularization of team' : 'regularization',
    keep: ({ files, ...typed }) => typed,
    start: { ...start, files },
    check: (values) =>
      problemsOf(values, {
        isChange: stored !== undefined,
        ofTeam,
        needsFile: !stored && needsFile(values.typeId),
        hasFile: values.files.length > 0,
      }),
  });
  const { values, field } = form;
  const needsFile = (id: unknown) =>
    types.value?.find((type) => String(type.id) === String(id))?.needsFile === true;

  /** What the portal holds of the file after it was changed here; the form keeps the file when that fails. */
  const [changedFile, setChangedFile] = useState<unknown[]>();
  const attachmentNow = async (row: Regularization): Promise<unknown[]> => {
    if (changedFile) return changedFile;
    const rows = await rowsNow(getRegularizationsOf(account, row));
    const now = rows.find(({ Uniqueid }) => String(Uniqueid) === String(row.Uniqueid)) ?? row;
    return [now.attachment ?? ''];
  };
  const changingFile = useAction({
    ask: ({
      removed,
      file,
    }: {
      removed: unknown[];
      file: ReturnType<typeof pickedOf>[number] | undefined;
      files: ShownFile[];
    }) => changeRegularizationFile(account, stored as Regularization, values.from, removed, file),
    accept: isDone,
    changes: regularizationChanges,
    done: ({ attachment_array }, { files }) => {
      setChangedFile(Object.values(attachment_array ?? {}));
      setFiles(files);
      show(toast(files.length > 0 ? 'The attachment has been added.' : 'The attachment has been removed.'));
    },
    words: reasons,
  });
  const changeFiles = (files: ShownFile[]) => {
    if (!stored) return form.change({ files });
    const [file] = pickedOf(files);
    void changingFile.run({ removed: file ? [] : (changedFile ?? [stored.attachment ?? '']), file, files });
  };

  const rowsOf = ({ from, to }: Filled) => {
    const get = ofTeam ? getTeamRegularizations : getOwnRegularizations;
    return rowsNow(get(account, { ...noFilter, from, to }));
  };
  const isAsSent = (row: Regularization, { inTime, outTime, reason }: Filled) =>
    timeIn(row.userInTime) === inTime &&
    timeIn(row.userOutTime) === outTime &&
    plainText(row.reason) === plainText(reason);
  /** Before: the file of the one that is changed, or the ids that are there already. */
  const sending = useAction<Filled, unknown[]>({
    before: async (filled) => {
      if (stored) return attachmentNow(stored);
      const rows = await rowsOf(filled);
      // Sent before a restart, whose answer was lost. Several of the team may well have been at the same place.
      if (!ofTeam && rows.some((row) => row.status === 'Applied' && isAsSent(row, filled)))
        throw new Problem('refused', { message: 'You have asked for this regularization already.' });
      return rows.map(({ Uniqueid }) => String(Uniqueid));
    },
    ask: (filled, attachment) =>
      stored
        ? changeRegularization(account, stored, filled, attachment)
        : addRegularization(account, filled, pickedOf(filled.files)[0]),
    accept: isDone,
    mayRepeat: stored !== undefined,
    ...(!stored && {
      arrived: async (filled: Filled, before: unknown[]) =>
        (await rowsOf(filled)).some((row) => !before.includes(String(row.Uniqueid)) && isAsSent(row, filled))
          ? { status: 'success' }
          : undefined,
    }),
    changes: regularizationChanges,
    done: ({ message }) => {
      form.saved();
      setSaved(message || `Regularization has been ${stored ? 'Updated' : 'added'} successfully .`);
    },
    words: reasons,
  });

  return (
    <Screen
      footer={
        <Button
          full
          label={stored ? 'Update' : 'Submit'}
          loading={sending.running}
          disabled={saved !== undefined}
          onPress={() => form.submit(sending.run, (problem) => show(toast(problem, 'long')))}
        />
      }
    >
      {ofTeam && <Choice label="Employee" required {...optionsFrom(members)} {...field('memberId')} />}
      <DateField label={stored ? 'Regularization Date' : 'From Date'} required {...field('from')} />
      {!stored && <DateField label="To Date" required from={values.from || undefined} {...field('to')} />}
      <TimeField label="In Time" required {...field('inTime')} />
      <TimeField label="Out Time" required {...field('outTime')} />
      <Choice
        label="Regularization Type"
        required
        options={(types.value ?? []).map(({ id, title }) => ({ value: id, label: title }))}
        loading={types.loading}
        failed={types.failed}
        retry={() => void types.refresh()}
        text={stored?.regularizationTypeTitle}
        {...field('typeId')}
      />
      <TextField label="Reason" required multiline {...field('reason')} />
      <FilesField
        label="Attachment"
        required={!stored && needsFile(values.typeId)}
        single
        types={['image/*', 'application/pdf']}
        hint="JPEG, PNG, BMP or PDF, up to 5 MB"
        judge={judgeFile}
        {...field('files')}
        onChange={changeFiles}
      />
      <ProgressDialog open={changingFile.running} text="Updating regularization attachments..." />
      <ProgressDialog
        open={sending.running}
        text={stored ? 'Updating regularization...' : 'Applying regularization...'}
      />
      <ResultDialog
        open={saved !== undefined}
        text={saved}
        closeAfter={3000}
        onClose={() => void backToList(ofTeam ? 'TeamRegularization' : 'RegularizationScreen')}
      />
    </Screen>
  );
}
