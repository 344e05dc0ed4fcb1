import { useLoad } from '@/api';
import { Button, Card, EmptyState, Loaded, ProgressBar, Row, Screen, Section, Text } from '@/components';
import { go, goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { type AssignedProfile, getCounts, getProfiles } from './requests';

/** How far one is: trainings, applications, interviews and the profiles to fill in. */
export default function PlacementDashboard() {
  const account = useAccount();
  const counts = useLoad(getCounts(account));
  const profiles = useLoad(getProfiles(account));
  const figures = [
    { label: 'My trainings', value: counts.value?.trainings, tab: 'Training' },
    { label: 'My Applied Opening', value: counts.value?.openings, tab: 'Opening' },
    { label: 'My Interviews', value: counts.value?.interviews, tab: 'Interview' },
  ];
  const refresh = () => void Promise.all([counts.refresh(), profiles.refresh()]);
  return (
    <Screen refreshing={counts.refreshing || profiles.refreshing} onRefresh={refresh}>
      <Text kind="title">{`Hey, ${account.firstName} !`}</Text>
      {figures.map(({ label, value, tab }) => (
        <Card key={tab} onPress={() => void goToTab(tab)}>
          <Row label={label} value={value} />
        </Card>
      ))}
      <Section title={`Placement Profile${profiles.value ? ` (${profiles.value.length})` : ''}`}>
        <Loaded load={{ ...profiles, refresh }} count={1}>
          {(all) =>
            all.length > 0 ? (
              all.map((profile) => <ProfileCard key={profile.profileId} profile={profile} />)
            ) : (
              <EmptyState icon="id-card" text="Unfortunately, placement profile is not assigned to you." />
            )
          }
        </Loaded>
      </Section>
    </Screen>
  );
}

function ProfileCard({ profile }: { profile: AssignedProfile }) {
  const percent = Math.min(Number(profile.percentage) || 0, 100);
  return (
    <Card>
      <Text kind="heading">{profile.profileName}</Text>
      {!!profile.profileDescription && <Text tone="quiet">{profile.profileDescription}</Text>}
      <ProgressBar value={percent / 100} label={profile.profileName} />
      <Text tone="quiet">{`${percent}%`}</Text>
      <Button
        full
        kind="tint"
        label={percent === 100 ? 'Modify Profile' : 'Complete Profile'}
        onPress={() => void go('completeProfile', profile)}
      />
    </Card>
  );
}
