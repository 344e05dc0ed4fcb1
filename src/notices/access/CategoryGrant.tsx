import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { plainText } from '@/basics';
import { Button, Card, EmptyState, List, Screen, SearchField, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import type { NoticeCategory } from '../requests';
import { getCategories } from './requests';

/** All categories of notices, to change them and the rights in them. */
export default function CategoryGrant() {
  const [search, setSearch] = useState('');
  const list = usePagedList(getCategories(useAccount(), search));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Category" onPress={() => void go('addNewCategory')} />}
    >
      <List
        {...list}
        header={<SearchField placeholder="Search Category" value={search} onChange={setSearch} />}
        renderRow={(category) => <CategoryCard category={category} />}
        empty={
          <EmptyState
            icon="folder-open"
            text="No category added yet. Please click on 'Add Category' to add the category."
          />
        }
      />
    </Screen>
  );
}

export const statusMark = (status?: string) =>
  status === 'Active'
    ? ({ word: 'Active', tone: 'green' } as const)
    : ({ word: status || 'Inactive', tone: 'quiet' } as const);

function CategoryCard({ category }: { category: NoticeCategory }) {
  const { title = '', noticecount = 0, description, status } = category;
  const name = `${plainText(title)} (${noticecount})`;
  const mark = statusMark(status);
  return (
    <Card onPress={() => void go('viewcategory', { category })}>
      <View style={styles.row}>
        <Text kind="heading" style={styles.name}>
          {name}
        </Text>
        <Status {...mark} />
      </View>
      {!!description && <Text tone="quiet">{plainText(description).slice(0, 40)}</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  name: { flex: 1, minWidth: 0 },
});
