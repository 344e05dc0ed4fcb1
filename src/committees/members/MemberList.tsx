/*
 * Lists the members of a committee, with a name search and a filter by access, and lets those with
 * the right add, edit or remove them. The filter is state of the screen and part of the list's
 * request, so a change leads to another request. The right to manage isn't in the member list; it
 * comes from a second load, of the committee's meetings for today. Until that has arrived, the
 * screen offers viewing alone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad, usePagedList } from '@/api';
import { confirm, personName, show, snackbar, writeDay } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  Choice,
  EmptyState,
  FilterRow,
  List,
  Menu,
  Screen,
  SearchField,
  Status,
  space,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { labelsIn, type Member } from '../records';
import {
  actionWords,
  call,
  committeeLists,
  getMeetingGroup,
  getMembers,
  type MemberFilter,
  membersAction,
  script,
} from '../requests';

/** Who belongs to a committee; whoever manages its members can change that. */
export default function MemberList() {
  const { committeeDeatils: committee } = useParams<'MemberList'>();
  const account = useAccount();
  // The search field and the access choice share this object. Each changes its own part through
  // the updater function, so neither overwrites what the other has just set.
  const [filter, setFilter] = useState<MemberFilter>({ search: '', rights: '' });
  const members = usePagedList(getMembers(account, committee.UniqueId, filter));
  // One's rights in a committee come with its meetings.
  const group = useLoad(getMeetingGroup(account, 'today', writeDay(new Date()), committee.UniqueId));
  // Compared with true because `value` is undefined while loading and after a failure; both then
  // count as not managing. It decides about the add button and, through `onEdit`, about the menu
  // on each card.
  const manages = group.value?.managesMembers === true;

  // `rowOf` names the member a removal belongs to, so that removals of different people can be
  // told apart. The committee's lists are among `changes` too, not just the member list, as a
  // removal touches both.
  const removing = useAction({
    rowOf: ({ memberId }: Member) => String(memberId),
    ask: ({ memberId }) =>
      call(script, 'removeMemberFromCommittee', {
        institute_id: [account.instituteId],
        committee_id: committee.UniqueId,
        member_ids: [memberId],
      }),
    mayRepeat: true,
    changes: [membersAction, ...committeeLists],
    done: ({ message }) => show(snackbar(message || 'The member is removed.', 'long')),
    words: actionWords,
  });
  // Asks first, with the person's name in the question, and starts the removal only after a yes.
  // The result isn't awaited here: `removing` reports it through `done` or its own words.
  const remove = async (member: Member) => {
    const sure = await confirm({
      title: 'Remove this member?',
      message: personName(member.fName, member.lName),
      yes: 'Remove',
      no: 'Cancel',
    });
    if (sure) void removing.run(member);
  };
  return (
    <Screen
      ownScroll
      footer={
        manages && (
          <Button
            full
            icon="plus"
            label="Add Member"
            onPress={() => void go('AddNewMember', { committeeDeatils: committee })}
          />
        )
      }
    >
      <List
        {...members}
        header={
          <View style={{ gap: space.small }}>
            <Text kind="heading">{`All members of ${committee.Title ?? ''}`}</Text>
            <SearchField
              placeholder="Search by member name"
              value={filter.search}
              onChange={(search) => setFilter((now) => ({ ...now, search }))}
            />
            <FilterRow>
              <Choice
                pill
                label="Access"
                placeholder="All"
                options={[
                  { value: 'manage_meeting', label: 'Manage Meeting' },
                  { value: 'manage_member', label: 'Manage Member' },
                  { value: 'manage_meeting,manage_member', label: 'Both' },
                ]}
                value={filter.rights || undefined}
                onChange={(rights) =>
                  setFilter((now) => ({ ...now, rights: rights as MemberFilter['rights'] }))
                }
                onClear={() => setFilter((now) => ({ ...now, rights: '' }))}
              />
            </FilterRow>
          </View>
        }
        renderRow={(member) => (
          <MemberCard
            member={member}
            onEdit={
              manages
                ? () => void go('EditMember', { memberDetails: member, committee_id: committee.UniqueId })
                : undefined
            }
            onRemove={() => void remove(member)}
          />
        )}
        empty={<EmptyState icon="users" text="No having any committee members." />}
      />
    </Screen>
  );
}

/**
 * The card knows nothing of rights: the list expresses them by handing over `onEdit` or leaving it
 * out.
 */
interface CardProps {
  member: Member;
  /** None for those who may only look. */
  onEdit?: () => void;
  /**
   * Required even for those who may only look, but it is reached solely through the menu, which
   * appears only together with `onEdit`.
   */
  onRemove: () => void;
}

/**
 * Shows what the record has and leaves out the rest: no line for an empty responsibility, none for
 * the validity if both dates are missing, no status without rights. With one date only, that date
 * stands alone, since `filter(Boolean)` drops the gap before the dash is put in.
 */
function MemberCard({ member, onEdit, onRemove }: CardProps) {
  const { fName, lName, committeeRole, responsibility, from_date, to_date, access } = member;
  const name = personName(fName, lName);
  // Several rights share one status, with commas between their labels.
  const rights = labelsIn(access);
  return (
    <Card>
      <View style={styles.head}>
        <Avatar name={name} />
        <View style={{ flex: 1 }}>
          <Text kind="heading">{name}</Text>
          <Text>{committeeRole}</Text>
        </View>
        {onEdit && (
          <Menu
            label={name}
            items={[
              { label: 'Edit', icon: 'pen', onPress: onEdit },
              { label: 'Remove', icon: 'trash', danger: true, onPress: onRemove },
            ]}
          />
        )}
      </View>
      {!!responsibility && <Text>{responsibility}</Text>}
      {(!!from_date || !!to_date) && (
        <Text tone="quiet">{`Validility : ${[from_date, to_date].filter(Boolean).join(' - ')}`}</Text>
      )}
      {rights.length > 0 && <Status word={rights.join(', ')} tone="blue" />}
    </Card>
  );
}

const styles = StyleSheet.create({ head: { flexDirection: 'row', alignItems: 'center', gap: space.medium } });
