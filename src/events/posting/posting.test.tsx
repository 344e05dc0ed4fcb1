import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allEvents, type InstituteEvent } from '#portal/features/events/eventData';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { navigationRef, resetTo } from '@/navigation';
import { files } from '@/platform/files';
import { pressUnheard } from '@/testing/besideOthers';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { choose, pickDay, pickTime, press, said, type } from '@/testing/press';

const newest = (portal: Portal) => allEvents(portal.world).at(-1);

const description = 'Songs & dances <of all years>.\nCome early, bring friends.';

async function fillIn() {
  await screen.findByLabelText('Title');
  await type('Title', 'Evening of Songs');
  await type('Description', description);
  await choose(/^Category/, 'Cultural');
  await pickDay('Date', '2027-03-05');
  await pickTime('Start Time', '18:00');
  await pickTime('End Time', '20:30');
  await type('Name', 'Meera Rao');
  await type('Number', '9800000001');
  await type('Email', 'meera@example.org');
  await type('Committee Name', 'Music');
  await type('Location', 'Main Hall');
  await type('Terms and Conditions', 'No food inside.');
  await press('Accommodation', 'switch');
  await type('Accommodation Details', 'Guest house');
  files.standIn.picked = [files.standIn.make('stage.png', 'image/png', 'picture')];
  await press('Add Title Image');
}

test('staff post an event with a picture, change it twice and delete it', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'FacultyEventsListDisplay', portal });
  await press('Post event');
  await press('Post Event');
  expect(await screen.findAllByRole('alert')).toHaveLength(2);
  await fillIn();
  portal.switches.once('postEvent', 'refuse');
  await press('Post Event');
  await waitFor(() => expect(sent(portal, 'postEvent')).toHaveLength(1));
  await press('Post Event');
  await screen.findByText('Event posted successfully.');
  const event = newest(portal);
  expect(event).toMatchObject({
    title: 'Evening of Songs',
    category: 'Cultural',
    yearId: '12',
    amount: 0,
    place: 'Main Hall',
    terms: 'No food inside.',
    accommodation: 'Guest house',
    coordinators: [
      { name: 'Meera Rao', number: '9800000001', email: 'meera@example.org', committee: 'Music' },
    ],
    slots: [{ date: '2027-03-05', startTime: '18:00:00', endTime: '20:30:00' }],
  });
  const banner = [...portal.world.files].find(([path]) => path.endsWith(event?.banner ?? '-'));
  expect(Buffer.from(banner?.[1].bytes ?? []).toString()).toBe('picture');
  await press('Close');

  await press('Manage events');
  await press('Evening of Songs');
  await press('Edit', 'menuitem');
  await screen.findByDisplayValue(description);
  await press('Paid', 'radio');
  for (const fee of ['-5', 'abc']) {
    await type('Fee (₹)', fee);
    await press('Update Event');
    await screen.findByText('Event fee amount should be greater than 0.');
  }
  await type('Fee (₹)', '19.99');
  await press('Add Day');
  await press('Update Event');
  await screen.findByText('Event schedule date/time cannot be empty.');
  await press('Remove Day');
  await press('Update Event');
  await screen.findByText('Event updated successfully.');
  expect(event).toMatchObject({ amount: 19.99, yearId: '12', banner: event?.banner });
  await press('Close');

  await press('Evening of Songs');
  await press('Edit', 'menuitem');
  await screen.findByDisplayValue(description);
  await press('Free', 'radio');
  await press(/^Remove \d+\.png/);
  await press('Delete');
  await waitFor(() => expect(event?.banner).toBe(''));
  await type('Description', `${description} Free for all!`);
  await press('Update Event');
  await screen.findByText('Event updated successfully.');
  expect(event).toMatchObject({ amount: 0, slots: [{ date: '2027-03-05' }] });
  expect(event?.description).toBe(
    'Songs &amp; dances &lt;of all years&gt;.<br>Come early, bring friends. Free for all!',
  );
  await press('Close');

  await press('Evening of Songs');
  await press('Delete', 'menuitem');
  fireEvent.changeText(await screen.findByPlaceholderText('Please type YES'), 'yes');
  await press('Yes');
  await screen.findByText("Please type 'YES' to delete the Event.");
  expect(sent(portal, 'DeleteEvent')).toHaveLength(0);
  fireEvent.changeText(screen.getByPlaceholderText('Please type YES'), 'YES');
  portal.switches.once('DeleteEvent', 'lose');
  await press('Yes');
  await screen.findByText('The event has been deleted.');
  expect(allEvents(portal.world)).not.toContain(event);
  await press('Close');

  // A colleague's event can only be looked at.
  await press('Annual Day');
  await screen.findByRole('menuitem', { name: 'View' });
  expect(screen.getAllByRole('menuitem')).toHaveLength(1);
});

test('a picture is there once though its answer got lost and the event is corrected since', async () => {
  const portal = createPortal();
  const event = allEvents(portal.world).find(({ postedBy }) => postedBy === '311') as InstituteEvent;
  const { id: eventId, streamId, yearId } = event;
  const params = { eventId, title: '', streamId, yearId };
  await openApp({ as: 'faculty', at: 'EventsEditFormScreen', params, portal });
  await screen.findByLabelText('Title');
  files.standIn.picked = [files.standIn.make('stage.png', 'image/png', 'picture')];
  await press('Add Images');
  await pressUnheard(portal, 'updateEventDetails', 'Update Event');
  await type('Title', 'An evening of many songs');
  await press('Update Event');
  await screen.findByText('Event updated successfully.');
  expect(event).toMatchObject({ title: 'An evening of many songs', pictures: [{}] });
});

test('an event whose answer got lost is never posted twice', async () => {
  const portal = createPortal();
  const count = allEvents(portal.world).length;
  await openApp({ as: 'faculty', at: 'EventsPostFormScreen', portal });
  await fillIn();
  portal.switches.once('postEvent', 'lose');
  portal.switches.once('getEventsListToDisplay', { slow: 1 });
  portal.switches.once('getEventsListToDisplay', 'refuse');
  await press('Post Event');
  await screen.findByText(/^No answer came/);
  await press('Post Event');
  await screen.findByText('The event has been posted.');
  expect(sent(portal, 'postEvent')).toHaveLength(1);
  expect(allEvents(portal.world)).toHaveLength(count + 1);

  // Another one of that name on the same day isn't taken for it.
  await act(() => resetTo({ name: 'EventsPostFormScreen' }));
  await fillIn();
  portal.switches.once('postEvent', 'fail');
  await press('Post Event');
  await said(/^No answer came/);
});

test('what was typed outlives the application, and an event that arrived then is found', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'EventsPostFormScreen', portal });
  await fillIn();
  portal.switches.once('postEvent', { slow: 60_000 });
  await press('Post Event');
  await waitFor(() => expect(sent(portal, 'postEvent')).toHaveLength(1));
  await reopenApp();
  await act(() => resetTo({ name: 'EventsPostFormScreen' }));
  await screen.findByDisplayValue('Evening of Songs');
  await press('Post Event');
  await screen.findByText('The event has been posted.');
  expect(sent(portal, 'postEvent')).toHaveLength(1);
});

test('what was corrected after a lost answer goes on as a change of the event', async () => {
  const portal = createPortal();
  const count = allEvents(portal.world).length;
  await openApp({ as: 'faculty', at: 'EventsPostFormScreen', portal });
  await fillIn();
  portal.switches.once('postEvent', 'lose');
  portal.switches.once('getEventsListToDisplay', { slow: 1 });
  portal.switches.once('getEventsListToDisplay', 'refuse');
  await press('Post Event');
  await screen.findByText(/^No answer came/);
  await type('Title', 'Evening of many Songs');
  await press('Post Event');
  await press('OK');
  await screen.findByDisplayValue('Evening of many Songs');
  await press('Update Event');
  await screen.findByText('Event updated successfully.');
  expect(allEvents(portal.world).slice(count)).toMatchObject([{ title: 'Evening of many Songs' }]);
});

test('a stored day is taken out at once, and only when the portal agrees', async () => {
  const portal = createPortal();
  const event = byId(allEvents(portal.world), '902');
  if (event) event.postedBy = '311';
  await openApp({
    as: 'faculty',
    at: 'EventsEditFormScreen',
    params: { eventId: '902', streamId: '51', yearId: '11' },
    portal,
  });
  portal.switches.once('DeleteEventDateTime', 'refuse');
  await press('Remove Day');
  await waitFor(() => expect(sent(portal, 'DeleteEventDateTime')).toHaveLength(1));
  portal.switches.once('DeleteEventDateTime', 'lose');
  await press('Remove Day');
  await waitFor(() => expect(event?.slots).toHaveLength(1));
  await waitFor(() => expect(screen.queryByText('Remove Day')).toBeNull());
  await press('Update Event');
  await screen.findByText('Event updated successfully.');
  // What nobody has touched keeps its looks, its year and its entries.
  expect(event).toMatchObject({
    yearId: '11',
    description: '<p>How small workshops use robots, and what they cost.</p>',
    slots: [{ id: '2003', startTime: '10:00:00' }],
  });
});

test('learners find every event of the institute and open the page on which they take part', async () => {
  await openApp({ as: 'learner', at: 'EventListLearner' });
  await press('All events');
  await press(/Photography Walk/);
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'EventDetailsLearnersScreen',
    params: { eventId: '905' },
  });
});
