/*
 * Drives the profile screens through the whole app against a simulated portal. Each test opens the
 * app for an account, acts by the visible labels, and then compares three places: the screen, the
 * device's store and what the portal received or holds. Replies are delayed, refused or broken
 * through `switches`, set before the press that triggers the request.
 */
import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { keepAccount, loginWithPassword } from '@/app/signIn/requests';
import { clearNotices } from '@/basics';
import { go, goBack } from '@/navigation';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import { network } from '@/platform/network';
import { photo, store } from '@/storage';
import { openApp, screen, sent } from '@/testing/openApp';
import { type } from '@/testing/press';

const png = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 1]);
const { standIn } = files;
const button = (name: string) => screen.findByRole('button', { name });
const press = async (name: string) => {
  fireEvent.press(await button(name));
};
/** Notices wait for each other, and one in a dialog shows above the offline screen too. */
const said = (text: string) => screen.findByText(text, { includeHiddenElements: true }, { timeout: 6000 });
/**
 * Wrapped in `act` because screens react to the change of connection.
 */
const online = (connected: boolean) => act(() => network.set({ connected, kind: 'wifi' }));

test('a new photo shows wherever the learner is shown, and undoes nothing else', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPersonlize' });
  standIn.picked = [standIn.make('me.png', 'image/png', png)];
  // The upload meets an expired token, so the token is renewed while the photo is under way.
  portal.switches.expireTokens('learner');
  // Taken before the press, to compare the token and the untouched members afterwards.
  const before = store.now().studentData;
  await press('Change photo');
  await said('Profile photo updated successfully.');

  const address = portal.world.photoUrl(portal.world.learners[0]?.picture ?? '');
  const { studentData, updatedDP } = store.now();
  // Screens read the photo from either place, so both must name the new one, and `photo` must
  // choose it.
  expect([updatedDP, studentData?.userDp, photo(store.now())]).toEqual([address, address, address]);
  // A new token shows that storing the photo didn't put back the record from before the renewal.
  expect(studentData?.userToken).not.toBe(before?.userToken);
  expect(studentData).toMatchObject({ academicYear: before?.academicYear, email: before?.email });

  await act(() => go('MyIDDisplayLearnerScreen'));
  expect((await screen.findByLabelText('Asha Kulkarni')).props.source).toEqual({ uri: address });
});

test('a photo that could not be sent stays at hand', async () => {
  const portal = await openApp({ as: 'faculty', at: 'FacultyEditProfileScreen' });
  standIn.picked = [standIn.make('me.png', 'image/png', png)];
  portal.switches.once('UpdateFacultyProfilePhoto', 'fail', 4);
  await press('Change photo');
  await said('Error occurred please try again later.');
  // The address is kept only after a successful upload.
  expect(store.now().updatedDP).toBeUndefined();
  // No second file is laid out for the picker: this button sends the photo chosen before.
  await press('Update Profile Image');
  await said('Your profile picture has been updated successfully.');
  expect(store.now().facultyData?.userDp).toBe(store.now().updatedDP);
  // Once the photo is sent, nothing is left at hand and the button goes.
  expect(screen.queryByText('Update Profile Image')).toBeNull();
});

test('a photo that is answered after the next sign-in stays with its owner', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPersonlize' });
  standIn.picked = [standIn.make('me.png', 'image/png', png)];
  portal.switches.once('updateProfileImage', { slow: 3000 });
  await press('Change photo');
  // The request must have left under the first learner before the next one signs in.
  await waitFor(() => expect(sent(portal, 'updateProfileImage')).toHaveLength(1));
  await act(async () => keepAccount(await loginWithPassword('rohan', 'demo')));
  // Longer than the delay of 3000, so the late answer has arrived before the store is examined.
  await act(() => jest.advanceTimersByTimeAsync(4000));
  expect(portal.world.learners[0]?.picture).toMatch(/png$/);
  // The late answer belongs to the first learner and must not replace the photo of the one now
  // signed in.
  expect(photo(store.now())).toMatch(/rohan-deshmukh/);
});

test('photos that will not do are refused', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPersonlize' });
  const message = 'The office changes the photos.';
  // The answer succeeds as a request and still refuses, so `success` alone can't decide.
  portal.switches.once('checkProfilePictureUpdatePermission', {
    reply: { success: 'true', hasPermission: 'false', message },
  });
  const picked = standIn.make('me.png', 'image/png', png);
  standIn.picked = [picked];
  await press('Change photo');
  await screen.findByText(message);
  // The file is still waiting, which shows that the picker wasn't opened after the refusal.
  expect(standIn.picked).toEqual([picked]);
  // Notices wait for each other, so one left standing would hold up the next.
  act(clearNotices);

  const cases: [Partial<typeof picked>, string][] = [
    [{ type: 'image/gif' }, 'Please select a valid image file (JPG, JPEG, PNG, BMP).'],
    [{ size: 5_242_881 }, 'File size should not exceed 5 MB.'],
  ];
  // Each case spoils one property of an otherwise acceptable file, so its message can come from
  // that check alone.
  for (const [fault, text] of cases) {
    standIn.picked = [{ ...picked, ...fault }];
    await press('Change photo');
    await screen.findByText(text);
    act(clearNotices);
  }
  expect(sent(portal, 'updateProfileImage')).toEqual([]);
  // The limit itself is allowed: 5 × 1024 × 1024 is 5,242,880, and the case above was one byte
  // more.
  standIn.picked = [{ ...picked, size: 5_242_880 }];
  await press('Change photo');
  await said('Profile photo updated successfully.');
});

test.each([
  ['https://portal.example/dp/asha.jpg', true],
  ['https://portal.example/dp/', false],
  // What was uploaded here has whatever address the portal gave it.
  ['https://portal.example/photos/asha.jpg', true],
  ['https://portal.example/dp/display_profie_pic.jpg', false],
])('%s names a photo: %s', (updatedDP, expected) =>
  expect(photo({ updatedDP }) === updatedDP).toBe(expected),
);

test('a changed password is the one that signs in, and only the portal says that it is changed', async () => {
  const { switches } = await openApp({ as: 'learner', at: 'StudentPersonlize' });
  // The confirmation repeats the new password unless a test gives another.
  const fill = async (old: string, next: string, again = next) => {
    await type('Old Password', old);
    await type('New Password', next);
    await type('Confirm Password', again);
  };
  await press('Change Password');
  // Two fields are at fault, and both messages show while typing.
  await fill('demo', 'weak', 'Strong#1');
  screen.getByText(/^Password must be at least 8 characters/);
  screen.getByText('Confirm password does not match the new password.');
  // Before sending, the mismatch is what stops it, in the wording of `messageBeforeSending`.
  await press('Update Password');
  screen.getByText('New and confirm passwords not match.');
  await fill('demo', '');
  await press('Update Password');
  screen.getByText('Field should not be empty');

  // Nothing is wrong on the device's side here, so the portal has to refuse the old password.
  await fill('wrong', 'Strong#1');
  await press('Update Password');
  await screen.findByText('The old password is not correct.');
  await fill('demo', 'Strong#1');
  // A reply that is a page and not the expected answer must count as a failure.
  switches.once('updatePassword', { reply: { page: 'Service unavailable' } });
  await press('Update Password');
  await said('Failed to update password, please try again.');
  online(false);
  await press('Update Password');
  await said('Please check your internet connectivity and try again');
  online(true);
  // Failed attempts leave the fields filled, so the user can press again without retyping.
  expect(screen.getByLabelText('New Password').props.value).toBe('Strong#1');
  // None of the failed attempts may have changed the password at the portal.
  await expect(loginWithPassword('learner', 'Strong#1')).rejects.toThrow();

  await press('Update Password');
  await said('Password Updated Successfully !');
  await expect(loginWithPassword('learner', 'demo')).rejects.toThrow();
  await expect(loginWithPassword('learner', 'Strong#1')).resolves.toMatchObject({ success: 'true' });
});

test('typed details outlive a reload and a refusal, and missing ones are sent empty', async () => {
  const portal = await openApp({ as: 'learner' });
  const [asha] = portal.world.learners;
  // Two ways in which the portal says "none"; they must be set before the editor loads the
  // profile.
  Object.assign(asha ?? {}, { dateOfBirth: '0000-00-00', mobileNumber: 'null' });
  await act(() => go('StudentPersonlize'));
  await screen.findByLabelText('First Name');
  // The space at the end is deliberate: it stays while editing and is gone after the save.
  await type('First Name', 'Aasha ');

  // Changed at the portal behind the open editor, so that its appearance proves the reload.
  Object.assign(asha ?? {}, { lastName: 'Kulkarni Rao' });
  await act(() => go('NotificationScreen'));
  await act(async () => void goBack());
  // The untouched field takes the new value, while the typed first name must survive the same
  // reload.
  await screen.findByDisplayValue('Kulkarni Rao');
  portal.switches.once('updateStudentInformation', 'refuse');
  await press('Update Information');
  await said('The portal refused this request.');
  // Leaving with unsaved details asks first, and staying keeps them.
  await act(async () => void goBack());
  await press('Stay');
  expect(screen.getByLabelText('First Name').props.value).toBe('Aasha ');

  await press('Update Information');
  await said('Profile Information Updated Successfully !');
  screen.getByDisplayValue('Aasha');
  // The refused attempt was sent too, so the last request is the one to examine. The portal's
  // words for "none" must not travel back as if they were details.
  expect(sent(portal, 'updateStudentInformation').at(-1)).toMatchObject({
    firstName: 'Aasha',
    student_dob: '',
    student_mobile_number: '',
    student_email_id: asha?.email,
  });
  // With everything saved, going back asks nothing, and the greeting shows the new name.
  await act(async () => void goBack());
  await screen.findByText('Hi Aasha !');
});

test('staff details are checked, saved at the portal and taken over', async () => {
  const portal = await openApp({ as: 'faculty', at: 'FacultyEditProfileScreen' });
  await screen.findByLabelText('First Name');
  // Ten zeros fail the lookahead of the staff pattern, eleven digits fail its length, and the
  // address lacks a dot in its domain.
  const cases = [
    ['Last Name', '', 'Lastname should not be empty.'],
    ['Mobile Number', '0000000000', 'Invalid Mobile number.'],
    ['Mobile Number', '98220003110', 'Invalid Mobile number.'],
    ['Email', 'vikram@sahyadri', 'Invalid Email id.'],
  ] as const;
  for (const [field, text, message] of cases) {
    await type(field, text);
    await press('Update Information');
    await screen.findByText(message);
  }
  // A fault found on the device must keep the request from being sent at all.
  expect(portal.log.filter(({ path }) => path.endsWith('UpdateFacultyDetails.php'))).toEqual([]);

  await type('Last Name', 'Joshi-Rao');
  await type('Mobile Number', '9822000999');
  await type('Email', 'vikram@sahyadri.example');
  await press('Update Information');
  await said('Congratulations ! Your information has been updated successfully.');
  // The date of birth wasn't typed, so it has to come through the save unchanged.
  const expected = { lastName: 'Joshi-Rao', dateOfBirth: '1984-11-02' };
  expect(portal.world.faculty[0]).toMatchObject({ ...expected, mobileNumber: '9822000999' });
  expect(store.now().facultyData).toMatchObject({ ...expected, emailId: 'vikram@sahyadri.example' });
  await waitFor(() => expect(screen.getByText('Dr. Vikram Joshi-Rao')).toBeTruthy());
});

test('the statement is that of the chosen institute', async () => {
  const portal = await openApp({ as: 'faculty', at: 'Summary' });
  await screen.findByText(/^To be an institute/);
  await press("Institute's page");
  expect(links.standIn.opened.at(-1)).toMatch(/\/institute\/home\/sit$/);

  // Another institute in the store must lead to a new request without reopening the screen.
  await act(() => store.update('facultyData', (record) => ({ ...record, instituteId: '34' })));
  // This is the fallback text of the card; its title is in capitals and doesn't match.
  await screen.findByText('Vision');
  expect(sent(portal, '').at(-1)).toEqual({ iid: '34' });
});
