import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import {
  Avatar,
  Card,
  colors,
  EmptyState,
  Icon,
  List,
  Screen,
  Status,
  space,
  Tabs,
  Text,
} from '@/components';
import { useAccount } from '@/storage';
import { getHistory, type HistoryEntry, noMore, type Whose } from './requests';

const tabs = [
  { name: 'PeersCredit', label: 'Peer’s Credits', render: () => <History whose="peers" /> },
  { name: 'MyCredit', label: 'My Credits', render: () => <History whose="own" /> },
];

/** Every credit that was earned or taken away, by others and by the user. */
export default function CreditHistory() {
  return <Tabs swipes tabs={tabs} />;
}

function History({ whose }: { whose: Whose }) {
  const account = useAccount();
  const history = usePagedList(getHistory(account, whose));
  const end = noMore(account);
  return (
    <Screen ownScroll>
      <List
        {...history}
        renderRow={(entry) => <EntryCard entry={entry} />}
        endText={history.complete ? end : undefined}
        empty={<EmptyState icon="history" text={end} />}
      />
    </Screen>
  );
}

function EntryCard({ entry }: { entry: HistoryEntry }) {
  const { details, studentName, facultyName, moduleName, operation, points, type, pointAddedOn } = entry;
  const name = studentName ?? facultyName;
  const isEarned = operation === 'ADD';
  const tone = isEarned ? 'green' : 'red';
  return (
    <Card>
      <View style={styles.row}>
        <Avatar name={name} />
        <View style={styles.words}>
          <Text kind="strong">{details}</Text>
          <Text tone="quiet">{[name, pointAddedOn].filter(Boolean).join(' · ')}</Text>
        </View>
      </View>
      <View style={styles.row}>
        <View style={styles.words}>{!!moduleName && <Status word={moduleName} tone="blue" />}</View>
        <View style={styles.points}>
          <Icon
            name={isEarned ? 'arrow-up' : 'arrow-down'}
            size={12}
            color={colors[tone]}
            label={isEarned ? 'Earned' : 'Taken away'}
          />
          <Text kind="strong" tone={tone}>
            {`${points ?? ''}${type ? `(${type})` : ''}`}
          </Text>
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, minWidth: 0 },
  points: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
