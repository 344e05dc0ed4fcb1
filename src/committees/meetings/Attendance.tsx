import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { allRows, useAction } from '@/api';
import { personName, sharedValue, show, snackbar } from '@/basics';
import { Button, Card, EmptyState, List, Screen, Switch, space, Text, TextField } from '@/components';
import { goToTab, useLeaveQuestion, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { actionWords, call, meetingsAction, script } from '../requests';
import {
  type Attendee,
  attendanceToSave,
  flagged,
  isPresent,
  type Mark,
  markOf,
  switched,
} from './attendance';
import { attendeesAction, getAttendees, useAttendees } from './useAttendees';

const unsaved = {
  title: 'Leave without saving?',
  message: 'The attendance has changed since it was last saved.',
  yes: 'Leave',
  no: 'Stay',
} as const;

/** By attendee. */
type Marks = Record<string, Mark>;

const withMarks = (all: readonly Attendee[], marks: Marks) =>
  all.map((one): Attendee => ({ ...one, ...marks[String(one.userId)] }));

/** Who was at the meeting, who came late and who is excused. */
export default function Attendance() {
  const { meetingDetails: meeting } = useParams<'Attendance'>();
  const account = useAccount();
  const { instituteId, userId } = account;
  const { value: known, ...list } = useAttendees(meeting.meetingId);
  // Kept outside the drawing: once saved, the screen closes before it is drawn again.
  const [held] = useState(() => sharedValue<Marks>({}));
  const attendees = withMarks(known ?? [], useSyncExternalStore(held.watch, held.now));
  const isChanged = () => Object.keys(held.now()).length > 0;
  useLeaveQuestion(isChanged(), unsaved, isChanged);

  const saving = useAction<Marks, Attendee[]>({
    // The whole list is saved, so what a colleague has marked meanwhile goes along.
    before: () => allRows(getAttendees(account, meeting.meetingId)),
    ask: (marks, now) =>
      call(script, 'submitMeetingAttendance', {
        institute_id: instituteId,
        meeting_id: meeting.meetingId,
        updated_by: userId,
        attendance_data: attendanceToSave(withMarks([...(known ?? []), ...now], marks)),
      }),
    mayRepeat: true,
    changes: [attendeesAction, meetingsAction],
    done: (_, sent) => {
      // What was changed while it was being saved isn't saved yet.
      held.set(Object.fromEntries(Object.entries(held.now()).filter(([id, mark]) => mark !== sent[id])));
      show(snackbar('Attendance Updated Successfully!'));
    },
    opens: () => void goToTab('MeetingsScreen'),
    words: actionWords,
  });

  const mark = (made: Mark, ...ones: Attendee[]) => {
    const marks = held.now();
    const changed = ones.map(({ userId: id }) => [String(id), { ...marks[String(id)], ...made }]);
    held.set({ ...marks, ...Object.fromEntries(changed) });
  };
  const count = attendees.filter(isPresent).length;
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          label="Save"
          loading={saving.running}
          disabled={attendees.length === 0}
          onPress={() => void saving.run(held.now())}
        />
      }
    >
      <List
        {...list}
        rows={attendees}
        keyOf={({ userId: id }) => String(id)}
        header={
          attendees.length > 0 ? (
            <View style={styles.head}>
              <Text kind="strong">{`${count} of ${attendees.length} present`}</Text>
              <View style={styles.actions}>
                <Button
                  kind="tint"
                  label="Mark all Present"
                  onPress={() => mark(markOf('present'), ...attendees)}
                />
                <Button
                  kind="plain"
                  label="Clear Attendance"
                  onPress={() => mark(markOf('absent'), ...attendees)}
                />
              </View>
            </View>
          ) : undefined
        }
        renderRow={(one) => <AttendeeCard attendee={one} onMark={(made) => mark(made, one)} />}
        empty={<EmptyState icon="users" text="Nobody is asked to this meeting yet." />}
      />
    </Screen>
  );
}

const flags = [
  { flag: 'lateJoined', label: 'Late' },
  { flag: 'isExcused', label: 'Excused' },
] as const;

function AttendeeCard({ attendee, onMark }: { attendee: Attendee; onMark: (made: Mark) => void }) {
  const name = personName(attendee.firstName, attendee.lastName);
  return (
    <Card>
      <Switch
        label={`${name} present`}
        content={
          <>
            <Text kind="strong">{name}</Text>
            <Text tone="quiet">{attendee.role}</Text>
          </>
        }
        value={isPresent(attendee)}
        onChange={() => onMark(switched(attendee))}
      />
      <View style={styles.actions}>
        {flags.map(({ flag, label }) => (
          <Button
            key={flag}
            kind={attendee[flag] === 'yes' ? 'tint' : 'plain'}
            icon={attendee[flag] === 'yes' ? 'check' : undefined}
            label={label}
            onPress={() => onMark(flagged(attendee, flag))}
          />
        ))}
      </View>
      <TextField
        label="Remark"
        hideLabel
        placeholder="Enter Remark"
        value={attendee.remarks ?? ''}
        onChange={(remarks) => onMark({ remarks })}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: space.small },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
});
