/*
 * Lets an admin tick instructors and give all of them one new approver. Two loads, the assigned
 * approvers and the staff, are joined into one, and instructorsOf merges them into the list. The
 * dialog offers the staff who aren't ticked, keeps its own error text and stays open when the
 * change is turned down. A success clears the selection and marks the approvers' list as changed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { noConnection, together, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Button, Choice, Dialog, ResultDialog, Screen, space, TickList } from '@/components';
import { type Id, useAccount } from '@/storage';
import { courseWords, getInstituteStaff } from '../requests';
import { approversAction, changeApprover, getApprovers, instructorsOf } from './approvers';

/** Who approves whose courses. Several instructors get a new approver at once. */
export default function ModifyLMSApprover() {
  const account = useAccount();
  const load = together({
    assigned: useLoad(getApprovers(account)),
    staff: useLoad(getInstituteStaff(account)),
  });
  // Empty lists stand in until both loads have a value, so the lines below need no check.
  const { assigned = [], staff = [] } = load.value ?? {};
  const [ticked, setTicked] = useState<Id[]>([]);
  const [choosing, setChoosing] = useState(false);
  const [chosen, setChosen] = useState<Id>();
  const [error, setError] = useState<string>();
  const [changed, setChanged] = useState(false);

  // Ids are compared as strings, because the two lists may write the same id as a number or as
  // text.
  const ids = ticked.map(String);
  // A ticked instructor can't be offered as approver, since that would make somebody their own
  // approver.
  const candidates = staff.filter(({ value }) => !ids.includes(String(value)));
  // The choice is looked up among the candidates each time. If the chosen person gets ticked
  // afterwards, this becomes undefined and the dialog asks for a choice again.
  const approver = candidates.find(({ value }) => value === chosen)?.value;

  const change = useAction<Id>({
    ask: (id) => changeApprover(account, ticked, id),
    mayRepeat: true,
    // Success alone isn't enough: a reply with success 'true' and a count of 0 changed nobody and
    // goes to failed.
    accept: ({ success, updatedInstructorIdsCount }) => success === 'true' && updatedInstructorIdsCount > 0,
    changes: [approversAction],
    // The ticks go too, so the next change starts from an empty selection.
    done: () => {
      setTicked([]);
      setChosen(undefined);
      setChoosing(false);
      setChanged(true);
    },
    // Handles just the replies that the portal answered with success 'true', and shows the reason
    // at the field. The other failures are left to the words below.
    failed: ({ success, ApproverSameAsInstructor: same }) => {
      if (success !== 'true') return;
      // Only a plain 'no' means that the approver was not the problem; any other value, a missing
      // one too, is told as approver and instructor being the same.
      setError(
        same === 'no'
          ? 'Approver could not be updated, please try again'
          : 'Approver cannot be same as instructor',
      );
    },
    words: {
      offline: noConnection.retryToast,
      // Undefined keeps the toast away where the dialog already shows an error, so one failure
      // isn't told twice.
      failed: (_, { success }) => (success === 'true' ? undefined : courseWords.failed),
    },
  });

  const open = () =>
    ticked.length > 0 ? setChoosing(true) : show(toast('Please select a faculty to update'));
  // Leaves the ticks and the chosen approver as they are, so reopening the dialog goes on from
  // there.
  const close = () => {
    setChoosing(false);
    setError(undefined);
  };
  // Nothing is listed before both loads have arrived; otherwise instructors with an approver could
  // briefly appear as having none. The footer button depends on this list as well.
  const instructors = load.value ? instructorsOf(assigned, staff) : [];
  return (
    <Screen
      ownScroll
      footer={instructors.length > 0 && <Button full label="Change Approver" onPress={open} />}
    >
      <View style={{ flex: 1, paddingTop: space.medium }}>
        <TickList
          options={instructors.map((one, at) => ({
            value: one.id,
            label: `${at + 1}. ${one.name}`,
            note: [
              `LMS Approver: ${one.approver || 'Not yet assigned'}`,
              one.updatedBy && `Updated by: ${one.updatedBy}`,
              one.updatedOn && `Updated On: ${one.updatedOn}`,
            ]
              .filter(Boolean)
              .join('\n'),
          }))}
          value={ticked}
          onChange={setTicked}
          selectAll={false}
          loading={load.loading}
          failed={load.failed}
          refresh={load.refresh}
          emptyText="Instructor assigned list is not available."
        />
      </View>
      <Dialog
        open={choosing}
        title="Select Approver"
        onClose={change.running ? undefined : close}
        action={{
          label: 'Update',
          loading: change.running,
          // Checks against undefined and not for truthiness, so an id of 0 would still count as
          // chosen.
          onPress: () =>
            approver === undefined ? setError('Please select an Approver') : void change.run(approver),
        }}
      >
        <Choice
          people
          label="LMS Approver"
          options={candidates}
          value={approver}
          error={error}
          disabled={change.running}
          onChange={(id) => {
            // A new choice takes away the error that belonged to the one before.
            setChosen(id);
            setError(undefined);
          }}
        />
      </Dialog>
      <ResultDialog
        open={changed}
        text="Approver updated successfully"
        closeAfter={2000}
        onClose={() => setChanged(false)}
      />
    </Screen>
  );
}
