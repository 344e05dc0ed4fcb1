import { act, fireEvent, screen } from '@testing-library/react-native';
import { allCourses } from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import { go, goBack } from '@/navigation';
import { openApp, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

/** A course of two units that wait for their approver, beside one that is still written. */
function waitingCourse() {
  const portal = createPortal();
  const course = allCourses(portal.world).find(({ id }) => id === '2105');
  const [unit] = course?.units ?? [];
  if (!course || !unit) throw new Error('There is a course that waits.');
  course.units.push(
    { ...unit, id: '3142', name: 'Fire', history: [] },
    { ...unit, id: '3140', name: 'Noise', status: 'in-progress', history: [] },
  );
  return { portal, course };
}

const decisions = (portal: Portal) => sent(portal, 'lms_updateCourseApprovalRequest');
const comment = () => screen.getByLabelText('Comment');
const inFront = async (name: string) => {
  const buttons = await screen.findAllByRole('button', { name });
  await act(async () => void fireEvent.press(buttons.at(-1) ?? screen.root));
};

test('an approver decides on units, and a comment that was not taken stays in its field', async () => {
  const { portal, course } = waitingCourse();
  await openApp({ as: 'faculty', at: 'CoursePreviewAdminScreen', params: { courseId: '2105' }, portal });
  await screen.findByText('1. Noise');
  await press('Request for change');
  await screen.findByText('Please select a Unit before moving forward.');

  await press('3. Fire', 'checkbox');
  await press('1. Noise', 'checkbox');
  await press('Request for change');
  fireEvent.changeText(comment(), 'Say where the exits are.');
  await inFront('Request for change');
  await screen.findByText('Could not update the status for select unit(s)', {}, { timeout: 8000 });
  await press('Cancel');
  await press('1. Noise', 'checkbox');
  await press('2. Eyes, hands and hair', 'checkbox');
  await press('Request for change');
  expect(comment().props.value).toBe('Say where the exits are.');
  await inFront('Request for change');
  await screen.findByText('Status updated successfully');
  expect(decisions(portal).map(({ unit_ids }) => unit_ids)).toEqual(['3142,3140', '3142,3141']);
  expect(course.units.map(({ status }) => status)).toEqual([
    'requested-for-change',
    'requested-for-change',
    'in-progress',
  ]);

  await pass(3000);
  expect(screen.queryByRole('checkbox', { checked: true })).toBeNull();
  const [state] = await screen.findAllByRole('button', { name: 'Requested for change' });
  await act(async () => void fireEvent.press(state ?? screen.root));
  await screen.findByText('Requested-for-change');
  await screen.findByText('Say where the exits are.');
});

test('what was changed since it was seen is looked at again before it is approved', async () => {
  const { portal, course } = waitingCourse();
  await openApp({ as: 'faculty', at: 'CoursePreviewAdminScreen', params: { courseId: '2105' }, portal });
  await press('3. Fire', 'checkbox');
  await press('2. Eyes, hands and hair', 'checkbox');
  await press('Approve');
  fireEvent.changeText(comment(), 'Well written.');
  const fire = course.units[1];
  if (fire) fire.items = [];
  await inFront('Approve');
  await screen.findByText(/^Changed since you saw the course: Fire\./);
  await press('OK');
  expect(decisions(portal)).toEqual([]);
  await screen.findByRole('checkbox', { name: '3. Fire', checked: false });
  await screen.findByRole('checkbox', { name: '2. Eyes, hands and hair', checked: true });
  await act(async () => void goBack());
  await act(() => go('CoursePreviewAdminScreen', { courseId: '2105' }));
  await press('3. Fire', 'checkbox');
  await press('Approve');
  expect(comment().props.value).toBe('Well written.');
});

test('an approval whose answer is lost is not sent again', async () => {
  const { portal } = waitingCourse();
  await openApp({ as: 'faculty', at: 'CoursePreviewAdminScreen', params: { courseId: '2105' }, portal });
  await press('3. Fire', 'checkbox');
  await press('Approve');
  portal.switches.once('lms_updateCourseApprovalRequest', 'lose');
  await inFront('Approve');
  await screen.findByText('Status updated successfully');
  expect(decisions(portal)).toHaveLength(1);
});
