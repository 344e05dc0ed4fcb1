/*
 * Shows a session's online class and its recordings, or an empty state when it has neither. For
 * the class, the current institute time decides between a join button and a sentence saying why
 * there is none. Joining goes through useJoinClass, which has the attendance recorded before the
 * address is opened, whereas watching a recording just opens its link.
 */
import { View } from 'react-native';
import { useInstituteTime } from '@/api';
import { dateText, webAddress } from '@/basics';
import { Button, EmptyState, openLink, ProgressDialog, Section, space, Text } from '@/components';
import type { ClassLink } from '../../shared/classLinks';
import { isCanceled } from '../../shared/progress';
import { dateTimeCompare, isRunning, type LearnerSession } from '../sessions';
import { evenTime } from '../times';
import { CopyField } from './CopyField';
import { useJoinClass } from './useJoinClass';

/** For so many minutes after its end a class that runs over can be joined again. */
const margin = 30;

interface Props {
  session: LearnerSession;
  onJoined: () => void;
}

/** The online class of a lecture, to join while it runs, and its recordings. */
export function LectureLinks({ session, onJoined }: Props) {
  const live = session.onlineClass;
  const recorded = session.recordings;
  if (!live && recorded.length === 0) {
    return <EmptyState icon="video-slash" text="No links have been added to this lecture." />;
  }
  return (
    <View style={{ gap: space.large }}>
      {live && (
        <OnlineClass key={String(session.sessionId)} session={session} live={live} onJoined={onJoined} />
      )}
      {recorded.map((recording, at) => (
        <Section key={at} title="Recording Link">
          <CopyField label="Link" value={recording.link} />
          <Details of={recording} />
          {webAddress(recording.link) && (
            <Button
              full
              kind="tint"
              icon="play"
              label="Click to Watch"
              onPress={() => void openLink(recording.link)}
            />
          )}
        </Section>
      ))}
    </View>
  );
}

/**
 * A component of its own, so that its hooks run only when there is a live link. The key given by
 * LectureLinks is the session's id, so a join under way in one lecture doesn't show as joining in
 * another.
 */
function OnlineClass({ session, live, onJoined }: Props & { live: ClassLink }) {
  // Only what can be opened is joined, and recorded as such.
  const opens = webAddress(live.link) !== '';
  // Called whether or not the link opens, as hooks must be; it is the button that is held back.
  const { updateAttendanceOnline, joining } = useJoinClass(session, live.link, onJoined);
  const now = useInstituteTime();
  const { start, date } = session;
  // The keys are the possible verdicts below, so a new verdict needs its sentence here.
  const later = {
    canceled: 'This lecture has been canceled.',
    past: 'This lecture has ended.',
    future: `You can join here on ${dateText(date)} from ${evenTime(start)}.`,
  };
  // For the sentence, a cancellation comes before the time: a canceled lecture next week reads as
  // canceled, not as one to join then. An empty verdict shows no sentence.
  const verdict = isCanceled(session) ? 'canceled' : dateTimeCompare(session, now);
  return (
    <Section title="Session Link">
      {!opens && <CopyField label="Link" value={live.link} />}
      <Details of={live} />
      {opens &&
        (isRunning(session, now, margin) ? (
          <Button full icon="video" label="Click to Join" onPress={updateAttendanceOnline} />
        ) : (
          verdict && <Text tone="quiet">{later[verdict]}</Text>
        ))}
      <ProgressDialog open={joining} text="Connecting to your online class..." />
    </Section>
  );
}

/**
 * Keyed by position, so two details with the same title can stand side by side.
 */
const Details = ({ of: { details } }: { of: ClassLink }) =>
  details.map(({ title, value }, at) => <CopyField key={at} label={title} value={value} />);
