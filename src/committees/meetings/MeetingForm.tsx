import { useState } from 'react';
import { firstRows, foundNew, readNow, useLoad, useUploadProgress, type Watched } from '@/api';
import {
  encodeToBase64,
  idsIn,
  personName,
  plainLines,
  saysWhatWasSent,
  show,
  snackbar,
  textIn,
  timeIn,
} from '@/basics';
import {
  Button,
  Checkbox,
  Choice,
  Choices,
  DateField,
  FilesField,
  NumberField,
  OpenForm,
  optionsFrom,
  ProgressDialog,
  pickedOf,
  Screen,
  type ShownFile,
  Text,
  TextField,
  TimeField,
} from '@/components';
import { goToTab, useKeptForm, useParams, useSaving } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { documentTypes, judgeDocuments } from '../files';
import { agendaOf, type Meeting, type RepeatData, readableText, removedFiles, storedFiles } from '../records';
import {
  actionWords,
  getMeeting,
  getMeetings,
  getOrganizers,
  getOwnCommittees,
  meetingsAction,
  sendWithFiles,
} from '../requests';
import { problemWithEnd, timeToSend } from './Reschedule';

interface Form {
  /** As it came: it goes back so while nobody has touched it. */
  storedAgenda: string;
  atTable: boolean;
  online: boolean;
  committee: string;
  title: string;
  agenda: string;
  organizer: string;
  day: string;
  from: string;
  to: string;
  location: string;
  link: string;
  password: string;
  platform: string;
  /** "yes", "no", or "" where the portal hasn't told. */
  repeat: string;
  days: string[];
  times: string;
  skipsHolidays: boolean;
  website: string;
  files: ShownFile[];
}

const platforms = [
  { value: 'zoom', label: 'Zoom' },
  { value: 'google', label: 'Google Meet' },
  { value: 'custom', label: 'Custom Meeting' },
  { value: 'microsoft', label: 'Microsoft Team' },
];
const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'].map(
  (label, at) => ({ value: String(at + 1), label }),
);
const yesOrNo = [
  { value: 'yes', label: 'Yes' },
  { value: 'no', label: 'No' },
];

function startOf(meeting?: Meeting): Form {
  const { repeat_data } = meeting ?? {};
  const repeat: Partial<RepeatData> = repeat_data || {};
  return {
    storedAgenda: readableText(textIn(meeting?.meetingAgenda)),
    atTable: meeting !== undefined && meeting.meetingType !== 'online',
    online: meeting !== undefined && meeting.meetingType !== 'offline',
    committee: textIn(meeting?.committeeId),
    title: meeting?.title ?? '',
    agenda: meeting ? agendaOf(meeting) : '',
    organizer: textIn(meeting?.organizedById),
    day: meeting?.startDateRaw ?? '',
    from: timeIn(meeting?.startTime),
    to: timeIn(meeting?.endTime),
    location: meeting?.location ?? '',
    link: meeting?.meetingLink ?? '',
    password: meeting?.meetingPassword ?? '',
    platform: platforms.some(({ value }) => value === meeting?.meetingMode)
      ? textIn(meeting?.meetingMode)
      : '',
    repeat: meeting ? (meeting.repeat ?? '') : 'no',
    days: idsIn(repeat.days),
    times: textIn(repeat.recurrences),
    skipsHolidays: repeat.skip_annual_holidays === 'yes',
    website: meeting ? (meeting.display_meeting_info_on_website ?? '') : 'no',
    files: storedFiles(meeting?.attachment_file_name_array),
  };
}

const problemsOf = (form: Form, isNew: boolean) => ({
  atTable: form.atTable || form.online ? undefined : 'please select meeting type',
  committee: form.committee ? undefined : 'please select commitee',
  title: form.title ? undefined : 'please Enter meeting title',
  agenda: form.agenda ? undefined : 'please Enter meeting agenda',
  organizer: form.organizer ? undefined : 'please select member',
  day: form.day ? undefined : 'please select date',
  from: form.from ? undefined : 'please select start time',
  to: form.to ? problemWithEnd(form.from, form.to) : 'please select end time',
  location: form.location ? undefined : 'please enter location',
  link: form.online && !form.link ? 'please enter link to join' : undefined,
  password: form.online && !isNew && !form.password ? 'please enter password' : undefined,
  platform: form.online && !form.platform ? 'please select meeting platform' : undefined,
  repeat: form.repeat ? undefined : 'please say whether the meeting repeats',
  days: form.repeat === 'yes' && form.days.length === 0 ? 'please select days' : undefined,
  website: form.website ? undefined : 'please say whether the website shows the meeting',
});

/** What belongs to online or repeating meetings is sent for those alone. */
const payloadOf = (form: Form, meeting?: Meeting) => ({
  committee_id: form.committee,
  title: form.title,
  agenda: encodeToBase64(form.agenda === plainLines(form.storedAgenda) ? form.storedAgenda : form.agenda),
  start_date: form.day,
  start_time: timeToSend(form.from, meeting?.startTime),
  end_time: timeToSend(form.to, meeting?.endTime),
  location: form.location,
  repeat: form.repeat,
  meeting_type: [form.atTable && 'offline', form.online && 'online'].filter(Boolean).join(),
  meeting_mode: form.online ? form.platform : '',
  link_to_join: form.link,
  password: form.password,
  display_meeting_info_on_website: form.website,
  repeat_data:
    form.repeat === 'yes'
      ? {
          type: 'daily',
          recurrences: form.times,
          days: [...form.days].sort(),
          skip_annual_holidays: form.skipsHolidays ? 'yes' : 'no',
        }
      : '',
  organizedBy: form.organizer,
});

function save({ instituteId, userId }: Account, form: Form, meeting: Meeting | undefined, upload: Watched) {
  const files = pickedOf(form.files);
  const payload = { institute_id: instituteId, ...payloadOf(form, meeting) };
  if (!meeting) return sendWithFiles('createMeeting', { ...payload, added_by: userId }, files, upload);
  return sendWithFiles(
    'updateMeetingDetails',
    {
      ...payload,
      meeting_id: meeting.meetingId,
      updated_by: userId,
      update_details_in_linked_meeting: 'no',
      removeAttachmentArray: removedFiles(meeting.attachment_file_name_array, form.files),
    },
    files,
    upload,
  );
}

/** Calls a committee together, or changes what a meeting is about. */
export default function MeetingForm() {
  const meeting = useParams<'AddMeeting' | 'EditMeeting'>()?.meetingDetails;
  return meeting ? <Change meeting={meeting} /> : <Plan />;
}

const Change = ({ meeting }: { meeting: Meeting }) => (
  <OpenForm load={useLoad({ ...getMeeting(useAccount(), meeting), onReturn: false })}>
    {(now) => <Plan meeting={{ ...meeting, ...now }} />}
  </OpenForm>
);

function Plan({ meeting: opened }: { meeting?: Meeting }) {
  const account = useAccount();
  const [start] = useState(() => startOf(opened));
  const form = useKeptForm<Form>({
    name: `meeting ${opened?.meetingId ?? ''}`,
    keep: ({ files: _, ...texts }) => texts,
    start,
    check: (values) => problemsOf(values, !opened),
  });
  const { committee, online, repeat, day } = form.values;
  const committees = useLoad(getOwnCommittees(account, 0));
  const { percent, watch } = useUploadProgress();
  const { record: meeting, ...saving } = useSaving<Form, Meeting>({
    form,
    record: opened,
    valuesOf: startOf,
    now: (one) => readNow(getMeeting(account, one)),
    ask: (values, meeting, signal) => save(account, values, meeting, watch(pickedOf(values.files), signal)),
    // It invites its members, so it must not be called twice.
    added: foundNew({
      rows: ({ title, day }) =>
        firstRows(getMeetings(account, { search: title, state: '', from: day, to: day }, '')),
      idOf: ({ meetingId }) => meetingId,
      isSent: (one, { title, day, committee, location }) =>
        saysWhatWasSent(
          [one.title, title],
          [one.startDateRaw, day],
          [one.committeeId, committee],
          [one.location, location],
        ),
    }),
    accept: ({ success, status }, meeting) =>
      success === 'true' && (meeting !== undefined || status === 'Completed'),
    changes: [meetingsAction],
    done: ({ message }) => show(snackbar(message || 'The meeting is saved.', 'long')),
    opens: () => void goToTab('MeetingsScreen'),
    words: actionWords,
  });
  const organizers = useLoad(getOrganizers(account, committee, meeting ? undefined : day));
  return (
    <Screen
      footer={
        <Button
          full
          label={meeting ? 'Update' : 'Create Meeting'}
          loading={saving.running}
          onPress={() => form.submit(saving.run, (problem) => show(snackbar(problem)))}
        />
      }
    >
      {meeting?.repeat === 'yes' && <Text tone="quiet">Changes this date only.</Text>}
      <Checkbox label="Table Conference Meeting" {...form.field('atTable')} />
      <Checkbox label="Online Conference Meeting" {...form.field('online')} />
      <Choice<Id>
        label="Committee"
        required
        {...optionsFrom(committees, ({ UniqueId, Title = '' }) => ({
          value: String(UniqueId),
          label: Title,
        }))}
        text={meeting?.committeeName}
        {...form.field('committee')}
        // Who organizes it belongs to the committee.
        onChange={(id) => form.change({ committee: String(id), organizer: '' })}
      />
      <TextField label="Title" required {...form.field('title')} />
      <TextField label="Agenda" required multiline {...form.field('agenda')} />
      <Choice<Id>
        label="Organized By"
        placeholder="Select meeting organized by"
        required
        people
        {...optionsFrom(organizers, ({ memberId, fName, lName, committeeRole }) => ({
          value: String(memberId),
          label: personName(fName, lName),
          note: committeeRole,
        }))}
        disabled={!committee}
        text={committee === start.committee && form.values.organizer ? meeting?.organizedBy : undefined}
        {...form.field('organizer')}
        onChange={(id) => form.change({ organizer: String(id) })}
      />
      <DateField label="Date" required {...form.field('day')} />
      <TimeField label="Start Time" required {...form.field('from')} />
      <TimeField label="End Time" required {...form.field('to')} />
      <TextField label="Location" required {...form.field('location')} />
      {online && (
        <>
          <Choice label="Meeting Platform" required options={platforms} {...form.field('platform')} />
          <TextField label="Link to Join" required keyboardType="url" {...form.field('link')} />
          <TextField label="Password" required={!!opened} {...form.field('password')} />
        </>
      )}
      <Choice label="Repeats on Weekdays" required options={yesOrNo} {...form.field('repeat')} />
      {repeat === 'yes' && (
        <>
          <Choices label="Days" required options={weekdays} {...form.field('days')} />
          <NumberField label="Number of Repetitions" {...form.field('times')} />
          <Checkbox label="Leave out annual holidays" {...form.field('skipsHolidays')} />
        </>
      )}
      <Choice label="Shown on the Website" required options={yesOrNo} {...form.field('website')} />
      <FilesField
        label="Documents"
        types={documentTypes}
        judge={judgeDocuments}
        hint="Pictures, PDF, CSV and XLSX, each up to 5 MB"
        {...form.field('files')}
      />
      <ProgressDialog
        open={saving.running}
        text="Saving the meeting ..."
        percent={percent}
        callOff={saving.callOff}
      />
    </Screen>
  );
}
