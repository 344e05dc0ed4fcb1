import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { allRows, isDone, Problem, readNow, useAction, useLoad } from '@/api';
import { isSameText, listIn, sameId, show, toast } from '@/basics';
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
import { judgeFile } from '../form/start';
import { isOneOf, type Regularization, timeIn } from '../records';
import { reasons } from '../request/requests';
import {
  getOwnRegularizations,
  getRegularization,
  getTeamRegularizations,
  noFilter,
  regularizationChanges,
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

const startOf = (stored?: Regularization): Filled => ({
  from: stored?.date ?? '',
  to: '',
  inTime: timeIn(stored?.inTime),
  outTime: timeIn(stored?.outTime),
  typeId: stored?.typeId ?? '',
  reason: stored?.reason ?? '',
  memberId: '',
  files: stored?.file ? [stored.file] : [],
});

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
  const needsFile = (id: unknown) => types.value?.find((type) => sameId(type.id, id))?.needsFile === true;

  /** What the portal holds of the file after it was changed here; the form keeps the file when that fails. */
  const [changedFile, setChangedFile] = useState<unknown[]>();
  const attachmentNow = async (row: Regularization): Promise<unknown[]> => {
    if (changedFile) return changedFile;
    const now = (await readNow(getRegularization(account, row, false))) ?? row;
    return [now.file?.path ?? ''];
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
      setChangedFile(listIn(attachment_array));
      setFiles(files);
      show(toast(files.length > 0 ? 'The attachment has been added.' : 'The attachment has been removed.'));
    },
    words: reasons,
  });
  const changeFiles = (files: ShownFile[]) => {
    if (!stored) return form.change({ files });
    const [file] = pickedOf(files);
    void changingFile.run({ removed: file ? [] : (changedFile ?? [stored.file?.path ?? '']), file, files });
  };

  const rowsOf = ({ from, to }: Filled) => {
    const get = ofTeam ? getTeamRegularizations : getOwnRegularizations;
    return allRows(get(account, { ...noFilter, from, to }));
  };
  const nameOf = (id: unknown) => members.value?.find(({ value }) => sameId(value, id))?.label;
  const isAsSent = (row: Regularization, { inTime, outTime, reason, typeId, memberId }: Filled) =>
    timeIn(row.inTime) === inTime &&
    timeIn(row.outTime) === outTime &&
    sameId(row.typeId, typeId) &&
    isSameText(row.reason, reason) &&
    (!ofTeam || isSameText(row.person, nameOf(memberId)));
  /** Before: the file of the one that is changed, or the ids that are there already. */
  const sending = useAction<Filled, unknown[]>({
    draft: form.draft,
    before: async (filled) => {
      if (stored) return attachmentNow(stored);
      const rows = await rowsOf(filled);
      // It may come from another device.
      if (rows.some((row) => isOneOf(row.status, 'Applied', 'Added') && isAsSent(row, filled)))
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
        text={stored?.typeTitle}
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
