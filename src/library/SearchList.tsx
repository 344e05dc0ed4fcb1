import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { listWith, type usePagedList } from '@/api';
import { EmptyState, List, Screen, SearchField, space } from '@/components';
import type { useLinkedInstitutes } from '@/institute';
import { Entries } from './Entries';

interface Props<Row> {
  /** With how many there are in all. */
  list: ReturnType<typeof usePagedList<Row, number>>;
  linked: ReturnType<typeof useLinkedInstitutes>;
  title: string;
  placeholder: string;
  search: string;
  onSearch: (search: string) => void;
  filters: ReactNode;
  /** Whether a filter leaves some out. */
  narrowed: boolean;
  emptyTitle: string;
  emptyText: string;
  renderRow: (row: Row) => ReactElement;
}

/** What the linked libraries hold, searched and narrowed. */
export function SearchList<Row>({ list, linked, search, ...props }: Props<Row>) {
  return (
    <Screen ownScroll>
      <List
        {...listWith(list, linked)}
        loading={list.loading || linked.loading}
        header={
          <View style={{ gap: space.small }}>
            <SearchField placeholder={props.placeholder} value={search} onChange={props.onSearch} />
            {props.filters}
            <Entries title={props.title} count={list.beside} />
          </View>
        }
        renderRow={props.renderRow}
        empty={
          <EmptyState
            icon="book"
            title={props.emptyTitle}
            text={
              props.narrowed || search
                ? 'We couldn’t find any results based on the filters you applied or search criteria.'
                : props.emptyText
            }
          />
        }
      />
    </Screen>
  );
}
