/*
 * Gives chosen people a role, a validity and rights in a committee, or changes these for one
 * member. `memberDetails` in the route's parameters decides which: with it the member is updated,
 * without it everybody in `emp`, `student` and `external` is added. The chosen people live in the
 * parameters, outside the form's values, and `send` joins the two just before saving. After an
 * addition whose outcome has to be looked up, the member lists from before and after are compared.
 */
import { useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { allRows, findRow, useAction } from '@/api';
import { formatDate, isSameText, listIn, mayLose, sameId, show, snackbar } from '@/basics';
import { Button, Checkbox, DateField, Screen, Section, Text, TextField } from '@/components';
import { closeScreen, go, useForm, useLeaveQuestion } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { type Committee, type Member, rightsOf, rightsToSend } from '../records';
import { actionWords, call, committeeLists, getMembers, membersAction, script } from '../requests';
import type { ChosenMembers } from './chosen';

interface Form {
  role: string;
  responsibility: string;
  from: string;
  to: string;
  meetings: boolean;
  members: boolean;
}

const meetingsText =
  'By giving this access user can create meeting , edit meeting , reschedule meeting , upload MOM and upload photos.';
const membersText =
  "By giving this access user can add member , edit member's role and responsibility , remove member from committee and give access to manage meeting and manage member.";

const notAdded = {
  title: 'Leave without adding them?',
  message: 'Whom you have chosen isn’t in the committee yet.',
  yes: 'Leave',
  no: 'Stay',
} as const;

interface Params extends Partial<ChosenMembers> {
  committeeDeatils?: Committee;
  committee_id?: Id;
  memberDetails?: Member;
}

/**
 * The dates are brought to year, month, day, the shape in which the check below compares them. A
 * new member starts with neither right.
 */
const startOf = (member?: Member): Form => ({
  role: member?.role ?? '',
  responsibility: member?.responsibility ?? '',
  from: formatDate(member?.from_date_raw, 'YYYY-MM-DD'),
  to: formatDate(member?.to_date_raw, 'YYYY-MM-DD'),
  ...(member ? rightsOf(member) : { meetings: false, members: false }),
});

/** Makes people members of a committee, or changes what one of them does there. */
export default function MemberForm() {
  // The route's own name is needed at the end, to close the screen under the name it was opened
  // with.
  const { name, params } = useRoute();
  // `chosen` is what remains after the three named parameters; it goes back to the selection
  // screen, so that people picked earlier come along.
  const { committeeDeatils: committee, committee_id, memberDetails: member, ...chosen } = params as Params;
  const { emp = [], student = [], external = [] } = chosen;
  const count = emp.length + student.length + external.length;
  const account = useAccount();
  const { instituteId, userId } = account;
  const form = useForm<Form>({
    start: startOf(member),
    // Year-first dates with padded numbers sort as text just as they do in time. One day may be
    // both first and last, and either date may be empty.
    check: ({ role, from, to }) => ({
      role: role ? undefined : 'Please enter role',
      to: from && to && to < from ? 'The last day lies before the first one.' : undefined,
    }),
  });
  // A ref, because the leave question must see the new value in the same run of `done`, before
  // another render.
  const isAdded = useRef(false);
  // `form.changed` knows nothing of the chosen people. This covers the case where somebody has
  // picked them but typed nothing yet.
  useLeaveQuestion(count > 0 && !form.changed, notAdded, () => !isAdded.current);
  const committeeId = committee?.UniqueId ?? committee_id ?? '';
  // Unfiltered, since the searches below must find a member whatever the role or rights.
  const everybody = getMembers(account, committeeId, { search: '', rights: '' });
  const saving = useAction<Form & ChosenMembers, Id[]>({
    // Without a member, or when the member isn't found any more, the values go on as they are.
    // Otherwise the chosen people are kept by spreading `values` first.
    latest: async (values) => {
      const now = member && (await findRow(everybody, ({ memberId }) => sameId(memberId, member.memberId)));
      return now ? { ...values, ...form.onTop(startOf({ ...member, ...now })) } : values;
    },
    // The three groups differ in shape: employees go as JSON text, students and external people as
    // plain arrays.
    ask: ({ role, responsibility, from, to, meetings, members, emp, student, external }) => {
      const common = {
        committee_id: committeeId,
        committee_role: role,
        responsibility,
        from_date: from,
        to_date: to,
        member_granted_access: rightsToSend({ meetings, members }),
      };
      return member
        ? call(script, 'updateCommitteeMemberDetails', {
            ...common,
            institute_id: instituteId,
            member_ids: [member.memberId],
            updated_by: userId,
          })
        : call(script, 'assignCommitteeToMember', {
            ...common,
            institute_id: instituteId,
            member_data: JSON.stringify(emp),
            student_data: student,
            external_data: external,
            assigned_by: userId,
          });
    },
    // A reply can say 'true' and still report that the committee would grow too large; that counts
    // as a failure.
    accept: ({ success, breakingMaximumMembersLimit }) =>
      success === 'true' && breakingMaximumMembersLimit !== 'yes',
    mayRepeat: member !== undefined,
    // Asked again, the portal would call those whom it has just added members already.
    ...(!member && {
      before: async () => (await allRows(everybody)).map(({ memberId }) => memberId),
      // Counts rows that weren't there before, belong to a chosen person and have the role sent.
      // If three were chosen and two such rows are new, the result is 2, under the same name as in
      // the portal's reply, so `done` can read either. No new row gives undefined.
      arrived: async ({ role, emp, student, external }: Form & ChosenMembers, before: Id[]) => {
        const ids = [...emp.map(({ faculty_id }) => faculty_id), ...student, ...external];
        const added = (await allRows(everybody)).filter(
          ({ memberId, userId, ...one }) =>
            !before.some((id) => sameId(id, memberId)) &&
            ids.some((id) => sameId(id, userId)) &&
            isSameText(one.role, role),
        );
        return added.length > 0 ? { addedMembersCount: added.length } : undefined;
      },
    }),
    changes: [membersAction, ...committeeLists],
    // Some of the people may be refused as duplicates while others are added. Their names are
    // shown first; if nobody was added, the form stays open and unsaved. With three chosen and one
    // a member already, a count of 2 goes on to the end.
    done: (reply) => {
      const { addedMembersCount, duplicateFacultydataRecord, duplicateStudentdataRecord } = reply;
      const twice = [
        duplicateFacultydataRecord,
        duplicateStudentdataRecord,
        reply.duplicateExternaldataRecord,
      ]
        .flatMap((names) => listIn<string>(names))
        .join(', ');
      if (twice) show(snackbar(twice, 'long'));
      // Written as "not above zero" because a missing count becomes NaN, which `<= 0` would let
      // through.
      if (!member && !(Number(addedMembersCount) > 0)) return;
      form.saved();
      // Has to come before `closeScreen`, or leaving would still ask about people who are in the
      // committee by now.
      isAdded.current = true;
      show(
        snackbar(member ? 'Member Updated Successfully!' : `${addedMembersCount} Member Added Successfully!`),
      );
      closeScreen(name as 'EditMember');
    },
    words: actionWords,
  });
  // If the member's `access` is undefined, an unticked box may take away a right that nobody could
  // see. Only then are the unticked rights named and a confirmation asked for; in other cases both
  // count as known and the list is empty. With meetings ticked and members not, it holds 'right to
  // manage members' alone.
  const send = async (values: Form) => {
    const unknown = member && member.access === undefined ? values : { meetings: true, members: true };
    const lost = [
      unknown.meetings ? [] : 'right to manage meetings',
      unknown.members ? [] : 'right to manage members',
    ];
    if (!(await mayLose(lost.flat(), 'member'))) return;
    if (!member && count === 0) return show(snackbar('Please select atleast one member', 'long'));
    return saving.run({ ...values, emp, student, external });
  };
  return (
    <Screen
      footer={
        <Button
          full
          label={member ? 'Update' : 'Add Member'}
          loading={saving.running}
          onPress={() => form.submit(send, (problem) => show(snackbar(problem, 'long')))}
        />
      }
    >
      {!member && committee && (
        <Button
          full
          kind="tint"
          icon="users"
          label={count > 0 ? `${count} member selected` : 'Click to select member'}
          onPress={() => void go('MemberSelectionList', { committeeDeatils: committee, ...chosen })}
        />
      )}
      <TextField label="Role" required placeholder="Enter Role" maxLength={150} {...form.field('role')} />
      <TextField
        label="Responsibility"
        multiline
        placeholder="Enter Responsibility"
        maxLength={150}
        {...form.field('responsibility')}
      />
      <Section title="Membership Validity">
        <DateField label="From Date" {...form.field('from')} />
        <DateField label="To Date" {...form.field('to')} />
      </Section>
      <Section title="Access Details">
        <Checkbox label="Manage Meeting" note={meetingsText} {...form.field('meetings')} />
        <Checkbox label="Manage Member" note={membersText} {...form.field('members')} />
      </Section>
      {count > 0 && <Text tone="quiet">All of them get the same role, validity and access.</Text>}
    </Screen>
  );
}
