/*
 * Lets somebody give a meeting another day, start and end, and sends them to the portal. The
 * meeting from the route's parameters is joined with a freshly loaded record, and `Move` fills its
 * form from the two. Saving reads the record once more and hands its day and times to the form.
 * Times have two shapes here, the form's clock text and the portal's own, and `timeToSend` leads
 * from the first back to the second.
 */
import { readNow, useAction, useLoad } from '@/api';
import { formatDate, show, snackbar, timeIn } from '@/basics';
import { Button, Card, Checkbox, DateField, OpenForm, Row, Screen, TimeField } from '@/components';
import { goToTab, useForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Meeting } from '../records';
import { actionWords, call, getMeeting, meetingsAction, script } from '../requests';

/** As the portal takes it; one that wasn't touched goes back as it came. */
export const timeToSend = (clock: string, given = '') =>
  given && clock === timeIn(given) ? given : formatDate(clock, 'hh:mm:ss a');

/**
 * Compares the two as text, which follows the clock only while both are zero-padded 24-hour times:
 * '09:30' to '10:15' passes, '14:00' to '14:00' is refused. With either side empty it reports
 * nothing, so callers must ask for missing times themselves.
 */
export const problemWithEnd = (from: string, to: string) =>
  from && to && to <= from ? 'The end must come after the start.' : undefined;

/** Moves a meeting, alone or with all that it repeats as. */
export default function Reschedule() {
  const { meetingDetails: meeting } = useParams<'Reschedule'>();
  // The loaded record is spread last, so its fields win over those of the parameters; fields it
  // doesn't have stay as they came.
  return (
    <OpenForm load={useLoad({ ...getMeeting(useAccount(), meeting), onReturn: false })}>
      {(now) => <Move meeting={{ ...meeting, ...now }} />}
    </OpenForm>
  );
}

/**
 * Gives the form's start and the later reading one conversion, so that both can be compared field
 * by field. `all` is no part of it, since it is a choice for this one request.
 */
const placeOf = (meeting: Meeting) => ({
  day: meeting.startDateRaw ?? '',
  from: timeIn(meeting.startTime),
  to: timeIn(meeting.endTime),
});

function Move({ meeting }: { meeting: Meeting }) {
  const account = useAccount();
  const { instituteId, userId } = account;
  const form = useForm({
    start: { ...placeOf(meeting), all: false },
    check: ({ day, from, to }) => ({
      day: day ? undefined : 'please select date',
      from: from ? undefined : 'please select start time',
      to: to ? problemWithEnd(from, to) : 'please select end time',
    }),
  });
  const moving = useAction({
    latest: async () => form.onTop(placeOf({ ...meeting, ...(await readNow(getMeeting(account, meeting))) })),
    // `meeting` is the record the form was opened with, so an untouched start goes back in exactly
    // the text that record had.
    ask: ({ day, from, to, all }: typeof form.values) =>
      call(script, 'rescheduleMeeting', {
        institute_id: instituteId,
        meeting_id: meeting.meetingId,
        updated_by: userId,
        start_date: day,
        start_time: timeToSend(from, meeting.startTime),
        end_time: timeToSend(to, meeting.endTime),
        update_time_in_linked_meeting: all ? 'yes' : 'no',
      }),
    mayRepeat: true,
    changes: [meetingsAction],
    done: () => {
      form.saved();
      show(snackbar('The meeting is rescheduled.'));
    },
    opens: () => void goToTab('MeetingsScreen'),
    words: actionWords,
  });
  return (
    <Screen
      footer={
        <Button full label="Reschedule" loading={moving.running} onPress={() => form.submit(moving.run)} />
      }
    >
      <Card>
        <Row label="Commitee Name" value={meeting.committeeName} />
        <Row label="Meeting Name" value={meeting.title} />
        <Row label="Location" value={meeting.location} />
      </Card>
      <DateField label="Meeting Date" required {...form.field('day')} />
      <TimeField label="Start Time" required {...form.field('from')} />
      <TimeField label="End Time" required {...form.field('to')} />
      <Checkbox
        label="Please check if you want update provided timings for all meeting recurrences."
        {...form.field('all')}
      />
    </Screen>
  );
}
