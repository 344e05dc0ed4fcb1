import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { readNow, useAction, useLoad } from '@/api';
import { confirm, show, timeText, toast } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  Checkbox,
  CheckMark,
  EmptyState,
  List,
  type MenuItem,
  MenuSheet,
  PageTitle,
  ProgressDialog,
  Screen,
  SearchField,
  Status,
  space,
  Text,
  touchSize,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import { type MeetingMentee, presenceOf } from '../mentees/records';
import { calledAction, getCalledMentees, getEverybodyCalled } from '../mentees/requests';
import { getQuestions } from '../questions/requests';
import { SharedResponse } from '../questions/SharedResponse';
import { dayOf } from './MeetingCard';
import { stateOf } from './records';
import {
  countsAction,
  getPlannedMeeting,
  markPresence,
  type Presence,
  plannedAction,
  removeMentees,
} from './requests';

/** One meeting for its mentor: who is called, who was there, and the way to their answers. */
export default function MeetingPage() {
  const account = useAccount();
  const { meetingId, meetingDetails: opened } = useParams<'MeetingDetail'>();
  const now = useLoad(getPlannedMeeting(account, opened));
  const meeting = { ...opened, ...now.value };
  const [search, setSearch] = useState('');
  const [ticked, setTicked] = useState<string[]>([]);
  const [menuOpen, setMenuOpen] = useState(false);
  const [responding, setResponding] = useState(false);
  const called = useLoad(getCalledMentees(account, meetingId, search));
  // Once the last one is removed the portal refuses this list.
  const mentees = called.refused ? [] : (called.value ?? []);
  // Every mentee of a meeting is asked the same.
  const first = mentees[0]?.menteeId;
  const asked = getQuestions(account, { meetingId, menteeId: first, limit: 1000 });
  const questions = useLoad({ ...asked, when: responding && first !== undefined });

  const ids = mentees.map(({ menteeId }) => String(menteeId));
  const chosen = ids.filter((id) => ticked.includes(id));
  const find = (text: string) => {
    setSearch(text);
    // Nothing is done to who is out of sight.
    setTicked([]);
  };

  const changes = [calledAction, plannedAction, countsAction];
  const marking = useAction<{ action: Presence; menteeIds: string[] }>({
    ask: ({ action, menteeIds }) => markPresence(account, meetingId, menteeIds, action),
    mayRepeat: true,
    changes,
    done: ({ message }) => {
      find('');
      show(toast(message || 'Attendance updated successfully'));
    },
    words: mentorWords,
  });
  const removing = useAction<string[]>({
    ask: (menteeIds) => removeMentees(account, meetingId, menteeIds),
    // Others are removed with a request of their own, whatever became of the last one.
    rowOf: (menteeIds) => menteeIds.join(),
    arrived: async (menteeIds) => {
      const left = await readNow(getEverybodyCalled(account, meetingId));
      return left.some(({ menteeId }) => menteeIds.includes(String(menteeId))) ? undefined : {};
    },
    changes,
    done: ({ message }) => {
      find('');
      show(toast(message || 'Removed selected mentees successfully'));
    },
    words: mentorWords,
  });
  const remove = async () => {
    const who = chosen.length === 1 ? 'this mentee' : `these ${chosen.length} mentees`;
    const sure = await confirm({
      title: `Remove ${who} from the meeting?`,
      message: 'They will no longer see it.',
      yes: 'Remove',
      no: 'Cancel',
    });
    if (sure) await removing.run(chosen);
  };

  const forChosen = (action: () => void) => () =>
    chosen.length > 0 ? action() : show(toast('Please select the mentee to perform action'));
  const mark = (action: Presence) => forChosen(() => void marking.run({ action, menteeIds: chosen }));
  const actions: MenuItem[] = [
    {
      label: 'Edit Meeting',
      icon: 'pencil-alt',
      onPress: () => void go('CreateMeeting', { meetingDetails: meeting }),
    },
    { label: 'Mark Present', icon: 'user-check', onPress: mark('Present') },
    { label: 'Mark Absent', icon: 'user-times', onPress: mark('Absent') },
    {
      label: 'Remove from Meeting',
      icon: 'user-minus',
      danger: true,
      onPress: forChosen(() => void remove()),
    },
    { label: 'Add Response', icon: 'comment-dots', onPress: forChosen(() => setResponding(true)) },
  ];

  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          label={chosen.length > 0 ? `Actions for ${chosen.length} Selected` : 'Actions'}
          onPress={() => setMenuOpen(true)}
        />
      }
    >
      <List
        {...called}
        rows={mentees}
        keyOf={({ menteeId }) => String(menteeId)}
        header={
          <View style={{ gap: space.medium }}>
            <PageTitle text={meeting.agenda} />
            <Card>
              <Status {...stateOf(meeting)} />
              <Text tone="quiet">
                {[dayOf(meeting) || meeting.date, timeText(meeting.time), meeting.duration]
                  .filter(Boolean)
                  .join(', ')}
              </Text>
              {!!meeting.remark && <Text>{meeting.remark}</Text>}
            </Card>
            <SearchField value={search} placeholder="Search by name" onChange={find} />
            {ids.length > 1 && (
              <Checkbox
                label="Select All"
                value={chosen.length === ids.length}
                onChange={(all) => setTicked(all ? ids : [])}
              />
            )}
          </View>
        }
        renderRow={(mentee) => {
          const id = String(mentee.menteeId);
          const isTicked = chosen.includes(id);
          return (
            <MenteeRow
              mentee={mentee}
              ticked={isTicked}
              onTick={() => setTicked(isTicked ? chosen.filter((one) => one !== id) : [...chosen, id])}
              onOpen={() => void go('MenteeResponse', { menteeDetails: mentee, meetingId })}
            />
          );
        }}
        empty={
          <EmptyState icon="users" text={search ? 'Nobody found.' : 'Nobody is called to this meeting.'} />
        }
      />
      <MenuSheet items={actions} label="Actions" open={menuOpen} onClose={() => setMenuOpen(false)} />
      <SharedResponse
        open={responding}
        meetingId={meetingId}
        mentees={mentees.filter(({ menteeId }) => chosen.includes(String(menteeId)))}
        questions={questions}
        onSaved={() => setTicked([])}
        onClose={() => setResponding(false)}
      />
      <ProgressDialog
        open={marking.running || removing.running}
        text={marking.running ? 'Updating Attendace...' : 'Removing mentees...'}
      />
    </Screen>
  );
}

interface RowProps {
  mentee: MeetingMentee;
  ticked: boolean;
  onTick: () => void;
  onOpen: () => void;
}

const MenteeRow = ({ mentee, ticked, onTick, onOpen }: RowProps) => (
  <Card style={styles.row}>
    <Pressable role="button" onPress={onOpen} style={styles.mentee}>
      <Avatar name={mentee.MenteeName} source={mentee.MenteeProfilePic} size={44} />
      <View style={styles.words}>
        <Text kind="heading">{mentee.MenteeName}</Text>
        <View style={styles.facts}>
          <Status {...presenceOf(mentee)} />
          <Text tone="quiet">{mentee.instituteShortName}</Text>
        </View>
      </View>
    </Pressable>
    <Pressable
      role="checkbox"
      aria-label={`Select ${mentee.MenteeName ?? 'mentee'}`}
      aria-checked={ticked}
      onPress={onTick}
      style={styles.box}
    >
      <CheckMark on={ticked} />
    </Pressable>
  </Card>
);

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  row: { flexDirection: 'row', padding: 0, gap: 0 },
  mentee: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.medium, padding: space.page },
  words: { flex: 1, gap: space.tiny },
  box: { width: touchSize + space.small, alignItems: 'center', justifyContent: 'center' },
});
