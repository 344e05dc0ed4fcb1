import { useLoad } from '@/api';
import { formatDate, personName, plainLines } from '@/basics';
import {
  Button,
  Card,
  ErrorState,
  openLink,
  PageTitle,
  Row,
  Screen,
  Section,
  Skeleton,
  Status,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { agendaOf, meetingStatus, timesOf } from '../records';
import { getMeeting } from '../requests';
import { actionsOf } from './actions';
import { isPresent } from './attendance';
import { getMinutes, hasMinutes, MinutesFiles } from './minutes';
import { useAttendees } from './useAttendees';

/** One meeting: when and where, who was asked, and what came of it. */
export default function MeetingDetails() {
  const { meetingDetails: opened } = useParams<'MeetingDetails'>();
  const account = useAccount();
  const now = useLoad(getMeeting(account, opened));
  const meeting = { ...opened, ...now.value };
  const attendees = useAttendees(meeting.meetingId);
  const minutes = useLoad(getMinutes(account, meeting.meetingId));
  const {
    title = '',
    committeeName,
    startDateRaw,
    location,
    meetingLink,
    meetingPassword,
    organizedBy,
  } = meeting;
  const agenda = agendaOf(meeting);
  const actions = actionsOf(meeting);
  return (
    <Screen
      refreshing={attendees.refreshing}
      onRefresh={() => {
        void now.refresh();
        void minutes.refresh();
        return attendees.refresh();
      }}
    >
      <PageTitle text={title} />
      <Card>
        <Status {...meetingStatus(meeting)} />
        <Row label="Committee" value={committeeName} />
        <Row label="Date" value={formatDate(startDateRaw, 'DD MMM, YYYY')} />
        <Row label="Time" value={timesOf(meeting)} />
        {!!location && <Row label="Location" value={location} />}
        {!!organizedBy && <Row label="Organized By" value={organizedBy} />}
        {!!meetingPassword && <Row label="Password" value={meetingPassword} />}
        {!!meetingLink && (
          <Button full kind="tint" icon="video" label="Join" onPress={() => void openLink(meetingLink)} />
        )}
      </Card>
      {!!agenda && (
        <Section title="Agenda">
          <Card>
            <Text>{agenda}</Text>
          </Card>
        </Section>
      )}
      <Section title="Participants">
        {attendees.value ? (
          <Card
            onPress={() =>
              void go('ParticipantList', {
                meetingAttendees: (attendees.value ?? []).map((one) => ({
                  Name: personName(one.firstName, one.lastName),
                  remark: one.remarks ?? '',
                  status: one.attendanceStatus ?? '',
                })),
              })
            }
          >
            <Text kind="strong">{`${attendees.value.length} Members`}</Text>
            <Text tone="quiet">{`${attendees.value.filter(isPresent).length} present`}</Text>
          </Card>
        ) : attendees.failed ? (
          <ErrorState onRetry={attendees.refresh} />
        ) : (
          <Skeleton count={1} height={72} />
        )}
      </Section>
      {minutes.value && hasMinutes(minutes.value) && (
        <Section title="Minutes">
          {!!minutes.value.text && (
            <Card>
              <Text>{plainLines(minutes.value.text)}</Text>
            </Card>
          )}
          <MinutesFiles minutes={minutes.value} />
        </Section>
      )}
      {actions.length > 0 && (
        <Section title="Manage Meeting">
          {actions.map(({ label, icon, onPress }) => (
            <Button key={label} full kind="tint" icon={icon} label={label} onPress={onPress} />
          ))}
        </Section>
      )}
    </Screen>
  );
}
