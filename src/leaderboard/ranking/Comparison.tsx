import { StyleSheet, View } from 'react-native';
import { personName, sameId } from '@/basics';
import { Avatar, Card, colors, Icon, space, Text } from '@/components';
import { ahead, type Ranker, rankOf } from './rankers';

/** The learner on the left, another on the right, and their ranks between them; the better one is bold. */
export function Comparison({ me, other }: { me: Ranker; other: Ranker }) {
  if (sameId(me.userId, other.userId))
    return (
      <Card>
        <Text tone="quiet" center>
          No Data
        </Text>
      </Card>
    );
  const first = ahead(me, other);
  return (
    <Card style={styles.pair}>
      <Person {...me} />
      <Text
        kind="title"
        center
        accessibilityLabel={`Ranks ${rankOf(me) ?? 'none'} and ${rankOf(other) ?? 'none'}`}
      >
        <Text kind="title" style={first !== 'me' && styles.behind}>
          {rankOf(me) ?? '–'}
        </Text>
        <Text kind="title" style={styles.behind}>
          {' : '}
        </Text>
        <Text kind="title" style={first !== 'other' && styles.behind}>
          {rankOf(other) ?? ''}
        </Text>
      </Text>
      <Person {...other} />
    </Card>
  );
}

function Person({ firstName, lastName, profilePhoto, streamName, Points = 0 }: Ranker) {
  const name = personName(firstName, lastName);
  return (
    <View style={styles.person}>
      <Avatar name={name} source={profilePhoto} size={48} />
      <Text kind="strong" center style={styles.words}>
        {name}
      </Text>
      {!!streamName && (
        <Text kind="note" tone="quiet" center style={styles.words}>
          {streamName}
        </Text>
      )}
      <View style={styles.points}>
        <Text kind="strong">{Points}</Text>
        <Icon name="trophy" size={14} color={colors.amber} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', alignItems: 'center' },
  person: { flex: 1, minWidth: 0, alignItems: 'center', gap: space.tiny },
  words: { width: '100%' },
  points: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  behind: { fontWeight: '400' },
});
