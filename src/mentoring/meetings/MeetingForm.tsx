import { useState } from 'react';
import { firstRows, foundNew, isDone, readNow, together, useLoad, usePagedList } from '@/api';
import { formatDate, mayLose, saysWhatWasSent, show, textIn, timeIn, toast } from '@/basics';
import { Button, Choices, DateField, OpenForm, Screen, Section, TextField, TimeField } from '@/components';
import { goBack, useKeptForm, useParams, useSaving } from '@/navigation';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import type { MeetingMentee } from '../mentees/records';
import { calledAction, getEverybodyCalled, getMenteesToCall } from '../mentees/requests';
import { detailsOf, linkOf, type Meeting } from './records';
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
  return meeting ? <Change meeting={meeting} /> : <Plan />;
}

/** All of a meeting is written over, so nothing can be saved before it is known who is called and what it holds by now. */
function Change({ meeting }: { meeting: Meeting }) {
  const account = useAccount();
  const called = useLoad({ ...getEverybodyCalled(account, meeting.unique_id), onReturn: false });
  const now = useLoad({ ...getPlannedMeeting(account, meeting), onReturn: false });
  return (
    <OpenForm load={together({ called, now })}>
      {({ called, now }) => <Plan meeting={{ ...meeting, ...now, called }} />}
    </OpenForm>
  );
}

interface Form extends Omit<MeetingPlan, 'joining_link'> {
  link: string;
  linkTitle: string;
  linkValue: string;
  /** The form shows the first detail; the others stay. */
  otherDetails: { title?: string; value?: string }[];
}

/** With everybody who is called to it. */
interface PlannedMeeting extends Meeting {
  called?: readonly MeetingMentee[];
}

function formOf(meeting?: PlannedMeeting): Form {
  const [detail, ...otherDetails] = meeting ? detailsOf(meeting) : [];
  return {
    agenda: textIn(meeting?.agenda),
    date: formatDate(meeting?.editdate, 'YYYY-MM-DD'),
    time: timeIn(meeting?.time),
    duration: textIn(meeting?.duration),
    menteeIds: meeting?.called?.map(({ menteeId }) => String(menteeId)) ?? [],
    remark: textIn(meeting?.remark),
    link: meeting ? linkOf(meeting) : '',
    linkTitle: textIn(detail?.title),
    linkValue: textIn(detail?.value),
    otherDetails,
  };
}

const planOf = ({ link, linkTitle, linkValue, otherDetails, ...plan }: Form): MeetingPlan => ({
  ...plan,
  joining_link: { requiredjson: [{ title: linkTitle, value: linkValue }, ...otherDetails], link },
});

/** What the meeting may have without this device knowing it, and would lose. */
function unknownOf(meeting: Meeting | undefined, { remark, link, linkTitle, linkValue }: Form) {
  if (!meeting) return [];
  const lost = [];
  if (meeting.remark === undefined && !remark) lost.push('remark');
  if (meeting.joining_link === undefined && !link && !linkTitle && !linkValue) lost.push('link');
  return lost;
}

function Plan({ meeting: opened }: { meeting?: PlannedMeeting }) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const mentees = usePagedList(getMenteesToCall(account, search));
  const [start] = useState(() => formOf(opened));
  const form = useKeptForm<Form>({
    name: `mentoring meeting ${opened?.unique_id ?? ''}`,
    keep: (typed) => typed,
    start,
    check: ({ agenda, date, time, duration, menteeIds }) => ({
      agenda: agenda.trim() ? undefined : 'Please enter the agenda.',
      date: date ? undefined : 'Please choose a day.',
      time: time ? undefined : 'Please choose a time.',
      duration: duration.trim() ? undefined : 'Please enter the duration.',
      menteeIds: opened || menteeIds.length > 0 ? undefined : 'Please choose the mentees.',
    }),
  });

  const { record: meeting, ...saving } = useSaving<Form, PlannedMeeting>({
    form,
    record: opened,
    valuesOf: formOf,
    now: async (one) => {
      const [now, called] = await Promise.all([
        readNow(getPlannedMeeting(account, one)),
        readNow(getEverybodyCalled(account, one.unique_id)),
      ]);
      return { ...now, called };
    },
    ask: (values, meeting) => saveMeeting(account, planOf(values), meeting?.unique_id),
    added: foundNew({
      rows: ({ agenda, date }) =>
        firstRows(getMeetings(account, { ...noFilter, text: agenda.trim(), from: date })),
      idOf: ({ unique_id }) => unique_id,
      isSent: (one, { agenda, date, duration }) =>
        saysWhatWasSent([one.agenda, agenda], [one.editdate, date], [one.duration, duration]),
    }),
    accept: (reply, meeting) => (meeting ? isDone(reply) : reply.success === 'true'),
    changes: [plannedAction, countsAction, calledAction],
    done: ({ message }, meeting) =>
      show(toast(message || `Meeting ${meeting ? 'Updated' : 'Created'} Successfully!`)),
    opens: () => void goBack(),
    words: {
      offline: mentorWords.offline,
      failed: (message) => (opened && message ? toast(message) : mentorWords.failed),
    },
  });

  const send = async (values: Form) =>
    (await mayLose(unknownOf(meeting, values), 'meeting')) && saving.run(values);

  // Also who has another mentor by now, and can only be called off.
  const isGone = (id: string) =>
    !search && mentees.complete && !mentees.rows.some(({ value }) => value === id);
  const known = (opened?.called ?? [])
    .filter(({ MenteeName }) => textIn(MenteeName).toLowerCase().includes(search.toLowerCase()))
    .map(({ menteeId, MenteeName, MenteeProfilePic, instituteShortName }) => ({
      value: String(menteeId),
      label: textIn(MenteeName),
      note: isGone(String(menteeId)) ? 'No longer your mentee' : instituteShortName,
      photo: MenteeProfilePic,
    }));
  const others = mentees.rows.filter(({ value }) => !known.some((one) => one.value === value));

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
        options={[...known, ...others]}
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
