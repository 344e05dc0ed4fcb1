/*
 * Plays whole journeys through the attendee screens against a simulated portal. Each test opens
 * the group list as a faculty member, presses its way through, and then checks both the text on
 * screen and the groups the portal holds. Faults are switched on for single requests to show that
 * an invitation is neither sent twice nor forgotten.
 */
import { fireEvent, waitFor } from '@testing-library/react-native';
import { allEvents } from '#portal/features/events/eventData';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

const params = { eventId: '905', streamId: '51', yearId: '12' };

/**
 * The groups returned are the portal's own array, not a copy, so later requests show up in it and
 * a test can change it directly.
 */
async function openGroups() {
  const portal = createPortal();
  const event = byId(allEvents(portal.world), params.eventId);
  await openApp({ as: 'faculty', at: 'EventAttendeesList', params, portal });
  return { portal, groups: event?.groups ?? [] };
}

test('a semester is invited without two of its learners, once, and its group changed and deleted', async () => {
  const { portal, groups } = await openGroups();
  await screen.findByText(/^Event attendees have not been added yet/);
  await press('Add Attendees');
  await press('Assign Students', 'menuitem');
  await press('Add Attendee');
  await screen.findByText('Please select the group and student before adding attendees.');
  await press('Open Computer Engineering');
  await press('Semester 5', 'checkbox');
  await press('All');
  await press(/^Rohan Deshmukh/, 'checkbox');
  await press(/^Meera Nair/, 'checkbox');
  await press('Save');
  await screen.findByText('2 left out');

  // Without knowing who is invited, nobody could tell after a lost answer whether this has arrived.
  portal.switches.once('GetAttendeesDetails', 'refuse');
  // The read of the groups is refused, so the invitation must not leave: the count of submissions
  // stays at zero.
  await press('Add Attendee');
  await pass(1000);
  expect(sent(portal, 'submitEventAttendeeData')).toHaveLength(0);

  // The invitation is stored but its answer gets lost, and reads of the groups are made slow and
  // then refused.
  portal.switches.once('submitEventAttendeeData', 'lose');
  portal.switches.once('GetAttendeesDetails', { slow: 1 });
  portal.switches.once('GetAttendeesDetails', 'refuse');
  await press('Add Attendee');
  await waitFor(() => expect(sent(portal, 'submitEventAttendeeData')).toHaveLength(1));
  // This press must find the invitation already there instead of sending it again, hence one
  // submission in total.
  await press('Add Attendee');
  await screen.findByText('Attendee added successfully.');
  expect(sent(portal, 'submitEventAttendeeData')).toHaveLength(1);
  expect(groups).toMatchObject([
    { role: 'student', streamId: '51', groupId: '503', leftOut: ['4118', '4121'] },
  ]);
  await press('Close');

  await press('Computer Engineering, Semester 5');
  await press('View', 'menuitem');
  const left = await screen.findByRole('checkbox', { name: /^Meera Nair/ });
  expect(left).toHaveProp('accessibilityState', expect.objectContaining({ checked: false }));
  // Ticks a learner who was left out, so 4121 should disappear from the omissions when the page is
  // saved.
  fireEvent.press(left);
  // A colleague leaves out somebody else meanwhile.
  groups[0]?.leftOut.push('4125');
  await press('Update Attendee');
  await screen.findByText('Attendee updates successfully');
  // 4121 is invited again, 4118 was not touched, and 4125, added after the page was opened, is
  // kept by the merge.
  expect(groups[0]?.leftOut).toEqual(['4118', '4125']);
  await press('Close');

  await press('Computer Engineering, Semester 5');
  await press('Delete', 'menuitem');
  fireEvent.changeText(await screen.findByPlaceholderText('Please type DELETE'), 'DELETE');
  await press('Yes');
  // Waits on the portal's array first, so the deletion is proved there and not just on screen.
  await waitFor(() => expect(groups).toHaveLength(0));
  await screen.findByText(/^Event attendees have not been added yet/);
});

test('staff are invited by department; what is refused stays chosen', async () => {
  const { portal, groups } = await openGroups();
  await press('Add Attendees');
  await press('Assign Teaching Staff', 'menuitem');
  // Ticks every department; the next press takes one back, which leaves a single place to invite.
  await press('Select All', 'checkbox');
  await press('Mechanical Engineering', 'checkbox');
  await press('All');
  await press('Anjali Deshpande', 'checkbox');
  await press('Save');
  portal.switches.once('submitEventAttendeeData', 'fail');
  await press('Add Attendee');
  // After the failure the button is pressed again without choosing anew, so success shows that
  // ticks and omissions were kept.
  await waitFor(() => expect(sent(portal, 'submitEventAttendeeData')).toHaveLength(1));
  await press('Add Attendee');
  await screen.findByText('Attendee added successfully.');
  // The groupId is empty because staff are invited by department.
  expect(groups).toMatchObject([{ role: 'teaching', streamId: '51', groupId: '', leftOut: ['320'] }]);
});
