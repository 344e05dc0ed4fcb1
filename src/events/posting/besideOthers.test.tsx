import { waitFor } from '@testing-library/react-native';
import { allEvents, newSlot } from '#portal/features/events/eventData';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { openApp } from '@/testing/openApp';
import { choose, pickDay, pickTime, press, type } from '@/testing/press';

const ownEvent = ({ world }: Portal) => allEvents(world).find(({ postedBy }) => postedBy === '311');

keepsWhatOthersSave([
  {
    name: 'an event',
    as: 'faculty',
    at: 'EventsEditFormScreen',
    params: (portal) => {
      const { id = '', streamId, yearId } = ownEvent(portal) ?? {};
      return { eventId: id, title: '', streamId, yearId };
    },
    save: 'Update Event',
    record: (portal) => byId(allEvents(portal.world), ownEvent(portal)?.id) as object,
    change: () => type('Title', 'An evening of many songs'),
    mine: { title: 'An evening of many songs' },
    others: {
      slots: [newSlot({ id: '2991', date: '2027-02-03', startTime: '10:00:00', endTime: '11:00:00' })],
      coordinators: [
        {
          name: 'Meera Nair',
          number: '9822000321',
          email: 'meera@example.org',
          committee: 'Music',
          staffId: '',
          access: [],
        },
      ],
      place: 'The old hall',
      description: '<p>Songs of <b>all</b> years, for everybody who likes them.</p>',
    },
    same: { title: 'An evening of songs and dances' },
  },
]);

test('a price that does not come again stays', async () => {
  const portal = createPortal();
  const event = ownEvent(portal);
  const amount = event?.amount;
  const { id: eventId = '', streamId, yearId } = event ?? {};
  const params = { eventId, title: '', streamId, yearId };
  await openApp({ as: 'faculty', at: 'EventsEditFormScreen', params, portal });
  await type('Title', 'An evening of many songs');
  portal.switches.once('getIndividualEventDetails', {
    reply: { success: 'true', data: { Title: event?.title } },
  });
  await press('Update Event');
  await waitFor(() => expect(event).toMatchObject({ title: 'An evening of many songs', amount }));
  expect(amount).toBeGreaterThan(0);
});

const talk = ({ world }: Portal) => byId(allEvents(world), '905')?.groups ?? [];

addsOnce([
  {
    name: 'a new event',
    as: 'faculty',
    at: 'EventsPostFormScreen',
    save: /^(Post|Update) Event$/,
    action: 'postEvent',
    fill: async () => {
      await type('Title', 'Evening of Songs');
      await choose(/^Category/, 'Cultural');
      await pickDay('Date', '2027-03-05');
      await pickTime('Start Time', '18:00');
      await pickTime('End Time', '20:30');
      await type('Name', 'Meera Rao');
      await type('Number', '9800000001');
      await type('Email', 'meera@example.org');
      await type('Committee Name', 'Music');
    },
    correct: () => type('Title', 'Evening of many Songs'),
    records: ({ world }) => allEvents(world),
    another: (portal) => {
      const known = ownEvent(portal);
      const like = { title: 'Evening of Songs', postedBy: '312', id: '991' };
      if (known) allEvents(portal.world).push({ ...known, ...like });
    },
    isKept: true,
  },
  {
    name: 'an invitation',
    as: 'faculty',
    at: 'EventStudentAssigneeScreen',
    params: () => ({ eventId: '905', streamId: '51', yearId: '12' }),
    save: 'Add Attendee',
    action: 'submitEventAttendeeData',
    fill: async () => {
      await press('Open Computer Engineering');
      await press('Semester 5', 'checkbox');
      await press('All');
      await press(/^Rohan Deshmukh/, 'checkbox');
      await press('Save');
    },
    correct: async () => {
      await press('All');
      await press(/^Meera Nair/, 'checkbox');
      await press('Save');
    },
    records: talk,
    another: (portal) =>
      talk(portal).push({ id: '2191', role: 'student', streamId: '51', groupId: '503', leftOut: [] }),
  },
]);
