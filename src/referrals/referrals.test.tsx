import { screen, waitFor } from '@testing-library/react-native';
import { advanceReferral, referralBook } from '#portal/features/referrals/referrals';
import { createPortal } from '#portal/portal';
import { pressUnheard } from '@/testing/besideOthers';
import { openApp } from '@/testing/openApp';
import { press, said, type } from '@/testing/press';
import { problemsOf } from './AddReferral';
import { readHistory, stepsOf } from './referrals';

async function fillIn(name: string, email: string, contact = '9822000099') {
  await type('Full Name', name);
  await type('Email Id', email);
  await type('Contact Number', contact);
  await type('Organization Name', 'Krishna');
}

test('a known e-mail is stopped, a new referral goes its way to the reward', async () => {
  const portal = await openApp({ as: 'faculty', at: 'AddReferral' });
  await fillIn('Rekha Sathe', 'madhav.sane@godavari.example.org');
  await press('Refer');
  await screen.findByText('This e-mail is referred already.');
  expect(referralBook(portal.world)).toHaveLength(1);
  await type('Email Id', 'rekha.sathe@krishna.example.org');
  // Nobody can say whether it arrived, and the name is corrected meanwhile.
  portal.switches.once('HelpdeskAddReferral', 'lose');
  portal.switches.once('HelpdeskGetReferral', 'fail', 4);
  await press('Refer');
  await said(/^No answer came/);
  await type('Organization Name', 'Krishna College');
  await press('Refer');
  await press('OK');
  await press('Update');
  await said('The reference is updated.');
  expect(referralBook(portal.world)).toHaveLength(2);
  for (let step = 0; step < 4; step++) advanceReferral(portal.world, '32');
  await openApp({ as: 'faculty', at: 'ReferralDashboard', portal });
  await press(/Krishna College/);
  await screen.findByText('Account Activated');
  expect(screen.getByText('Rewarded')).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
});

test('whoever is referred after a lost answer takes no place of the one before', async () => {
  const portal = await openApp({ as: 'faculty', at: 'AddReferral' });
  portal.switches.once('HelpdeskAddReferral', 'lose');
  portal.switches.once('HelpdeskGetReferral', 'fail', 4);
  await fillIn('Rekha', 'rekha@krishna.example.org');
  await press('Refer');
  await said(/^No answer came/);
  await fillIn('Suresh', 'suresh@krishna.example.org', '9822000088');
  await press('Refer');
  await press('OK');
  await press('Refer');
  await waitFor(() => {
    const names = referralBook(portal.world).map(({ fields }) => fields.fullName);
    expect(names.sort()).toEqual(['Madhav Sane', 'Rekha', 'Suresh']);
  });
});

test('a person whose reference has arrived unheard is not referred twice, though the list is refused', async () => {
  const portal = await openApp({ as: 'faculty', at: 'AddReferral' });
  await fillIn('Rekha Sathe', 'rekha.sathe@krishna.example.org');
  await pressUnheard(portal, 'HelpdeskAddReferral', 'Refer');
  portal.switches.once('HelpdeskGetReferral', 'refuse');
  await press('Refer');
  await screen.findByText('This e-mail is referred already.');
  expect(referralBook(portal.world)).toHaveLength(2);
});

test('a reference that is corrected once more after a lost answer says the later words', async () => {
  const portal = createPortal();
  const [referral] = referralBook(portal.world);
  referral?.steps.splice(1);
  await openApp({ as: 'faculty', at: 'ReferralDashboard', portal });
  await press(/Godavari/);
  await press('Edit');
  await type('Organization Name', 'Godavari College');
  await type('Email Id', 'madhav@godavari.example.org');
  await pressUnheard(portal, 'HelpdeskUpdateReferral', 'Update');
  await type('Organization Name', 'Godavari College of Arts');
  await press('Update');
  await said('The reference is updated.');
  expect(referral?.fields.institute_name).toBe('Godavari College of Arts');
});

const entry = (status: string, is_completed: boolean | string) => ({ status, is_completed, remark: status });

test('the decline is known by its name and ends the way', () => {
  const way = readHistory([entry('Referred', true), entry('Verification', false), entry('DECLINED', 'true')]);
  expect(way).toMatchObject({ done: 1, isDeclined: true, remark: 'DECLINED' });
  expect(stepsOf(way).map(({ title }) => title)).toEqual(['Referred', 'Declined']);
});

const form = {
  fullName: 'A',
  emailId: 'a@b.org',
  contactNumber: '9822000000',
  orgFullName: 'B',
  orgLink: '',
  orgEmailId: '',
  orgContactNumber: '',
};
test.each([
  [{}, undefined],
  [{ contactNumber: '982200000' }, 'Please add valid Contact Number.'],
  [{ contactNumber: '   ' }, 'Please fill all required data.'],
  [{ emailId: ' a@b.org' }, 'Please add valid Email Id.'],
  [{ orgContactNumber: '12345' }, 'Please add valid Organization Contact Number.'],
])('a referral with %j: %s', (change, problem) => {
  expect(Object.values(problemsOf({ ...form, ...change })).find(Boolean)).toBe(problem);
});
