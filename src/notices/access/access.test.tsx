/*
 * Drives the category and access screens against a simulated portal and then checks the portal's
 * own records, not just what the screen says. Each test makes a fresh portal, so changes to its
 * records don't reach the next test. Switches on the portal grant rights, lose an answer or
 * replace a reply for one action, and must be set before the press or the opening that sends the
 * request.
 */
import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allCategories, categoryAccess } from '#portal/features/notices/noticeCategories';
import { createPortal, type Portal } from '#portal/portal';
import { openApp, screen } from '@/testing/openApp';
import { press, pressOneOf } from '@/testing/press';

/**
 * Grants both notice rights before the app opens at the category list. The portal is returned so
 * that a test can set further switches and read the records behind the screen.
 */
async function openCategories() {
  const portal = createPortal();
  portal.switches.grant('faculty', 'manage_notice', 'manage_notice_category');
  await openApp({ as: 'faculty', at: 'grantaccess', portal });
  return portal;
}

/**
 * Gives each access as "person/department", such as "312/51", in the order in which the portal
 * holds them; a comparison with toEqual therefore checks the order too.
 */
const accessTo = (portal: Portal, category: string) =>
  categoryAccess(portal.world)
    .filter(({ categoryId }) => categoryId === category)
    .map(({ staffId, streamId }) => `${staffId}/${streamId}`);

test('a category is added, changed, and deleted unless it holds notices', async () => {
  const portal = await openCategories();
  // Looks the category up anew at each call, so after the renaming it must be sought as "Hostels",
  // and undefined means that it is gone.
  const category = (title: string) => allCategories(portal.world).find((one) => one.title === title);
  await press('Add Category');
  await pressOneOf('Add Category');
  // One message each for the missing name, series and description; departments aren't asked for
  // here, and the status starts out filled.
  expect(await screen.findAllByRole('alert')).toHaveLength(3);
  fireEvent.changeText(screen.getByLabelText('Category Name'), 'Hostel');
  fireEvent.changeText(screen.getByLabelText('Category Series'), 'HST');
  fireEvent.changeText(screen.getByLabelText('Category Description'), 'Rooms and meals');
  // The answer to the adding is lost once, so the success message below has to come from finding
  // the category by its title afterwards.
  portal.switches.once('AddNoticeBoardCategory', 'lose');
  await pressOneOf('Add Category');
  await screen.findByText('The category has been added.');
  await press('Close');

  await press('Hostel (0)');
  await press('Change the category');
  // Alters the portal's record behind the open page. Making the category inactive sends title,
  // description and status together, so a description kept from the earlier load would undo the
  // colleague's change.
  Object.assign(category('Hostel') ?? {}, { description: 'Changed by a colleague' });
  await press('Make Inactive', 'menuitem');
  await waitFor(() => expect(category('Hostel')?.status).toBe('Inactive'));
  expect(category('Hostel')?.description).toBe('Changed by a colleague');
  await press('Change the category');
  await press('Edit', 'menuitem');
  fireEvent.changeText(await screen.findByLabelText('Category Name'), 'Hostels');
  await press('Save');
  // The renaming must leave alone what was not edited: the status set a moment ago and the series.
  await waitFor(() => expect(category('Hostels')).toMatchObject({ status: 'Inactive', series: 'HST' }));
  await press('Change the category');
  await press('Delete', 'menuitem');
  // The first "Delete" is the menu item; this one answers the confirmation.
  await press('Delete');
  await waitFor(() => expect(category('Hostels')).toBeUndefined());
  // It belongs to the list to which the deletion leads, and goes with it.
  await screen.findByText('The category has been deleted.', {}, { timeout: 10_000 });
  await screen.findByRole('button', { name: 'Close' });

  await press('Library (1)');
  await waitFor(() => expect(screen.queryByText('The category has been deleted.')).toBeNull());
  await press('Change the category');
  await press('Delete', 'menuitem');
  await press('Delete');
  await screen.findByText('The category still holds notices.', {}, { timeout: 10_000 });
});

test('the first category is added, though the portal refuses to list none', async () => {
  const portal = createPortal();
  portal.switches.grant('faculty', 'manage_notice', 'manage_notice_category');
  const categories = allCategories(portal.world);
  // Empties the array in place, so the same reference shows the new category at the end of the
  // test.
  categories.splice(0);
  portal.switches.once('GetNoticeBoardCategoryList', 'refuse', 9);
  await openApp({ as: 'faculty', at: 'grantaccess', portal });
  await screen.findByText(/^No category added yet\./);
  await press('Add Category');
  fireEvent.changeText(await screen.findByLabelText('Category Name'), 'Hostel');
  fireEvent.changeText(screen.getByLabelText('Category Series'), 'HST');
  fireEvent.changeText(screen.getByLabelText('Category Description'), 'Rooms and meals');
  await pressOneOf('Add Category');
  await waitFor(() => expect(categories).toHaveLength(1));
});

test('access is granted and taken away for one department of one person only', async () => {
  const portal = await openCategories();
  await press('Library (1)');
  await press('Grant Access');
  await press('Farhan Qureshi', 'checkbox');
  await press('Mechanical Engineering', 'checkbox');
  fireEvent.changeText(screen.getByPlaceholderText('Search Employee/ Faculty name'), 'menon');
  await press('Shalini Menon', 'checkbox');
  // Each of the two chosen people has an own set of departments, so the name occurs twice; the
  // second box belongs to the person chosen last.
  const [, ofShalini] = screen.getAllByRole('checkbox', { name: 'Computer Engineering' });
  await act(async () => void fireEvent.press(ofShalini as never));
  await pressOneOf('Grant Access', 0);
  await screen.findByText('The access has been granted.');
  // "321/61" and "323/51" are new: each person got only the department ticked for them, not both
  // departments for both people.
  expect(accessTo(portal, '7')).toEqual(['312/51', '340/51', '321/61', '323/51']);

  await screen.findByText('Farhan Qureshi');
  // The first press picks the top row, the second confirms. Only "312/51" may disappear, and the
  // other category must keep its two entries.
  await pressOneOf('Remove', 0);
  await pressOneOf('Remove');
  await waitFor(() => expect(accessTo(portal, '7')).toEqual(['340/51', '321/61', '323/51']));
  expect(accessTo(portal, '3')).toHaveLength(2);
});

test('what could take more away than is seen is not offered', async () => {
  const portal = await openCategories();
  // The record names the person but has none of the fields from which a department id is read, so
  // the holder's streamId stays undefined and no removal may be offered.
  const record = { facultyName: 'Sunita Rao', streamName: 'Computer Engineering', faculty_id: '312' };
  portal.switches.once('getIndividualNoticeCategoryAccessDetails', {
    reply: { success: 'true', data: { 1: record } },
  });
  await press('Library (1)');
  await screen.findByText('Sunita Rao');
  expect(screen.queryByRole('button', { name: 'Remove' })).toBeNull();
});

test('a member of staff loses access to every category at once', async () => {
  const portal = await openCategories();
  await press('User', 'tab');
  await press('Sunita Rao');
  await screen.findByText('Mechanical Engineering');
  await press('Remove User Category Access');
  await press('Remove');
  await screen.findByText('The access has been removed.');
  expect(screen.queryByText('Remove User Category Access')).toBeNull();
  // The missing button proves only that the page was emptied; this looks for the person in every
  // category of the portal.
  expect(categoryAccess(portal.world).some(({ staffId }) => staffId === '312')).toBe(false);
});
