import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allEvents, newEvent, newParticipant } from '#portal/features/events/eventData';
import { ticketCode } from '#portal/features/events/events';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { writeDay } from '@/basics';
import { isOpen } from '@/navigation';
import { navigationRef } from '@/navigation/go';
import { standInCamera } from '@/platform/codeCamera';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import { network } from '@/platform/network';
import { atGateway } from '@/testing/atGateway';
import { openApp, screen, scrollToEnd, sent } from '@/testing/openApp';
import { pass, pickDay, press } from '@/testing/press';
import { daysFrom } from './days';

const lastSent = (portal: Portal, action: string) => sent(portal, action).at(-1);

describe('the dashboard', () => {
  test.each([
    [
      'learner',
      'EventListLearner',
      ['Today’s events', 'Upcoming events', 'Registered events', 'Completed events'],
      3,
    ],
    [
      'faculty',
      'EventListFaculty',
      ['Today’s events', 'Upcoming events', 'Registered events', 'Completed events'],
      2,
    ],
    [
      'parent',
      'EventListParent',
      ['All events', 'Today’s events', 'Upcoming events', 'Registered events'],
      3,
    ],
  ] as const)('of a %s', async (as, at, titles, longer) => {
    await openApp({ as, at });
    await screen.findByText(titles[0]);
    const headings = screen.getAllByRole('heading').map(({ props }) => props.children);
    expect(headings.filter((text) => String(text).endsWith('events'))).toEqual(titles);
    expect(screen.getAllByText('View All')).toHaveLength(longer);
  });

  test('says when there are no events, and when nobody knows', async () => {
    const portal = createPortal();
    allEvents(portal.world).length = 0;
    await openApp({ as: 'learner', at: 'EventListLearner', portal });
    await screen.findByText('No Events Available');

    const failing = createPortal();
    failing.switches.once('getEventDashboardList', 'refuse', 3);
    failing.switches.once('getRegisteredEventList', 'refuse');
    await openApp({ as: 'parent', at: 'EventListParent', portal: failing });
    await press('Retry');
    await screen.findAllByText('Talk: Robots on the Shop Floor');
  });

  test('a card leads to the event and shares its public page only', async () => {
    await openApp({ as: 'learner', at: 'EventListLearner' });
    fireEvent.press((await screen.findAllByRole('button', { name: 'Share Coding Marathon' }))[0] as never);
    expect(links.standIn.shared.at(-1)).toMatch(/public\/event\/#\/eventList\/sit\/coding-marathon$/);
    const [card] = await screen.findAllByText('Annual Day');
    await act(async () => void fireEvent.press(card as never));
    expect(navigationRef.getCurrentRoute()).toMatchObject({
      name: 'EventDetailsLearnersScreen',
      params: { eventId: '903', instituteId: '21', eventInstituteUrl: '', eventUrl: '' },
    });
  });
});

describe('a list', () => {
  test('is read page by page and narrowed', async () => {
    const portal = await openApp({
      as: 'faculty',
      at: 'FacultyEventListing',
      params: { screenName: 'CompletedEventList' },
    });
    await screen.findByText('Blood Donation Camp');
    const [yesterday, lastWeek] = [-1, -7].map((days) => writeDay(daysFrom(new Date(), days)));
    expect(lastSent(portal, 'getEventDashboardList')).toMatchObject({
      limitPerPage: 10,
      fromDate: '2010-01-01',
      toDate: yesterday,
      Payment: '',
    });
    await scrollToEnd();
    await screen.findByText(/^Guest Lecture 1:/);

    await press('Event Type, All Type');
    await press('Co-Curricular', 'option');
    await press(/^Date, /);
    await pickDay('Start Date', lastWeek ?? '');
    await press('Apply');
    await screen.findByRole('button', { name: /^Date, .* - DD\/MM\/YYYY$/ });
    expect(lastSent(portal, 'getEventDashboardList')).toMatchObject({
      pageIndex: 1,
      eventType: 'CoCurricular',
      fromDate: lastWeek,
    });
    await screen.findByText('No events found.');
  });

  test('of registrations tells what is paid', async () => {
    await openApp({ as: 'learner', at: 'EventListing', params: { screenName: 'RegisteredEventList' } });
    await screen.findByText('Payment Pending');
    expect(screen.getAllByText('Paid')).toHaveLength(1);
  });
});

describe('the page of an event', () => {
  test('leads a participant to the ticket under the right id', async () => {
    const portal = await openApp({
      as: 'learner',
      at: 'EventDetailsLearnersScreen',
      params: { eventId: '902' },
    });
    await press('Show Ticket');
    const participant = byId(allEvents(portal.world), '902')?.participants.find(
      ({ userId }) => userId === '4117',
    );
    expect(navigationRef.getCurrentRoute()).toMatchObject({
      name: 'EventTicket',
      params: { uniqueid: '902', participantId: participant?.id, instituteId: '21' },
    });
  });

  test('opens the receipt under its own title, also when there is a certificate', async () => {
    await openApp({ as: 'learner', at: 'EventDetailsLearnersScreen', params: { eventId: '907' } });
    await press('More');
    await press('Show Receipt', 'menuitem');
    await waitFor(() =>
      expect(navigationRef.getCurrentOptions()).toMatchObject({ title: 'Payment Receipt' }),
    );
  });

  test('calls nobody registered whose payment has failed', async () => {
    const portal = createPortal();
    const mine = byId(allEvents(portal.world), '906')?.participants.find(({ userId }) => userId === '4117');
    Object.assign(mine ?? {}, { paymentStatus: 'failed' });
    await openApp({ as: 'learner', at: 'EventDetailsLearnersScreen', params: { eventId: '906' }, portal });
    await screen.findByText(/^Created by/);
    expect(screen.queryByText('Registered')).toBeNull();
  });

  test('takes no second payment while it can’t be read anew', async () => {
    const params = { eventId: '906' };
    const portal = await openApp({ as: 'learner', at: 'EventDetailsLearnersScreen', params });
    await press('Pay Now');
    await press(/Easebuzz/);
    portal.switches.once('getEventIndividualEventDetails', 'refuse', 20);
    await atGateway(portal, 'paid');
    const shown = () => screen.queryByRole('button', { name: 'Pay Now', disabled: false });
    for (let wait = 0; wait < 60 && !shown(); wait++) await pass(1000);
    await press('Pay Now');
    await pass(500);
    expect(screen.queryByText('Select Payment Gateway')).toBeNull();
  });

  test('of another institute is asked for at both; staff ask for theirs once', async () => {
    const params = { eventId: '980', instituteId: '34' };
    const portal = await openApp({ as: 'learner', at: 'EventDetailsLearnersScreen', params });
    await screen.findByText('Science Fair');
    expect(lastSent(portal, 'eventDetailGetParticipantList')?.iidArray).toEqual(['34', '21']);

    const staff = await openApp({ as: 'faculty', at: 'FacultyEventDetails', params });
    await screen.findByText('Science Fair');
    await pass(100);
    expect(lastSent(staff, 'eventDetailGetParticipantList')?.iidArray).toEqual(['21', '34']);
    expect(sent(staff, 'GetInstructorAssignedInstituteIdArray')).toHaveLength(1);
  });
});

describe('the registration', () => {
  const open = async (eventId: string, as: 'learner' | 'faculty' = 'learner') => {
    const at = as === 'learner' ? 'EventDetailsLearnersScreen' : 'FacultyEventDetails';
    const portal = await openApp({ as, at, params: { eventId } });
    await press('Register');
    const mine = () => byId(allEvents(portal.world), eventId)?.participants ?? [];
    return { portal, mine };
  };

  test.each(['learner', 'faculty'] as const)('of a %s for a free event leads back to it', async (as) => {
    const { mine } = await open('903', as);
    await press('Register');
    await screen.findByText('You are registered');
    expect(mine()).toMatchObject([{ userId: as === 'learner' ? '4117' : '311' }]);
    await press('Close');
    await screen.findByRole('button', { name: 'Show Ticket' });
  });

  test('keeps what was typed until everything needed is there and has arrived', async () => {
    const { portal, mine } = await open('901');
    fireEvent.changeText(await screen.findByPlaceholderText('Name of your team'), 'Robots');
    await press('Proceed to pay');
    await screen.findByText('Please fill all required fields');
    fireEvent.changeText(screen.getByPlaceholderText('E-mail address for the invitation'), 'asha');
    await press('Proceed to pay');
    await screen.findAllByText('Enter valid email');
    fireEvent.changeText(
      screen.getByPlaceholderText('E-mail address for the invitation'),
      'asha@sit.example',
    );
    await press(/^Language/);
    await press('Python', 'option');
    await press('Yes', 'radio');
    await press('Dinner', 'checkbox');
    portal.switches.once('eventAddParticipantList', 'refuse');
    await press('Proceed to pay');
    await pass(500);
    expect(mine()).toEqual([]);
    portal.switches.once('eventAddParticipantList', 'lose');
    await press('Proceed to pay');
    await screen.findByText('Select Payment Gateway');
    expect(lastSent(portal, 'eventAddParticipantList')).toMatchObject({
      academicYear: '12',
      sid: '51',
      groupId: '503',
    });
    expect(mine()).toMatchObject([{ answers: { 71: 'Robots', 76: 'Python', 77: 'Yes', 78: ['Dinner'] } }]);
  });

  test('whose file stalls can be called off, and is there once', async () => {
    const portal = createPortal();
    const event = byId(allEvents(portal.world), '903');
    event?.fields.push({ id: '81', type: 'attachment', text: 'Letter', required: true });
    const params = { eventId: '903', instituteId: '21', eventTitle: 'Annual Day', amount: 0 };
    await openApp({ as: 'learner', at: 'EventRegister', params, portal });
    files.standIn.picked = [files.standIn.make('letter.pdf', 'application/pdf', 'x')];
    await press('Add Attachment');
    portal.switches.once('eventAddParticipantList', { slow: 60_000 });
    await press('Register');
    await press('Cancel');
    await press('Register');
    await screen.findByText('You are registered');
    expect(event?.participants).toHaveLength(1);
  });

  test.each(['paid', 'cancelled'] as const)('leads back to the event after a payment was %s', async (end) => {
    const { portal, mine } = await open('905');
    await press('Proceed to pay');
    await press(/Easebuzz/);
    await atGateway(portal, end);
    const result = end === 'paid' ? 'Show Ticket' : 'Pay Now';
    for (let wait = 0; wait < 60 && !screen.queryByRole('button', { name: result }); wait++) await pass(1000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('EventDetailsLearnersScreen');
    expect(isOpen('EventRegister')).toBe(false);
    expect(mine()).toMatchObject([{ paymentStatus: end === 'paid' ? 'success' : 'pending' }]);
  });

  test('that exists already leads back to the event', async () => {
    const { mine } = await open('905');
    mine().push(newParticipant({ id: '2500', userId: '4117', paymentStatus: 'success' }));
    await press('Proceed to pay');
    await screen.findByRole('button', { name: 'Show Ticket' });
  });

  test('needs its questions first', async () => {
    const portal = createPortal();
    portal.switches.once('eventDetailGetParticipantList', 'refuse');
    const params = { eventId: '901', instituteId: '21', eventTitle: 'Coding Marathon', amount: 150 };
    await openApp({ as: 'learner', at: 'EventRegister', params, portal });
    await screen.findByRole('button', { name: 'Retry' });
    expect(screen.queryByRole('button', { name: 'Proceed to pay' })).toBeNull();
    await press('Retry');
    await screen.findByPlaceholderText('Name of your team');
  });
});

describe('at the door', () => {
  const open = async () => {
    const portal = createPortal();
    const event =
      byId(allEvents(portal.world), '902') ??
      newEvent({ id: '', title: '', start: new Date(), postedBy: '' });
    await openApp({ as: 'faculty', at: 'FacultyEventDetails', params: { eventId: '902' }, portal });
    await press('More');
    await press('Mark Attendance', 'menuitem');
    await press('Select a Slot');
    await press(/10:00 AM - 11:30 AM/, 'option');
    await pass(100);
    const scan = (code: string) => act(async () => standInCamera.read([code]));
    const ticket = (at: number) => ticketCode(event, event.participants[at] as never);
    return { portal, event, scan, ticket };
  };

  test('a ticket counts once, a stranger’s never', async () => {
    const { portal, event, scan, ticket } = await open();
    await scan(ticket(0));
    await screen.findByText('Attendance have been Marked Successfully!');
    await scan('x-903-5-5');
    await screen.findByText('Invalid Ticket!');
    expect(sent(portal, 'eventAddUpdateParticipantAttendanceStatus')).toHaveLength(1);
    // Somebody else holds up a picture of it.
    await pass(2100);
    await scan(ticket(0));
    await screen.findByText('This ticket has been used already.');
    screen.getByText(/^Marked on this phone at /);
    expect(event.participants.filter(({ present }) => present.size)).toHaveLength(1);
  });

  test.each([
    ['without a connection', 'Please connect to Internet!'],
    ['when no answer came', /^No answer came/],
  ])('%s the same ticket can be read again after four seconds', async (when, words) => {
    const { portal, event, scan, ticket } = await open();
    const offline = when === 'without a connection';
    if (offline) await act(async () => network.set({ connected: false, kind: 'unknown' }));
    else portal.switches.once('eventAddUpdateParticipantAttendanceStatus', 'fail');
    await scan(ticket(1));
    await screen.findByText(words);
    if (offline) await act(async () => network.set({ connected: true, kind: 'wifi' }));
    await scan(ticket(1));
    expect(event.participants[1]?.present.size).toBe(0);
    await pass(4100);
    await scan(ticket(1));
    await screen.findByText('Attendance have been Marked Successfully!');
  });

  test('a slow answer stays with its own ticket, and a lost one is remembered', async () => {
    const { portal, event, scan, ticket } = await open();
    event.participants[0]?.present.add('2003');
    portal.switches.once('eventAddUpdateParticipantAttendanceStatus', { slow: 3000 });
    await scan(ticket(0));
    await screen.findByText('Checking ...');
    portal.switches.once('eventAddUpdateParticipantAttendanceStatus', 'lose');
    await scan(ticket(1));
    await screen.findByText(/^No answer came/);
    await screen.findByText('Checking ...');
    portal.switches.once('eventAddUpdateParticipantAttendanceStatus', { slow: 300 });
    await scan(ticket(2));
    screen.getByText('Checking 2 codes ...');
    screen.getByText(/^No answer came/);
    screen.getByText(`Ticket ${ticket(1).split('-').at(-1)}`);
    await screen.findByText('Attendance have been Marked Successfully!');
    await pass(3000);
    const words = screen.getAllByText(/^This ticket|^Attendance/).map(({ props }) => props.children);
    expect(words).toEqual(['This ticket has been used already.']);
    screen.getByText(`Ticket ${ticket(0).split('-').at(-1)}`);
    await pass(4000);
    await scan(ticket(1));
    await screen.findByText(/^The scan before got no answer/);
  });
});
