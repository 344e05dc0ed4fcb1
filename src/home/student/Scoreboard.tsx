import { Image, Pressable, StyleSheet, View } from 'react-native';
import { personName } from '@/basics';
import {
  Avatar,
  Card,
  colors,
  corners,
  Icon,
  Skeleton,
  space,
  Text,
  touchSize,
  useNarrow,
} from '@/components';
import arrow from '@/images/facultyHomeScreen/rightArrow.png';
import { rankOf } from '@/leaderboard';
import { go } from '@/navigation';
import type { Ranker } from '../rankers';
import type { HomeData } from './useHomeData';

/** The learner beside the one just ahead; nothing where nobody else is ranked. Its place is kept for the first answer. */
export function Scoreboard({ ranking }: Pick<HomeData, 'ranking'>) {
  if (ranking.loading && !ranking.endedAt) return <Skeleton height={height} />;
  const [first, second] = ranking.value ?? [];
  if (!first || !second) return null;
  return (
    <Card style={{ minHeight: height }}>
      <Text kind="heading">Green Credits Scoreboard!</Text>
      <View style={styles.pair}>
        <Person {...first} />
        <View style={styles.rank}>
          <Text tone="quiet">Rank</Text>
          <Text kind="heading">{`${rankOf(first) ?? '-'} : ${rankOf(second) ?? '-'}`}</Text>
        </View>
        <Person {...second} />
      </View>
      <View style={styles.boost}>
        <Text tone="quiet" style={styles.words}>
          Boost your green credit score
        </Text>
        <Pressable
          role="button"
          aria-label="Leaderboard"
          onPress={() => void go('LeaderBoardDashBoard')}
          style={styles.more}
        >
          <Image source={arrow} style={styles.arrow} />
        </Pressable>
      </View>
    </Card>
  );
}

function Person({ firstName, lastName, Points }: Ranker) {
  const names = [personName(firstName), personName(lastName)].filter(Boolean);
  const narrow = useNarrow();
  return (
    <View style={[styles.person, narrow && { minWidth: '100%' }]}>
      <Avatar name={names.join(' ')} size={48} />
      <Text kind="strong" center style={styles.name}>
        {names.join('\n')}
      </Text>
      <View style={styles.points}>
        <Text>{Points}</Text>
        <Icon name="trophy" size={14} color={colors.amber} />
      </View>
    </View>
  );
}

const height = 240;

const styles = StyleSheet.create({
  pair: {
    flexGrow: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
  },
  person: { flex: 1, alignItems: 'center', gap: space.tiny },
  name: { width: '100%' },
  points: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  rank: {
    alignItems: 'center',
    paddingHorizontal: space.page,
    paddingVertical: space.small,
    borderRadius: corners.control,
    backgroundColor: colors.ground,
  },
  boost: { flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1 },
  more: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  arrow: { width: 40, height: 40 },
});
