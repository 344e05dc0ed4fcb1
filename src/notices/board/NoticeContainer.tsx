/*
 * Shows the notice board as a paged list steered by one filter. The search field, the filter row
 * and the two header buttons all change that filter, and the list is requested from its current
 * state. What differs between kinds of account, such as the empty text, the filters on offer, the
 * page a notice opens and the staff footer, comes from the reader entry for the account's kind.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { colors, EmptyState, HeaderButton, List, Screen, SearchField, space } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { NoticeCard } from '../NoticeCard';
import { NoticeFilters, useNoticeFilter } from '../NoticeFilters';
import { readers } from '../readers';
import { getNotices } from '../requests';
import { useBookmark } from '../useBookmark';
import { StaffActions } from './StaffActions';

/** The notices that are meant for the reader; a parent sees those of the chosen child. */
export default function NoticeContainer() {
  const account = useAccount();
  // Picked by the kind of account, so a difference between readers belongs in that table and not
  // in a condition here.
  const reader = readers[account.kind];
  const navigation = useNavigation();
  const filters = useNoticeFilter();
  const { filter, change } = filters;
  const list = usePagedList(getNotices(account, filter));
  const bookmark = useBookmark();
  const { filter_bookmark: bookmarked, filter_unread: unread } = filter;

  // With the unread filter off and list.beside at 3, the bell is labelled "Unread notices, 3" and
  // carries the count 3. With the filter on, the count is left out, as the list itself then shows
  // those notices.
  const switches = (
    <View style={{ flexDirection: 'row', marginRight: -space.small }}>
      <HeaderButton
        icon="bookmark"
        label="Bookmarked notices"
        on={bookmarked}
        onPress={() => change({ filter_bookmark: !bookmarked })}
      />
      <HeaderButton
        icon="bell"
        label={unread ? 'Unread notices' : `Unread notices, ${list.beside ?? 0}`}
        on={unread}
        color={colors.red}
        count={unread ? undefined : list.beside}
        onPress={() => change({ filter_unread: !unread })}
      />
    </View>
  );
  // The buttons live in the navigator's header, outside this tree, and must be handed over again
  // when they change. With old ones a second press would repeat the first, since each handler
  // negates the value it was created with.
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => switches }), [navigation, switches]);

  // StaffActions is mounted only for readers who can manage notices, so its request for rights
  // isn't sent for the others.
  return (
    <Screen ownScroll footer={reader.canManage && <StaffActions />}>
      <List
        {...list}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search notice by title"
              value={filter.filter_title}
              onChange={(filter_title) => change({ filter_title })}
            />
            <NoticeFilters filters={filters} nextCategory={reader.nextCategory} byPoster={reader.byPoster} />
          </View>
        }
        renderRow={(notice) => (
          <NoticeCard
            notice={notice}
            onBookmark={() => bookmark(notice)}
            onOpen={() =>
              void go(reader.opens, {
                notice,
                admin: false,
                noticeId: notice.noticeId,
              })
            }
          />
        )}
        empty={<EmptyState icon="bullhorn" text={reader.emptyText} />}
      />
    </Screen>
  );
}
