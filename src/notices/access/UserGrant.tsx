import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { plainText } from '@/basics';
import { Card, List, Screen, SearchField, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getUsers, postedBy, type UserCategoryAccess } from './requests';

/** The staff who may post notices. */
export default function UserGrant() {
  const [search, setSearch] = useState('');
  const list = usePagedList(getUsers(useAccount(), search));
  return (
    <Screen ownScroll>
      <List
        {...list}
        header={<SearchField placeholder="Search User" value={search} onChange={setSearch} />}
        renderRow={(user) => (
          <Card onPress={() => void go('viewUserDetails', { userDetails: user })}>
            <UserLine user={user} />
          </Card>
        )}
      />
    </Screen>
  );
}

/** A name, and how many notices the person has posted. */
export const UserLine = ({ user }: { user: UserCategoryAccess }) => (
  <View style={styles.row}>
    <Text kind="heading" style={styles.name}>
      {plainText(user.facultyName ?? '')}
    </Text>
    <View style={{ alignItems: 'center' }}>
      <Text kind="amount">{postedBy(user)}</Text>
      <Text kind="note" tone="quiet">
        Notices
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  name: { flex: 1, minWidth: 0 },
});
