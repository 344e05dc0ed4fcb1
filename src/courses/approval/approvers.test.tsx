/*
 * Runs the approver page against a simulated portal with more instructors than one page of the
 * request holds. One test goes through the whole course: nothing ticked, no approver chosen, a
 * change that updates nobody, then a successful one. It ends by checking both the portal's data
 * and the reloaded list.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { approvers } from '#portal/features/courses/courseData';
import { employees } from '#portal/institute/staff';
import { createPortal } from '#portal/portal';
import { openApp } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

/** An institute in which more people have an approver than the portal tells at once. */
function largeInstitute() {
  const portal = createPortal();
  const { world } = portal;
  const [someone] = employees(world);
  const known = approvers(world).get('312');
  if (!someone || !known) throw new Error('Somebody works here.');
  // Thirty more records on top of those already there exceed the 25 asked for per page, so the
  // list is complete only if further pages are fetched.
  for (let id = 700; id < 730; id++) {
    employees(world).push({ ...someone, id: String(id), firstName: 'Teacher', lastName: String(id) });
    approvers(world).set(String(id), { ...known, id: String(id + 1000), approverId: '312' });
  }
  return portal;
}

/**
 * Typing runs inside act, so the updates it causes are finished before the next step looks at the
 * screen.
 */
const find = (text: string) =>
  act(async () => fireEvent.changeText(screen.getByPlaceholderText('Search'), text));

test('instructors get another approver, who is none of them, and everybody’s approver is known', async () => {
  const portal = largeInstitute();
  await openApp({ as: 'faculty', at: 'ModifyLMSApproverScreen', portal });
  await press('Change Approver');
  await screen.findByText('Please select a faculty to update');
  await find('729');
  // Place 32 lies beyond the first 25, which shows that a later page was read and joined on in
  // order.
  await press(/^32\. Teacher 729, LMS Approver: Sunita Rao/, 'checkbox');
  await find('sunita');
  // The portal's zero timestamp has to come out as no date at all, not as a row of zeros.
  expect(screen.queryByText(/0000/)).toBeNull();
  await press(/Sunita Rao, LMS Approver: Vikram Joshi/, 'checkbox');
  await press('Change Approver');
  await press('Update');
  await screen.findByText('Please select an Approver');
  await press(/^LMS Approver/);
  // Sunita Rao was ticked above, so she is missing among the candidates.
  expect(screen.queryByRole('option', { name: 'Sunita Rao' })).toBeNull();
  await press('Anjali Deshpande', 'option');
  // Applies to one request: success with a count of 0 must be told as an error in the dialog, and
  // the second press on Update then gets a real answer.
  portal.switches.once('lms_updateCourseApprover', {
    reply: { success: 'true', updatedInstructorIdsCount: 0, ApproverSameAsInstructor: 'no' },
  });
  await press('Update');
  await screen.findByText('Approver could not be updated, please try again');
  await press('Update');
  await screen.findByText('Approver updated successfully');
  // The two ticked instructors move to 320, while 728, never ticked, keeps 312.
  expect(['729', '312', '728'].map((id) => approvers(portal.world).get(id)?.approverId)).toEqual([
    '320',
    '320',
    '312',
  ]);
  // Lets more time go by than the 2000 for which the result dialog stays open.
  await pass(3000);
  await find('729');
  await screen.findByRole('checkbox', {
    name: /Teacher 729, LMS Approver: Anjali Deshpande/,
    checked: false,
  });
});
