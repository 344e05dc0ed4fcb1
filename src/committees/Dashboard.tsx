import { useLoad } from '@/api';
import { writeDay } from '@/basics';
import { Button, Loaded, Screen, Section, Text } from '@/components';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { AddButtons } from './AddButtons';
import { CommitteeCard } from './committee/CommitteeCard';
import { MeetingGroups } from './meetings/MeetingGroups';
import { getOwnCommittees, reloadMeetingGroups } from './requests';

const shown = 4;

/** One's committees, and their meetings around today. */
export default function Dashboard() {
  const account = useAccount();
  const committees = useLoad(getOwnCommittees(account, 10));
  const refresh = () => {
    void reloadMeetingGroups();
    return committees.refresh();
  };
  return (
    <Screen refreshing={committees.refreshing} onRefresh={refresh} footer={<AddButtons />}>
      <Section
        title="Committees"
        action={
          !!committees.value?.length && (
            <Button kind="plain" label="View All" onPress={() => void goToTab('CommiteeScreen')} />
          )
        }
      >
        <Loaded load={{ ...committees, refresh }} count={1}>
          {(all) =>
            all.length > 0 ? (
              all
                .slice(0, shown)
                .map((committee) => <CommitteeCard key={committee.UniqueId} committee={committee} />)
            ) : (
              <Text tone="quiet">You don’t belong to a committee yet.</Text>
            )
          }
        </Loaded>
      </Section>
      <MeetingGroups today={writeDay(new Date())} />
    </Screen>
  );
}
