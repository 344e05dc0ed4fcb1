import { useState } from 'react';
import { firstRows, isDone, together, useAction, useLoad, usePagedList } from '@/api';
import { dateText, formatDate, mayLose, show, textIn, toast } from '@/basics';
import { Button, Choices, DateField, OpenForm, Screen, Section, TextField, TimeField } from '@/components';
import { go, goBack, useForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import { calledAction, getEverybodyCalled, getMenteesToCall } from '../mentees/requests';
import { clockOf, detailsOf, type Meeting } from './records';
import {
  countsAction,
  getMeetings,
  getPlannedMeeting,
  type MeetingPlan,
  noFilter,
  plannedAction,
  saveMeeting,
} from './requests';

/** Plans a mentoring meeting, or changes one. */
export default function MeetingForm() {
  const meeting = useParams<'CreateMeeting'>()?.meetingDetails;
  return meeting ? <Change meeting={meeting} /> : <Plan menteeIds={[]} />;
}

/** All of a meeting is written over, so nothing can be saved before it is known who is called and what it holds by now. */
function Change({ meeting }: { meeting: Meeting }) {
  const account = useAccount();
  const called = useLoad({ ...getEverybodyCalled(account, meeting.unique_id), onReturn: false });
  const now = useLoad({ ...getPlannedMeeting(account, meeting), onReturn: false });
  return (
    <OpenForm load={together({ called, now })}>
      {({ called, now }) => (
        <Plan meeting={{ ...meeting, ...now }} menteeIds={called.map(({ menteeId }) => String(menteeId))} />
      )}
    </OpenForm>
  );
}

interface Form extends Omit<MeetingPlan, 'joining_link'> {
  link: string;
  linkTitle: string;
  linkValue: string;
}

function formOf(meeting: Meeting | undefined, menteeIds: string[]): Form {
  const [detail] = meeting ? detailsOf(meeting) : [];
  return {
    agenda: textIn(meeting?.agenda),
    date: formatDate(meeting?.editdate, 'YYYY-MM-DD'),
    time: meeting ? clockOf(meeting) : '',
    duration: textIn(meeting?.duration),
    menteeIds,
    remark: textIn(meeting?.remark),
    link: textIn(meeting?.joining_link?.link),
    linkTitle: textIn(detail?.title),
    linkValue: textIn(detail?.value),
  };
}

/** What the meeting may have without this device knowing it, and would lose. */
function unknownOf(meeting: Meeting | undefined, { remark, link, linkTitle, linkValue }: Form) {
  if (!meeting) return [];
  const lost = [];
  if (meeting.remark === undefined && !remark) lost.push('remark');
  if (meeting.joining_link === undefined && !link && !linkTitle && !linkValue) lost.push('link');
  return lost;
}

function Plan({ meeting, menteeIds }: { meeting?: Meeting; menteeIds: string[] }) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const mentees = usePagedList(getMenteesToCall(account, search));
  const form = useForm<Form>({
    start: formOf(meeting, menteeIds),
    check: ({ agenda, date, time, duration, menteeIds }) => ({
      agenda: agenda.trim() ? undefined : 'Please enter the agenda.',
      date: date ? undefined : 'Please choose a day.',
      time: time ? undefined : 'Please choose a time.',
      duration: duration.trim() ? undefined : 'Please enter the duration.',
      menteeIds: meeting || menteeIds.length > 0 ? undefined : 'Please choose the mentees.',
    }),
  });

  const alike = async ({ agenda, date }: MeetingPlan) => {
    const rows = await firstRows(getMeetings(account, { ...noFilter, text: agenda.trim(), from: date }));
    return rows.map(({ unique_id }) => String(unique_id));
  };
  const saving = useAction<MeetingPlan, string[]>({
    ask: (plan) => saveMeeting(account, plan, meeting?.unique_id),
    ...(meeting
      ? { accept: isDone, mayRepeat: true }
      : {
          before: alike,
          arrived: async (plan, before) =>
            (await alike(plan)).some((id) => !before.includes(id)) ? {} : undefined,
        }),
    changes: [plannedAction, countsAction, calledAction],
    done: ({ message }) => {
      form.saved();
      show(toast(message || `Meeting ${meeting ? 'Updated' : 'Created'} Successfully!`));
    },
    opens: (_, { menteeIds: _called, date, ...plan }) => {
      if (!meeting) return void goBack();
      const changed = { ...meeting, ...plan, editdate: date, date: dateText(date) };
      return go('MeetingDetail', {
        meetingId: String(meeting.unique_id),
        agenda: changed.agenda,
        date: changed.date,
        meetingDetails: changed,
      });
    },
    words: {
      offline: mentorWords.offline,
      failed: (message) => (meeting && message ? toast(message) : mentorWords.failed),
    },
  });

  const send = async (values: Form) => {
    if (!(await mayLose(unknownOf(meeting, values), 'meeting'))) return;
    const { link, linkTitle, linkValue, ...plan } = values;
    // The form shows the first detail; the others stay.
    const others = meeting ? detailsOf(meeting).slice(1) : [];
    const joining_link = { requiredjson: [{ title: linkTitle, value: linkValue }, ...others], link };
    await saving.run({ ...plan, joining_link });
  };

  return (
    <Screen
      footer={
        <Button
          full
          label={meeting ? 'Update Meeting' : 'Create Meeting'}
          loading={saving.running}
          onPress={() => form.submit(send, () => show(toast('Please fill all data to create meeting.')))}
        />
      }
    >
      <TextField label="Agenda" required {...form.field('agenda')} />
      <DateField label="Date" required {...form.field('date')} />
      <TimeField label="Time" required {...form.field('time')} />
      <TextField label="Duration" required placeholder="Such as 30 minutes" {...form.field('duration')} />
      <Choices
        label="Mentees"
        required
        people
        {...mentees}
        options={mentees.rows}
        onSearch={setSearch}
        searchLabel="Search by name"
        emptyText="No mentees found."
        {...form.field('menteeIds')}
      />
      <TextField label="Remark" multiline {...form.field('remark')} />
      <Section title="Online Meeting">
        <TextField label="Link" placeholder="https://" {...form.field('link')} />
        <TextField label="Further Detail" placeholder="Such as Passcode" {...form.field('linkTitle')} />
        <TextField label="Its Value" {...form.field('linkValue')} />
      </Section>
    </Screen>
  );
}
