import { act, screen, waitFor } from '@testing-library/react-native';
import { passes, trips } from '#portal/features/transport/transportData';
import { createPortal, type Portal } from '#portal/portal';
import { day } from '#portal/text';
import { go, goToTab, isOpen } from '@/navigation';
import { standInCamera } from '@/platform/codeCamera';
import { network } from '@/platform/network';
import { when } from '@/testing/besideOthers';
import { openApp, reopenApp, sent, setAppState } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said } from '@/testing/press';
import { pendingOf } from './fees/requests';

const scan = (code: string) => act(async () => standInCamera.read([code]));
const ofToday = ({ world }: Portal) => trips(world).find((trip) => trip.day === day(world.now()));

describe('a driver', () => {
  const openTrip = async (portal: Portal, tab: 'DriverTrips' | 'Attendance') => {
    await openApp({ as: 'faculty', at: 'Transport', portal });
    await screen.findByText('Bus Pass');
    await act(async () => void goToTab(tab));
    await press(/Kothrud - Campus/);
    await screen.findByRole('switch', { name: 'Rohan Deshmukh on board' });
  };

  test('marks by hand and by card, over a lost connection, and ends the trip with all of it', async () => {
    const portal = createPortal();
    await openTrip(portal, 'Attendance');
    await press('Start Trip');
    await press('Start');
    await screen.findByText('Started');
    await press('All on board', 'switch');
    await press('Rohan Deshmukh on board', 'switch');
    await press('Meera Nair on board', 'switch');
    await press('Scan');
    await scan('ST4121');
    await screen.findByText('QR ID - ST4121');
    await pressOneOf('Back');
    portal.switches.offline(true);
    await press('Save');
    await screen.findByText('Not saved yet');
    portal.switches.offline(false);
    await press('End Trip');
    await pickTime('End Time', '23:59');
    await press('End');
    await screen.findByText('Completed');
    expect(ofToday(portal)).toMatchObject({ status: 'completed', absent: ['4118'] });

    await openTrip(portal, 'DriverTrips');
    expect(await screen.findByRole('switch', { name: 'Rohan Deshmukh on board' })).not.toBeChecked();
    expect(screen.getByRole('switch', { name: 'Meera Nair on board' })).toBeChecked();
  });

  test('sees how many trips there are and with which bus, and none where the portal refuses to list none', async () => {
    const portal = await openApp({ as: 'faculty', at: 'Transport' });
    await screen.findByText('Bus Pass');
    await act(async () => void goToTab('Attendance'));
    await screen.findByText('1 Entry');
    await screen.findByText('Vehicle: MH 12 QT 4471');
    portal.switches.once('transport_getMyRides', 'refuse');
    await choose(/^Status/, 'Cancelled');
    await screen.findByText('Trips not found for the selected date and applied filters.');
  });

  test('keeps whom the assistant has marked meanwhile', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    Object.assign(ofToday(portal) ?? {}, { absent: ['4118', '4121'] });
    await press('Meera Nair on board', 'switch');
    await press('Save');
    await said('Passenger attendance updated successfully.');
    expect(ofToday(portal)).toMatchObject({ absent: ['4118'] });
    await screen.findByText('12 of 13 on board');
  });

  test('keeps whom the assistant marks between a lost attempt and the next one', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    await press('Meera Nair on board', 'switch');
    portal.switches.once('transport_addPassengerAttendance', 'fail');
    when(portal, 'transport_addPassengerAttendance', () =>
      Object.assign(ofToday(portal) ?? {}, { absent: ['4118', '4121'] }),
    );
    await press('Save');
    await said('Passenger attendance updated successfully.');
    expect(ofToday(portal)).toMatchObject({ absent: ['4118'] });
  });

  test('finds its switches again after the phone closed the application, beside what the assistant saved', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    await press('Meera Nair on board', 'switch');
    await press('Rohan Deshmukh on board', 'switch');
    await press('Rohan Deshmukh on board', 'switch');
    const trip = ofToday(portal);
    Object.assign(trip ?? {}, { absent: ['4121'] });
    await reopenApp();
    await act(async () => void goToTab('DriverTrips'));
    await screen.findByText("Who is on board isn't saved yet");
    await act(
      async () =>
        void go('TripDetails', {
          tripDetails: { uniqueId: `${trip?.id}`, scheduleId: '71', dateRaw: trip?.day },
        }),
    );
    await screen.findByText('12 of 13 on board');
    await screen.findByText('Saved as absent');
    // Nothing is written over what a colleague may have marked meanwhile.
    portal.switches.once('transport_getMyRides', 'fail', 4);
    await press('Save');
    await said(/nothing was sent/);
    expect(trip).toMatchObject({ absent: ['4121'] });
    await press('Save');
    await said('Attendance updated successfully');
    // Before anybody had saved, switching him back was a mark too.
    expect(trip).toMatchObject({ absent: ['4118'] });
  });

  test('asks before all on board takes back whom the assistant has seen missing', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    await press('All on board', 'switch');
    await press('Rohan Deshmukh on board', 'switch');
    Object.assign(ofToday(portal) ?? {}, { absent: ['4121'] });
    await press('Save');
    await screen.findByText('Is Meera Nair on board?');
    expect(ofToday(portal)).toMatchObject({ absent: ['4121'] });
    await press('Absent');
    await said('Passenger attendance updated successfully.');
    expect(ofToday(portal)).toMatchObject({ absent: ['4121', '4118'] });
    await screen.findByText('11 of 13 on board');
    expect(screen.queryByText('Not saved yet')).toBeNull();
  });

  test('records nobody as absent by mistake, and nothing over an answer that lacks who was marked', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    await press('Save');
    await screen.findByText('Record all 13 as absent?');
    await press('Cancel');
    expect(ofToday(portal)).toMatchObject({ absent: [] });
    await press('Meera Nair on board', 'switch');
    await press('Save');
    await said('Passenger attendance updated successfully.');
    await press('Rohan Deshmukh on board', 'switch');
    const { absent } = ofToday(portal) ?? {};
    portal.switches.once('transport_getMyRides', { reply: { success: 'true', data: {} } });
    await press('Save');
    await said(/^Failed to Update Attendance/);
    expect(ofToday(portal)).toMatchObject({ absent });
    Object.assign(ofToday(portal) ?? {}, { status: 'completed' });
    await press('Save');
    await said(/^This trip is over by now/);
  });

  test('is told that the trip has started before it is cancelled', async () => {
    const portal = createPortal();
    await openTrip(portal, 'Attendance');
    await press('Cancel Trip');
    Object.assign(ofToday(portal) ?? {}, { status: 'started' });
    await pressOneOf('Cancel Trip', 0);
    await said('The trip has been started meanwhile.');
    expect(ofToday(portal)?.status).toBe('started');
    await screen.findByRole('button', { name: 'End Trip' });
    await press('Cancel Trip');
    await pressOneOf('Cancel Trip', 0);
    await screen.findByText('Cancelled');
  });

  test("can't end the trip of another day, and finds the passengers again without a connection", async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    const next = trips(portal.world).find(({ day: other }) => other > day(portal.world.now()));
    portal.switches.offline(true);
    await act(async () => network.set({ connected: false, kind: 'unknown' }));
    await pressOneOf('Back');
    await press(/Kothrud - Campus/);
    await screen.findByRole('switch', { name: 'Rohan Deshmukh on board' });
    await screen.findByRole('button', { name: 'End Trip' });
    await act(async () => network.set({ connected: true, kind: 'wifi' }));
    portal.switches.offline(false);
    await act(
      async () =>
        void go('PassengerList', {
          trips: { uniqueId: `${next?.id}`, scheduleId: '71', dateRaw: next?.day },
        }),
    );
    await screen.findAllByRole('switch', { name: 'Rohan Deshmukh on board' });
    await waitFor(() => expect(screen.queryByRole('button', { name: 'End Trip' })).toBeNull());
  });

  test('finds what was saved though the trips could not be read again', async () => {
    const portal = createPortal();
    await openTrip(portal, 'DriverTrips');
    await press('Meera Nair on board', 'switch');
    portal.switches.once('transport_getMyRides', { slow: 0 });
    portal.switches.once('transport_getMyRides', 'fail', 30);
    await press('Save');
    await said('Passenger attendance updated successfully.');
    await pressOneOf('Back');
    await pass(500);
    await press(/Kothrud - Campus/);
    expect(await screen.findByRole('switch', { name: 'Meera Nair on board' })).toBeChecked();
    expect(screen.getByRole('switch', { name: 'Rohan Deshmukh on board' })).not.toBeChecked();
  });
});

test("a parent sees that today's bus doesn't run", async () => {
  const portal = createPortal();
  for (const trip of trips(portal.world)) if (trip.day === day(portal.world.now())) trip.status = 'cancelled';
  await openApp({ as: 'parent', at: 'TransportBottomNavigator', portal });
  expect(await screen.findAllByText('Cancelled')).toHaveLength(1);
});

test('a parent reads once that no trip could be had, and one press brings them all', async () => {
  const portal = createPortal();
  portal.switches.once('transport_getPassengerWiseScheduledTrips', 'refuse', 2);
  await openApp({ as: 'parent', at: 'TransportBottomNavigator', portal });
  await press('Retry');
  await screen.findByRole('button', { name: /Live Status/ });
  await screen.findByText('Upcoming Trips');
  expect(screen.queryByText('Retry')).toBeNull();
});

test("today's bus stays in view while it can't be read anew", async () => {
  const portal = await openApp({ as: 'parent', at: 'TransportBottomNavigator' });
  await screen.findByRole('button', { name: /Live Status/ });
  portal.switches.once('transport_getPassengerWiseScheduledTrips', 'refuse', 2);
  await setAppState('background');
  await setAppState('active');
  await pass(2000);
  expect(screen.getByRole('button', { name: /Live Status/ })).toBeTruthy();
});

test('a parent sees the bus come nearer, and is told when its place is an old one', async () => {
  const portal = createPortal();
  const at = (time: string) => portal.switches.time(`${day(portal.world.now())}T${time}:00+05:30`);
  at('07:35');
  const bus = ofToday(portal);
  if (bus) bus.status = 'started';
  const trip = { uniqueId: `${bus?.id}`, routeId: '71' };
  await openApp({ as: 'parent', at: 'LiveStatus', params: { trip }, portal });
  await screen.findByText('As of here');
  expect(screen.queryByText('Reached')).toBeNull();
  at('07:45');
  await pass(61_000);
  await screen.findByText('Reached');
  portal.switches.once('GetTransportRouteStopsListWithTime', 'fail', 4);
  await pass(90_000);
  await screen.findByText(/position couldn't be read/);
});

test.each([
  // The office issues it, and says then what it costs.
  ['learner', 'BusPassRequestScreen', { status: 'pending', amount: 0 }],
  ['parent', 'ParentBusPassRequest', { status: 'issued', amount: 800 }],
] as const)('a %s asks for a bus pass; another stop needs another bus', async (as, at, made) => {
  const portal = await openApp({ as, at });
  await press('Request');
  await said(
    as === 'parent'
      ? 'Please fill all fields'
      : 'Please Select Form Date,Please Select To Date,Please Select Your Stop',
  );
  const from = day(portal.world.inDays(50));
  await pickDay('From Date', from);
  await pickDay('To Date', day(portal.world.inDays(60)));
  await press(/^Your Stop/);
  await press(/^Hadapsar Gadital/, 'option');
  await press('Choose');
  await press(/^Your Stop/);
  await press(/^Karve Nagar/, 'option');
  await press('Request');
  await screen.findAllByText(/^Please (Select Your Route|fill all fields)/);
  await press('Choose');
  await press('Request');
  await said('Bus pass requested successfully.');
  const pass = () => passes(portal.world).at(-1);
  expect(pass()).toMatchObject({ userId: '4117', scheduleId: '71', stopId: '2', from, ...made });
});

test('a parent agrees to a price that has risen meanwhile', async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentBusPassRequest' });
  await pickDay('From Date', day(portal.world.inDays(50)));
  await pickDay('To Date', day(portal.world.inDays(60)));
  await press(/^Your Stop/);
  await press(/^Karve Nagar/, 'option');
  await press('Choose');
  const known = passes(portal.world).length;
  const data = { 2: { unique_id: 2, name: 'Karve Nagar', stop_amount: '950' } };
  portal.switches.once('GetTransportStopList', { reply: { success: 'true', data, sortedIdArray: [2] } });
  await press('Request');
  await said('A bus pass from Karve Nagar costs ₹ 950.00 now, not ₹ 800.00.');
  expect(passes(portal.world)).toHaveLength(known);
  await pressOneOf('Request', -1);
  await said('Bus pass requested successfully.');
  expect(passes(portal.world).at(-1)).toMatchObject({ amount: 950 });
  await waitFor(() => expect(isOpen('ParentBusPassRequest')).toBe(false));
});

test('a parent who presses twice, or leaves while the price is looked up, gets no pass too many', async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentBusPassRequest' });
  await pickDay('From Date', day(portal.world.inDays(50)));
  await pickDay('To Date', day(portal.world.inDays(60)));
  await press(/^Your Stop/);
  await press(/^Karve Nagar/, 'option');
  await press('Choose');
  portal.switches.once('GetTransportStopList', { slow: 3000 });
  await press('Request');
  expect(screen.queryByRole('button', { name: 'Request', disabled: false })).toBeNull();
  await press('Back');
  await press('Leave');
  await pass(10_000);
  expect(sent(portal, 'transport_addPassengersToSchedule')).toEqual([]);
});

test('a learner takes a request back though the answer gets lost', async () => {
  const portal = createPortal();
  const [known] = passes(portal.world);
  if (known) known.status = 'pending';
  const busPass = { uniqueId: '901', status: 'pending', routeName: 'Kothrud - Campus' };
  await openApp({ as: 'learner', at: 'BussPassDetails', params: { busPass }, portal });
  portal.switches.once('transport_cancelBusPassRequest', 'lose');
  await press('Cancel Request');
  await press('OK');
  await said('The request is cancelled.');
  expect(known?.status).toBe('cancelled');
});

test('a card shows what is due for the bus, and overpaying one fee pays nothing of another', async () => {
  const portal = await openApp({ as: 'faculty', at: 'Transport' });
  await screen.findByText('Kothrud - Campus');
  await act(async () => void goToTab('ScannerScreen'));
  await screen.findByText('Scan QR code to view transport fees.');
  // The answer about the card before it comes last.
  portal.switches.once('getUserFeesDetailsForTransport', { slow: 3000 });
  await scan('ST4121');
  await scan('ST4117');
  await screen.findByText('Total Pending Amount');
  await pass(4000);
  expect(screen.getByText('Asha Kulkarni')).toBeTruthy();
  expect(
    pendingOf([
      { templateTotalAmount: '1000', templateTotalPaidAmount: 400 },
      { templateTotalAmount: 500, templateTotalPaidAmount: 700 },
      { templateTotalPaidAmount: 10 },
    ]),
  ).toBe(60_000);
  for (const unread of ['N/A', 'Rs. 7,000'])
    expect(pendingOf([{ templateTotalAmount: unread }, { templateTotalAmount: 0 }])).toBeUndefined();
});
