import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLastKnown, useLoad } from '@/api';
import { decodedName, personName, sameId, show, toast } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  ErrorState,
  Figure,
  Filters,
  List,
  Screen,
  Skeleton,
  space,
  Text,
} from '@/components';
import { photo, semester, useAccount, useStored } from '@/storage';
import { Boost } from './Boost';
import { Comparison } from './Comparison';
import type { Ranker } from './rankers';
import { getRanking, reevaluate, reevaluating, type Scope } from './requests';

const scopes: { value: Scope; label: string }[] = [
  { value: 'classwise', label: 'Classwise' },
  { value: 'institutewise', label: 'Institute wise' },
];

const boost = 'boost';

/** The month's ranking: the learner beside each of the others, and how to earn more. */
export default function LearnerDashboard() {
  const account = useAccount();
  const [scope, setScope] = useState<Scope>('classwise');
  const ranking = useLoad(getRanking(account, scope));
  const me = useMe(ranking.value);
  const counting = useAction({
    ...reevaluating,
    ask: () => reevaluate(account),
    done: () => show(toast('Re-evaluation Successful.')),
  });
  const rankers = ranking.value ?? [];
  return (
    <Screen ownScroll>
      <List<Ranker | typeof boost>
        rows={[...rankers, boost]}
        keyOf={(row) => (row === boost ? boost : String(row.userId))}
        refreshing={ranking.refreshing}
        refresh={ranking.refresh}
        header={
          <View style={{ gap: space.medium }}>
            <Card>
              <View style={styles.me}>
                <Avatar size={64} name={personName(me.firstName, me.lastName)} source={me.profilePhoto} />
                <View style={styles.words}>
                  <Text kind="heading">{personName(me.firstName, me.lastName)}</Text>
                  <Figure value={me.Points} failed={ranking.failed} />
                  <Text kind="note" tone="quiet">
                    Credit points
                  </Text>
                </View>
              </View>
              <Button
                kind="tint"
                icon="sync"
                label="Re-evaluate"
                loading={counting.running}
                onPress={() => void counting.run()}
              />
            </Card>
            <Filters label="Ranking" options={scopes} value={scope} onChange={setScope} />
            {rankers.length > 1 && (
              <Text kind="heading" role="heading">
                Top green credits rankers
              </Text>
            )}
            {ranking.loading && <Skeleton count={2} />}
            {ranking.failed && !ranking.value && <ErrorState onRetry={ranking.refresh} />}
            {ranking.value?.length === 0 && (
              <Card>
                <Text center>The list of rankers is currently empty.</Text>
              </Card>
            )}
          </View>
        }
        renderRow={(row) => (row === boost ? <Boost /> : <Comparison me={me} other={row} />)}
      />
    </Screen>
  );
}

/** The learner as ranked last; who isn't ranked has no points and no rank. */
function useMe(current: Ranker[] | undefined): Ranker {
  const { userId } = useAccount();
  const stored = useStored();
  const ranking = useLastKnown(current);
  const ranked = ranking?.find((one) => sameId(one.userId, userId));
  const { studentData } = stored;
  return {
    userId,
    firstName: ranked ? ranked.firstName : decodedName(studentData?.firstName),
    lastName: ranked ? ranked.lastName : decodedName(studentData?.lastName),
    profilePhoto: photo(stored, ranked?.profilePhoto),
    Points: ranked?.Points ?? (ranking && 0),
    rank: ranked?.rank,
    streamName: semester(stored).streamName,
  };
}

const styles = StyleSheet.create({
  me: { flexDirection: 'row', alignItems: 'center', gap: space.page },
  words: { flex: 1, minWidth: 0 },
});
