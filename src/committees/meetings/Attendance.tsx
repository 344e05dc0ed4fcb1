import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { personName, sharedValue, show, snackbar } from '@/basics';
import { Button, Card, EmptyState, List, Screen, Switch, space, Text, TextField } from '@/components';
import { goToTab, useLeaveQuestion, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { actionWords, call, meetingsAction, script } from '../requests';
import { type Attendee, attendanceToSave, flagged, isPresent, markedAll, switched } from './attendance';
import { attendeesAction, useAttendees } from './useAttendees';

const unsaved = {
  title: 'Leave without saving?',
  message: 'The attendance has changed since it was last saved.',
  yes: 'Leave',
  no: 'Stay',
} as const;

/** Who was at the meeting, who came late and who is excused. */
export default function Attendance() {
  const { meetingDetails: meeting } = useParams<'Attendance'>();
  const { instituteId, userId } = useAccount();
  const list = useAttendees(meeting.meetingId);
  // Kept outside the drawing: once saved, the screen closes before it is drawn again.
  const [held] = useState(() => sharedValue<Record<string, Attendee>>({}));
  const changed = useSyncExternalStore(held.watch, held.now);
  const attendees = list.rows.map((one) => changed[String(one.userId)] ?? one);
  const isChanged = () => Object.keys(held.now()).length > 0;
  useLeaveQuestion(isChanged(), unsaved, isChanged);

  const saving = useAction({
    ask: (all: Attendee[]) =>
      call(script, 'submitMeetingAttendance', {
        institute_id: instituteId,
        meeting_id: meeting.meetingId,
        updated_by: userId,
        attendance_data: attendanceToSave(all),
      }),
    mayRepeat: true,
    changes: [attendeesAction, meetingsAction],
    done: (_, sent) => {
      // What was changed while it was being saved isn't saved yet.
      held.set(Object.fromEntries(Object.entries(held.now()).filter(([, one]) => !sent.includes(one))));
      show(snackbar('Attendance Updated Successfully!'));
    },
    opens: () => void goToTab('MeetingsScreen'),
    words: actionWords,
  });

  const take = (...ones: Attendee[]) =>
    held.set({ ...held.now(), ...Object.fromEntries(ones.map((one) => [String(one.userId), one])) });
  const count = attendees.filter(isPresent).length;
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          label="Save"
          loading={saving.running || (!list.complete && !list.failed)}
          disabled={!list.complete || attendees.length === 0}
          onPress={() => void saving.run(attendees)}
        />
      }
    >
      <List
        {...list}
        rows={attendees}
        header={
          <View style={styles.head}>
            <Text kind="strong">{`${count} of ${attendees.length} present`}</Text>
            <View style={styles.actions}>
              <Button
                kind="tint"
                label="Mark all Present"
                disabled={!list.complete}
                onPress={() => take(...markedAll(attendees, 'present'))}
              />
              <Button
                kind="plain"
                label="Clear Attendance"
                disabled={!list.complete}
                onPress={() => take(...markedAll(attendees, 'absent'))}
              />
            </View>
          </View>
        }
        renderRow={(one) => <AttendeeCard attendee={one} onChange={take} />}
        empty={<EmptyState icon="users" text="Nobody is asked to this meeting yet." />}
      />
    </Screen>
  );
}

const flags = [
  { flag: 'lateJoined', label: 'Late' },
  { flag: 'isExcused', label: 'Excused' },
] as const;

function AttendeeCard({ attendee, onChange }: { attendee: Attendee; onChange: (one: Attendee) => void }) {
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
        onChange={() => onChange(switched(attendee))}
      />
      <View style={styles.actions}>
        {flags.map(({ flag, label }) => (
          <Button
            key={flag}
            kind={attendee[flag] === 'yes' ? 'tint' : 'plain'}
            icon={attendee[flag] === 'yes' ? 'check' : undefined}
            label={label}
            onPress={() => onChange(flagged(attendee, flag))}
          />
        ))}
      </View>
      <TextField
        label="Remark"
        hideLabel
        placeholder="Enter Remark"
        value={attendee.remarks ?? ''}
        onChange={(remarks) => onChange({ ...attendee, remarks })}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: space.small },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
});
