import { screen } from '@testing-library/react-native';
import { practicals } from '#portal/features/planning/practicalSubjects';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { openApp } from '@/testing/openApp';
import { press } from '@/testing/press';
import { nameProblem } from './SubjectName';

test.each([
  ['', 'Subject name should not be empty.'],
  ['Lab', 'Subject name should not be less than 4 characters.'],
  ['Labs', undefined],
  ['x'.repeat(100), undefined],
  ['x'.repeat(101), 'Subject name should not be more than 100 characters.'],
])('the name "%s" is judged: %s', (name, problem) => expect(nameProblem(name)).toBe(problem));

test('batches get teachers and lose them, and the semester gets subjects', async () => {
  const portal = createPortal();
  const all = practicals(portal.world);
  const [batchA, batchB] = byId(all, '7102')?.batches ?? [];
  if (!batchA || !batchB) throw new Error('The practical has two batches.');
  batchB.facultyIds = [];
  portal.switches.once('', { reply: { success: 'FALSE' } });
  const params = { streamId: '51', semesterId: '503', semesterName: 'Semester 5' };
  await openApp({ as: 'faculty', at: 'PracticalSubjectScreen', params, portal });
  await press('Retry');

  await press('Batch B', 'checkbox');
  await press(/^Faculty for 1 selected batch/);
  await press('Vikram Joshi', 'checkbox');
  await press('Assign');
  await screen.findByText('Faculty assigned successfully.', {}, { timeout: 8000 });
  expect(batchB.facultyIds).toEqual(['311']);
  await press('Remove Vikram Joshi from Batch A');
  await press('Remove');
  await screen.findByText('Faculty removed successfully.', {}, { timeout: 8000 });
  expect(batchA.facultyIds).toEqual(['312']);

  await press(/^Assign subject to Semester 5/);
  await press('Web Technology Laboratory', 'checkbox');
  await press('Assign');
  await screen.findByRole('button', { name: 'Remove Web Technology Laboratory' });
  expect(byId(all, '7190')?.groupIds).toEqual(['503']);
});
