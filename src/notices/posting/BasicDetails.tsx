import { useLoad } from '@/api';
import {
  Button,
  Choices,
  DateField,
  FilesField,
  looksNote,
  optionsFrom,
  ProgressDialog,
  Screen,
  Switch,
  TextField,
} from '@/components';
import { useKeptForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { CategoryField } from './CategoryField';
import { fileHint, fileTypes, judgeNoticeFiles } from './noticeFiles';
import { getCategoryDepartments, type NoticeDetails } from './requests';
import type { OnTop } from './useUpdateNotice';
import { YearField } from './YearField';

interface Props {
  /** Of the notice that is changed. */
  noticeId?: Id;
  start: NoticeDetails;
  /** On the button that sends it. */
  action: string;
  running: boolean;
  /** How far its files are on their way. */
  percent?: number;
  callOff: () => void;
  /** Answers whether the portal has it. */
  send: (details: NoticeDetails, onTop: OnTop) => Promise<boolean>;
  children?: React.ReactNode;
}

/** The form of a notice as the device keeps it. */
export const draftName = (noticeId?: Id) => `notice.${noticeId ?? 'new'}`;

const isOn = (value: unknown) => String(value) === 'true';

/** What a notice says and carries. */
export function BasicDetails({ noticeId, start, action, send, children, ...sending }: Props) {
  const account = useAccount();
  const form = useKeptForm({
    name: draftName(noticeId),
    keep: ({ files: _, ...texts }) => texts,
    start,
    whole: { category: (one) => one?.uniqueId, academicYear: (year) => year?.value },
    check: (details) => ({
      title: details.title ? undefined : 'Please enter the title',
      description: details.description ? undefined : 'Please enter the description',
      category: details.category ? undefined : 'Please select a category',
      date: details.date ? undefined : 'Please select the date',
      academicYear: details.academicYear ? undefined : 'Please select the academic year',
      department: isSure && details.department.length > 0 ? undefined : noDepartment,
    }),
  });
  const { category } = form.values;
  const departments = useLoad({
    ...getCategoryDepartments(account, category?.uniqueId ?? ''),
    when: category !== undefined,
  });

  /**
   * Departments of an earlier category in which the poster may not post don't stay, unseen; in its own category a
   * notice keeps those that it has, whatever its poster may do by now.
   */
  const kept = String(category?.uniqueId) === String(start.category?.uniqueId) ? start.department : [];
  const possible = [...kept, ...(departments.value ?? []).map(({ value }) => value)].map(String);
  const allowed = (ids: Id[]) => ids.filter((id) => possible.includes(String(id)));
  const chosen = form.values.department;
  /** Until the list has come nobody knows which of the others stay. */
  const isSure: boolean =
    !category || departments.value !== undefined || allowed(chosen).length === chosen.length;
  const noDepartment: string = isSure
    ? 'Please select a department'
    : 'Your departments could not be checked yet. Please try again.';

  const submit = () => {
    if (isSure) form.change({ department: allowed(chosen) });
    else if (departments.failed) void departments.refresh();
    form.submit(async (details) => {
      if (await send(details, form.onTop)) form.saved();
    });
  };

  return (
    <Screen footer={<Button full label={action} onPress={submit} />}>
      {children}
      <TextField label="Title" required {...form.field('title')} />
      <TextField
        label="Description"
        required
        multiline
        note={looksNote(form.values.storedDescription)}
        {...form.field('description')}
      />
      <CategoryField {...form.field('category')} />
      <Choices
        label="Department"
        required
        placeholder="Select Department"
        note={category ? undefined : 'Select the category first'}
        disabled={!category}
        emptyText="Department list not found."
        {...optionsFrom(departments)}
        {...form.field('department')}
        value={isSure ? allowed(chosen) : chosen}
      />
      <DateField label="Date" required {...form.field('date')} />
      <YearField required {...form.field('academicYear')} />
      <FilesField
        label="Attachments"
        types={fileTypes}
        judge={judgeNoticeFiles}
        hint={fileHint}
        {...form.field('files')}
      />
      <Switch
        label="Display on website"
        value={isOn(form.values.websiteLink)}
        onChange={(websiteLink) => form.change({ websiteLink })}
      />
      <Switch label="Notify on the application" {...form.field('notifyOnApp')} />
      <ProgressDialog
        open={sending.running}
        text="Saving..."
        percent={sending.percent}
        callOff={sending.callOff}
      />
    </Screen>
  );
}
