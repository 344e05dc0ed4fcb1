import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { readNow, useAction, useLoad } from '@/api';
import { confirm, formatDate, show, snackbar, writeDay } from '@/basics';
import { Card, Menu, PageTitle, ProgressDialog, Row, Screen, Status, Text } from '@/components';
import { go, goBack, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { MeetingGroups } from '../meetings/MeetingGroups';
import { levelText } from '../records';
import { actionWords, call, committeeLists, getCommittee, reloadMeetingGroups, script } from '../requests';

/** One committee with its meetings and the way to its members. */
export default function CommitteeDetails() {
  const { committeeDeatils: given } = useParams<'CommitteeDetails'>();
  const account = useAccount();
  const load = useLoad(getCommittee(account, given));
  const committee = { ...given, ...load.value };
  const navigation = useNavigation();
  const deleting = useAction({
    ask: () =>
      call(script, 'deleteCommittee', {
        institute_id: account.instituteId,
        committee_ids: [committee.UniqueId],
      }),
    // Asked again, the portal would delete nothing, as if there were members.
    arrived: async () =>
      (await readNow(getCommittee(account, committee))) ? undefined : { deletedCommitteesCount: 1 },
    changes: committeeLists,
    accept: ({ success, deletedCommitteesCount }) =>
      success === 'true' && Number(deletedCommitteesCount) !== 0,
    done: () => show(snackbar('Committee Deleted Successfully!')),
    opens: () => void goBack(),
    words: {
      ...actionWords,
      failed: (message, { deletedCommitteesCount }) =>
        Number(deletedCommitteesCount ?? 1) === 0
          ? snackbar(
              "Cannot delete committee as it contains members. To delete committee, delete it's members first.",
              'long',
            )
          : actionWords.failed(message),
    },
  });
  const remove = async () => {
    const sure = await confirm({
      title: 'Delete this committee?',
      message: committee.Title ?? '',
      yes: 'Delete',
      no: 'Cancel',
    });
    if (sure) void deleting.run();
  };
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Menu
          label="Committee"
          items={[
            {
              label: 'Edit',
              icon: 'pen',
              onPress: () => void go('EditCommitteee', { committeeDeatils: committee }),
            },
            { label: 'Delete', icon: 'trash', danger: true, onPress: () => void remove() },
          ]}
        />
      ),
    });
  });
  const {
    Title = '',
    Description,
    AcademicYearText,
    MinimumMembers,
    MaximumMembers,
    membersCount,
  } = committee;
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={() => {
        void reloadMeetingGroups();
        return load.refresh();
      }}
    >
      <PageTitle text={Title} />
      <Card>
        <Status word={levelText(committee)} tone="blue" />
        {!!Description && <Text>{Description}</Text>}
        <Row label="Academic Year" value={AcademicYearText} />
        <Row label="Formed On" value={formatDate(committee.FormationDate, 'DD MMM YY')} />
        <Row label="Min Members" value={MinimumMembers} />
        <Row label="Max Members" value={MaximumMembers} />
      </Card>
      <Card onPress={() => void go('MemberList', { committeeDeatils: committee })}>
        <Text kind="heading">Committee Members</Text>
        <Text tone="blue">{`${membersCount ?? 0} Members`}</Text>
      </Card>
      <MeetingGroups today={writeDay(new Date())} committee={committee.UniqueId} />
      <ProgressDialog open={deleting.running} text="Deleting the committee ..." />
    </Screen>
  );
}
