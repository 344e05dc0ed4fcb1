import { StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { personName } from '@/basics';
import { Avatar, Button, Card, colors, Icon, Section, Skeleton, space, Text } from '@/components';
import { rankOf } from '@/leaderboard';
import { go } from '@/navigation';
import type { Ranker } from '../rankers';
import type { MonthlyRanking } from './requests';

/** The member's place this month, beside those nearby. */
export function Ranking({ load }: { load: Load<MonthlyRanking> }) {
  const { rankers = [], rank } = load.value ?? {};
  if (load.loading) return <Skeleton height={176} />;
  if (rankers.length === 0) return null;
  return (
    <Section
      title="Leaderboard"
      action={<Button kind="plain" label="View All" onPress={() => void go('FacultyLeaderBaordDashboard')} />}
    >
      <Card>
        {rank !== undefined && <Text kind="strong">{`Your rank this month: ${rank}`}</Text>}
        {rankers.map((ranker) => (
          <Row key={`${ranker.rank} ${ranker.firstName} ${ranker.lastName}`} {...ranker} />
        ))}
      </Card>
    </Section>
  );
}

function Row({ firstName, lastName, Points, rank }: Ranker) {
  const name = personName(firstName, lastName);
  return (
    <View style={styles.row}>
      <Text kind="heading" center style={styles.rank}>
        {rankOf({ rank })}
      </Text>
      <Avatar name={name} />
      <Text style={styles.name}>{name}</Text>
      <Text kind="strong">{Points}</Text>
      <Icon name="trophy" size={14} color={colors.amber} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  rank: { minWidth: 24 },
  name: { flex: 1, minWidth: 72 },
});
