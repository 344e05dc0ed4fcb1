import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Avatar, Button, Card, CardHead, EmptyState, Figures, List, Screen, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getReferrals, type Referral, stateOf } from './referrals';

/** Institutes that one has recommended the system to. */
export default function ReferralDashboard() {
  const referrals = useLoad(getReferrals(useAccount()));
  const rows = referrals.value ?? [];
  const countOf = (wanted: string) => rows.filter(({ status }) => status === wanted).length;
  const rewarded = countOf('Rewarded');
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Reference" onPress={() => void go('AddReferral')} />}
    >
      <List
        rows={rows}
        keyOf={({ unique_id }) => String(unique_id)}
        loading={referrals.loading}
        failed={referrals.failed}
        refresh={referrals.refresh}
        refreshing={referrals.refreshing}
        header={
          rows.length > 0 ? (
            <View style={{ gap: space.medium }}>
              <Card>
                <Figures
                  figures={[
                    { label: 'Organization Referred', value: rows.length },
                    rewarded > 0
                      ? { label: 'Organization Rewarded', value: rewarded }
                      : { label: 'Yet to Reward', value: rows.length - countOf('Declined') },
                  ]}
                />
              </Card>
              <Text kind="heading">Referred Organization</Text>
            </View>
          ) : undefined
        }
        renderRow={(referral) => <ReferralCard referral={referral} />}
        empty={
          <EmptyState
            icon="gift"
            title="Don't Miss Out!"
            text="Exclusive rewards waiting for you. Tap the button below to refer an interested organization and unlock your benefits."
          />
        }
      />
    </Screen>
  );
}

const ReferralCard = ({ referral }: { referral: Referral }) => (
  <Card onPress={() => void go('ReferralDetails', { referralDetails: referral })}>
    <CardHead title={referral.institute_name} status={stateOf(referral)} />
    <View style={styles.line}>
      <Avatar name={referral.user_first_name} size={32} />
      <Text style={{ flex: 1 }}>{referral.user_first_name}</Text>
    </View>
    <Text kind="note" tone="quiet">
      {referral.readableReferred_on}
    </Text>
  </Card>
);

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
