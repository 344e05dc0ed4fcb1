/*
 * Shows a mentor's mentees as a paged list with a search field above it. The search text is held
 * here and goes into the request, so the portal does the filtering and not the screen. Pressing a
 * card opens MenteeDetails with the whole mentee as its parameter.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { Avatar, Card, EmptyState, List, Screen, SearchField, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import type { Mentee } from './records';
import { getMentees } from './requests';

/** A mentor's mentees; each leads to the learner's record. */
export default function Mentees() {
  const account = useAccount();
  const [search, setSearch] = useState('');
  // The request is built on each render from the current text, so typing changes which list is
  // asked for.
  const mentees = usePagedList(getMentees(account, search));
  return (
    <Screen ownScroll>
      <List
        {...mentees}
        header={<SearchField value={search} placeholder="Search by name" onChange={setSearch} />}
        renderRow={(mentee) => <MenteeCard mentee={mentee} />}
        empty={<EmptyState icon="users" text={search ? 'Nobody found.' : 'No mentees assigned yet.'} />}
      />
    </Screen>
  );
}

/**
 * Only the name and picture are handed on without a check; the status and the duration take no
 * room when they are missing.
 */
function MenteeCard({ mentee }: { mentee: Mentee }) {
  const { mentee_name, profilePic, duration, status = '', instituteShortName } = mentee;
  // Just these two spellings count as active and show green; any other word shows red. A missing
  // status becomes '' and shows no mark at all.
  const isActive = ['Active', 'active'].includes(status);
  return (
    <Card
      onPress={() => void go('MenteeDetails', { menteeDetails: mentee })}
      style={{ flexDirection: 'row', gap: space.medium }}
    >
      <Avatar name={mentee_name} source={profilePic} size={48} />
      <View style={styles.words}>
        <Text kind="heading" numberOfLines={2}>
          {mentee_name}
        </Text>
        <View style={styles.line}>
          {!!status && <Status word={status} tone={isActive ? 'green' : 'red'} />}
          <Text tone="quiet" style={{ flex: 1 }}>
            {instituteShortName}
          </Text>
        </View>
        {!!duration && <Text kind="note" tone="quiet">{`From ${duration}`}</Text>}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1, gap: space.tiny },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
