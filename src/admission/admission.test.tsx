import { act } from '@testing-library/react-native';
import { admissionForms } from '#portal/features/admission/admissionData';
import { feeStructures } from '#portal/features/fees/feeData';
import { byId } from '#portal/lists';
import { go, goBack } from '@/navigation';
import { files } from '@/platform/files';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { choose, pass, press, pressOneOf, said, type } from '@/testing/press';

const saving = 'admissionAddUpdateApplicationFormResponse';

async function find(field: string, name: string) {
  await press(new RegExp(`^${field}, Select item`));
  await type('Search', name);
  await press(name, 'option');
}

test('a form is filled over a restart, barred by unpaid fees, paid and submitted once', async () => {
  const portal = await openApp({ as: 'learner', at: 'ApplicationDashboardScreen' });
  const form = () => byId(admissionForms(portal.world), '61');
  await press(/New Application Form Alert!/);
  await screen.findByText('1 of 4 Sections');
  await press('Next');
  await said('How do you come to the institute? is required.');
  await choose(/^How do you come/, 'By bus');
  await type('Where do you get on the bus?', 'Shivaji Nagar');
  await type('Mobile number', '');

  await reopenApp();
  await act(() => go('ApplicationDashboardScreen'));
  await press(/New Application Form Alert!/);
  await screen.findByDisplayValue('Shivaji Nagar');
  for (const field of ['Address', 'Landmark', 'Taluka', 'City']) await type(field, 'Pune');
  await type('Pincode', '411005');
  await find('Country', 'India');
  await find('State', 'Maharashtra');
  await find('District', 'Pune');
  await press('Next');

  await screen.findByText('2 of 4 Sections');
  expect(form()?.answers).toMatchObject({ 901: 'Asha', 906: 'By bus', 907: 'Shivaji Nagar' });
  await type('Percent', '81');
  files.standIn.picked = [files.standIn.make('marks.PDF', 'application/pdf', 'marks')];
  await press('Add Attachment');
  await screen.findByText('marks.PDF');
  await press('Next');

  await choose(/^Course Template/, 'Third year, regular');
  await press('Open Core courses');
  await press('Operating Systems', 'checkbox');
  await press('Computer Networks', 'checkbox');
  await press('Open Specialisation');
  await press('Data and learning machines', 'checkbox');
  await press('Machine Learning', 'checkbox');
  await press('Next');
  await said('Laboratory should be select greater than 1 and less than 1 courses');
  await press('Vision laboratory', 'checkbox');
  await press('Next');

  await screen.findByText('4 of 4 Sections');
  expect(form()?.courses).toEqual({ 1: ['c11', 'c12'], 2: [], 3: ['c32'], 4: ['c41'] });
  await type('Anything else?', 'No');
  await press('Save');
  await said('Your answers are saved.');
  expect(form()).toMatchObject({ status: 'Save', answers: { 932: 'No', 911: { 'r1-c1': '81' } } });
  // The portal knows it, but it was taken out.
  expect(form()?.answers?.[903]).toBeFalsy();
  expect(Object.values(form()?.files ?? {})).toEqual(['marks.PDF']);
  expect(Object.keys(form()?.files ?? {})).toEqual([form()?.answers?.[914]]);

  for (const { heads } of feeStructures(portal.world)) for (const head of heads) head.paid = head.amount;
  await press('Back');
  await press(/You're Almost Done!/);
  for (const page of [2, 3, 4]) {
    await press('Next');
    await screen.findByText(`${page} of 4 Sections`);
  }
  portal.switches.once(saving, 'lose');
  await press('Submit');
  await screen.findByText('Form Submitted Successfully');
  expect(sent(portal, saving).filter(({ responseStatus }) => responseStatus === 'Submit')).toHaveLength(1);
  expect(form()).toMatchObject({ status: 'Submit', courses: { 4: ['c41'] }, answers: { 932: 'No' } });
});

test('what another device has saved stays, and what is written here outlives leaving', async () => {
  const portal = await openApp({ as: 'learner', at: 'ApplicationDashboardScreen' });
  const form = () => byId(admissionForms(portal.world), '63');
  const saveElsewhere = (answers: object) => Object.assign(form()?.answers ?? {}, answers);
  const open = () => pressOneOf('View Application', 0);
  const leave = () => act(async () => void goBack());
  await open();
  await type('Last name', 'Deshpande');
  saveElsewhere({ 932: 'From the computer' });
  await press('Next');
  await screen.findByText('2 of 4 Sections');
  expect(form()?.answers).toMatchObject({ 902: 'Deshpande', 932: 'From the computer' });

  await press('Previous');
  await type('Last name', 'Joshi');
  await leave();
  await said('What you wrote stays on this device. It is not saved yet.');
  await press(/New Application Form Alert!/);
  await pass(1000);
  screen.getByDisplayValue('Kulkarni');
  expect(screen.queryByText('Leave out')).toBeNull();
  await leave();
  await open();
  await screen.findByDisplayValue('Joshi');
  await leave();
  saveElsewhere({ 902: 'Kale' });
  await open();
  await press('Leave out');
  await screen.findByDisplayValue('Kale');
});

test('a file that has arrived though it was called off can still be taken out', async () => {
  const params = { id: 63, formAssignedId: '630' };
  const portal = await openApp({ as: 'learner', at: 'ApplicationForm', params });
  await press('Next');
  await type('Percent', '81');
  files.standIn.picked = [files.standIn.make('marks.pdf', 'application/pdf', 'marks')];
  await press('Add Attachment');
  portal.switches.once(saving, { slow: 60_000 });
  await press('Next');
  await press('Cancel');
  const answers = () => byId(admissionForms(portal.world), '63')?.answers;
  expect(answers()?.[914]).toBeTruthy();
  await press('Remove marks.pdf');
  await press('Next');
  await screen.findByText('3 of 4 Sections');
  expect(answers()?.[914]).toBeFalsy();
});

test('a form that staff have closed meanwhile says so and leaves, once', async () => {
  const portal = await openApp({ as: 'learner', at: 'ApplicationDashboardScreen' });
  const loading = 'admissionGetStudentApplicationResponse';
  portal.switches.once(loading, { reply: { success: 'true' } });
  await press(/New Application Form Alert!/);
  const form = byId(admissionForms(portal.world), '61');
  if (form) form.closed = true;
  await press('Retry');
  await said('The form is no longer editable as its status has changed.');
  await screen.findByText('Change of the elective');

  portal.switches.once(loading, { slow: 2000 });
  await press(/New Application Form Alert!/);
  await act(async () => void goBack());
  await pass(4000);
  await screen.findByText('Change of the elective');
  expect(screen.queryByText('Hostel application')).toBeNull();
});

test('answers that can not be read are not replaced unasked', async () => {
  const portal = await openApp({ as: 'learner', at: 'ApplicationDashboardScreen' });
  const form = byId(admissionForms(portal.world), '63');
  const answers = form?.answers;
  Object.assign(form ?? {}, { answers: '{"902":"Kul' });
  await pressOneOf('View Application', 0);
  await choose(/^How do you come/, 'On foot');
  for (const field of ['Address', 'Landmark', 'Taluka', 'City']) await type(field, 'Pune');
  await type('Pincode', '411005');
  await find('Country', 'India');
  await find('State', 'Maharashtra');
  await find('District', 'Pune');
  await press('Next');
  await press('Go Back');
  expect(sent(portal, saving)).toHaveLength(0);
  // They are there again: the others stay, and the address is asked about.
  Object.assign(form ?? {}, { answers });
  await press('Next');
  await press('Save');
  await press('Save mine');
  await screen.findByText('2 of 4 Sections');
  expect(form?.answers).toMatchObject({ 9200: answers?.[9200] });
});
