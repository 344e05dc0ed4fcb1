import { useLoad } from '@/api';
import { formatDate, textIn } from '@/basics';
import { Button, Card, Loaded, openLink, PageTitle, Row, Screen } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { detailsOf, linkOf, type Meeting } from './records';
import { getMeeting } from './requests';

/** One meeting for who is called to it, with the way into it and to its questions. */
export default function MeetingView() {
  const { meetingId, status } = useParams<'viewMeetingDetails'>();
  const load = useLoad(getMeeting(useAccount(), meetingId));
  const meeting = load.value;
  const answer = ({ mentor_id, editdate, time, date, agenda }: Meeting) =>
    go('MentoringQuestions', {
      meetingId,
      mentorId: textIn(mentor_id),
      meeting_date: formatDate(editdate || date, 'Do MMM, YYYY'),
      meeting_time: formatDate(time || date, 'h:mm A'),
      meetingName: textIn(agenda),
    });
  // Answers are taken once, also when some are missing.
  const isAnswered = meeting?.answeredQuestion === undefined ? status : Number(meeting.answeredQuestion) > 0;
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={
        meeting &&
        Number(meeting.totalQuestion ?? 1) > 0 && (
          <Button
            full
            label={isAnswered ? 'View Answers' : 'Answer Questions'}
            onPress={() => void answer(meeting)}
          />
        )
      }
    >
      <Loaded load={load}>{(meeting) => <Facts meeting={meeting} />}</Loaded>
    </Screen>
  );
}

function Facts({ meeting }: { meeting: Meeting }) {
  const { agenda, date, duration, mentor_name, remark } = meeting;
  const details = detailsOf(meeting).filter((detail) => detail?.title || detail?.value);
  const link = linkOf(meeting);
  return (
    <>
      <PageTitle text={agenda} />
      <Card>
        <Row label="Date" value={date} />
        {!!duration && <Row label="Duration" value={duration} />}
        <Row label="Mentor" value={mentor_name} />
        {!!remark && <Row label="Remark" value={remark} />}
      </Card>
      {(!!link || details.length > 0) && (
        <Card>
          {details.map(({ title, value }, at) => (
            <Row key={at} label={title || 'Detail'} value={value} />
          ))}
          {!!link && (
            <>
              <Row label="Link" value={link} />
              <Button
                full
                kind="tint"
                icon="video"
                label="Join Meeting"
                onPress={() => void openLink(link)}
              />
            </>
          )}
        </Card>
      )}
    </>
  );
}
