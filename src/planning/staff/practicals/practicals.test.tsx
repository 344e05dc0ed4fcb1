import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { practicals } from '#portal/features/planning/practicalSubjects';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { openApp } from '@/testing/openApp';
import { press, said, type } from '@/testing/press';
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

  await press('Assign Faculty');
  await screen.findByText('Please select subject batch to assign instructor.', {}, { timeout: 8000 });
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

test('the register of practicals is kept: added, renamed, taken over, removed', async () => {
  const portal = createPortal();
  const titles = () => practicals(portal.world).map(({ title }) => title);
  for (const practical of practicals(portal.world)) practical.batches = [];
  const params = { streamId: '51', semesterId: '503', semesterName: 'Semester 5' };
  await openApp({ as: 'faculty', at: 'PracticalSubjectScreen', params, portal });
  await press('Assign Faculty');
  await screen.findByText('Batches are not assigned for any subject.');
  await press('Add Subject');
  await press('Save');
  await screen.findByText('Subject name should not be empty.');
  fireEvent.changeText(screen.getByLabelText('Subject name'), 'R&D = 1 + 1');
  // As the older portal does where there is nothing yet.
  portal.switches.once('', { reply: { success: 'false' } }, 2);
  await press('Save');
  await press('More, R&D = 1 + 1');
  await press('Edit', 'menuitem');
  fireEvent.changeText(await screen.findByDisplayValue('R&D = 1 + 1'), 'Compilers');
  await press('Save');
  await press('More, Compilers');
  expect(titles()).toContain('Compilers');
  await press('Delete', 'menuitem');
  await press('Remove');
  await waitFor(() => expect(titles()).not.toContain('Compilers'));

  await press(/^Previous academic year/);
  await press('Microprocessors Laboratory', 'checkbox');
  await press('Add');
  await press('More, Microprocessors Laboratory');
  const taken = practicals(portal.world).filter(({ title }) => title === 'Microprocessors Laboratory');
  expect(taken.map(({ yearId }) => yearId)).toEqual(['11', '12']);
});

test('a lost answer adds no second subject, also when its name is corrected, and a renamed one asks first', async () => {
  const portal = createPortal();
  const all = practicals(portal.world);
  const before = all.length;
  const params = { streamId: '51', semesterId: '503', semesterName: 'Semester 5' };
  await openApp({ as: 'faculty', at: 'PracticalSubjectScreen', params, portal });
  await press('Add Subject');
  await type('Subject name', 'Compiler');
  // The register is read first: two lists.
  portal.switches.once('', { slow: 0 }, 2);
  portal.switches.once('', 'lose');
  portal.switches.once('', 'refuse', 2);
  await press('Save');
  await said(/^No answer came/);
  await type('Subject name', 'Compilers');
  await press('Save');
  await press('OK');
  await press('Save');
  await waitFor(() => expect(all.at(-1)?.title).toBe('Compilers'));
  expect(all).toHaveLength(before + 1);

  await press('More, Compilers');
  await press('Edit', 'menuitem');
  await type('Subject name', 'Compiler Laboratory');
  Object.assign(all.at(-1) ?? {}, { title: 'Compiler Construction' });
  await press('Save');
  await screen.findByText(/It says now: “Compiler Construction”/);
  await press('Not yet');
  expect(all.at(-1)?.title).toBe('Compiler Construction');
});
