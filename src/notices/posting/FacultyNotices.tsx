import { useState } from 'react';
import { View } from 'react-native';
import { findRow, isDone, useAction, usePagedList } from '@/api';
import { idsIn, personName, sameId } from '@/basics';
import { Button, Dialog, EmptyState, List, Menu, ResultDialog, Screen, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount, useStored } from '@/storage';
import { noFilter } from '../filter';
import { NoticeCard } from '../NoticeCard';
import { NoticeFilters, useNoticeFilter } from '../NoticeFilters';
import { type NoticeItem, titleOf } from '../notice';
import { noticeLists } from '../requests';
import { answerOr } from '../words';
import { deleteNotice, getOwnNotices } from './requests';

/** The notices that the member of staff has posted, and what can be done with them. */
export default function FacultyNotices() {
  const account = useAccount();
  const { firstName, lastName } = useStored().facultyData ?? {};
  const filters = useNoticeFilter();
  const list = usePagedList(getOwnNotices(account, filters.filter));
  const [asked, setAsked] = useState<NoticeItem>();
  const [deleted, setDeleted] = useState<string>();

  const deleting = useAction<NoticeItem>({
    rowOf: ({ noticeId }) => String(noticeId),
    ask: ({ noticeId }) => deleteNotice(account, noticeId),
    arrived: async ({ noticeId }) => {
      const left = await findRow(getOwnNotices(account, noFilter), (one) => sameId(one.noticeId, noticeId));
      return left ? undefined : { message: 'The notice has been deleted.' };
    },
    accept: isDone,
    changes: noticeLists,
    done: ({ message }, notice) => {
      list.remove(notice);
      setAsked((now) => (now === notice ? undefined : now));
      setDeleted(message ?? '');
    },
    words: answerOr('short'),
  });

  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="New Notice" onPress={() => void go('addNewNotice')} />}
    >
      <List
        {...list}
        header={
          <View style={{ gap: space.small }}>
            <Text kind="heading">{`Notices by ${personName(firstName, lastName)}`}</Text>
            <NoticeFilters filters={filters} nextCategory={(_, tapped) => tapped} active />
          </View>
        }
        renderRow={(notice) => {
          const { noticeId } = notice;
          const departments = idsIn(notice.departmentIdArray);
          return (
            <NoticeCard
              notice={notice}
              onOpen={() => void go('viewnotice', { notice, admin: true, noticeId })}
              menu={
                <Menu
                  label={`Change ${titleOf(notice)}`}
                  items={[
                    {
                      label: 'Edit Notice Details',
                      icon: 'pen',
                      onPress: () => void go('editBasicDetails', { notice }),
                    },
                    {
                      label: 'Edit Assignees',
                      icon: 'users',
                      onPress: () => void go('editAssignees', { noticeId, departments }),
                    },
                    {
                      label: 'Delete',
                      icon: 'trash',
                      danger: true,
                      onPress: () => setAsked(notice),
                    },
                  ]}
                />
              }
            />
          );
        }}
        empty={<EmptyState icon="bullhorn" text="There are no Notices Posted." />}
      />
      <Dialog
        open={asked !== undefined}
        onClose={() => setAsked(undefined)}
        title="Delete Notice"
        message="Are you sure, Do You want to delete the notice?"
        action={{
          label: 'Delete',
          loading: deleting.running,
          onPress: () => asked && void deleting.run(asked),
        }}
        cancel={{ label: 'Cancel', onPress: () => setAsked(undefined) }}
      />
      <ResultDialog
        open={deleted !== undefined}
        title="Success"
        text={deleted}
        onClose={() => setDeleted(undefined)}
      />
    </Screen>
  );
}
