/*
 * Plays whole stories on the inventory screens and then checks the store's data and the requests
 * that were sent. Each test has a portal of its own, and opening the app again with that portal
 * carries the story on as another user or on another screen. What storeBook returns is live: tests
 * read it after an action, and write into it midway to act as a colleague or another device. A
 * switch set just before an action disturbs one call by its name.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { decideConsumption } from '#portal/features/inventory/consumption';
import {
  approvedQuantity,
  available,
  issued,
  returned,
  storeBook,
} from '#portal/features/inventory/storeData';
import { createPortal, type Portal } from '#portal/portal';
import { day } from '#portal/text';
import { go, goToTab, setFlags } from '@/navigation';
import { standInCamera } from '@/platform/codeCamera';
import { openApp, screen, sent } from '@/testing/openApp';
import { choose, pass, pickDay, press, pressOneOf, said, type } from '@/testing/press';

const laboratory = /^Applied Chemistry and Materials Testing Laboratory/;
/**
 * Takes the last indent in the book, so it has to be called after raising one. The cast hides a
 * possible undefined from the types; with an empty book the test would fail at its first use of
 * the result.
 */
const newest = ({ world }: Portal) =>
  storeBook(world).indents.at(-1) as never as ReturnType<typeof storeBook>['indents'][number];

/** A finger that trembles. */
async function pressTwice(name: string) {
  // A name can occur more than once, as "Raise Indent" does on the list and on the last step, so
  // the last enabled button is taken.
  const button = (await screen.findAllByRole('button', { name, disabled: false })).at(-1);
  // Both presses share one act, so nothing is drawn between them that could disable the button;
  // the app itself has to ignore the second.
  await act(async () => {
    fireEvent.press(button as never);
    fireEvent.press(button as never);
  });
}

/**
 * Starts the app anew as the given user, while the portal keeps what was done before.
 */
const openTab = async (portal: Portal, user: string, tab: string) => {
  await openApp({ as: 'faculty', user, at: 'FacultyInventoryNewBottomTabs', portal });
  await press(tab, 'tab');
};

test('twelve are asked for, five approved, two issued and received, one comes back', async () => {
  const portal = createPortal();
  const { world } = portal;
  // A function, so that each call gives the present stock; before keeps the figure from the start
  // for comparison.
  const stock = () => available(world, '802', '901');
  const before = stock();

  await openApp({ as: 'faculty', at: 'FacultyInventoryNewBottomTabs', portal });
  await press('Raise Indent');
  await press(laboratory, 'radio');
  await press('Next');
  await choose(/^Asset Catalog/, 'Beaker 250 ml (Available Qty. 12)');
  await type('Quantity (In Nos)', '12');
  await press('Next');
  await screen.findByLabelText('Number of Days');
  await pickDay('Expected Date', day(world.inDays(3)));
  // The call is disturbed and the button pressed twice, yet success must be told and a single
  // request sent.
  portal.switches.once('inventory_raiseIndent', 'lose');
  await pressTwice('Raise Indent');
  await said('Indent Raised Successfully!');
  const indent = newest(portal);
  expect(indent).toMatchObject({ requested: 12, assetId: '901', storeId: '802' });
  expect(sent(portal, 'inventory_raiseIndent')).toHaveLength(1);
  // Finds the same indent on the approver's and the keeper's lists by the number it was just
  // given.
  const card = new RegExp(`^IND/${indent.id} - Beaker`);

  await openTab(portal, 'sunita', 'Approve Indent');
  await press(card);
  // Fewer than the 12 asked for, so that the approved and the requested quantity can't be mistaken
  // for each other later on.
  await type('Approved Quantity', '5');
  portal.switches.once('inventory_approveIndent', 'lose');
  await pressTwice('Approve');
  await said('Your decision has been saved.');
  expect(approvedQuantity(indent)).toBe(5);

  // Issuing and taking back follow the same steps at the counter. A date is picked only where one
  // is passed, as for issuing.
  const overTheCounter = async (
    way: RegExp,
    items: string[],
    note: string,
    action: string,
    date?: string,
  ) => {
    await openTab(portal, 'prakash', 'Issue Indent');
    await press(card);
    await press(way);
    for (const item of items) await press(new RegExp(item), 'checkbox');
    await type(note, 'At the counter');
    if (date) await pickDay('Expected Return Date', date);
    await pressTwice(action);
  };
  portal.switches.once('inventory_issueAsset', 'lose');
  await overTheCounter(/^Issue Qty/, ['BKR 001', 'BKR 002'], 'Issuer Note', 'Issue 2', day(world.inDays(9)));
  await said('Issued Indent Successfully!');
  // Five are approved but two issued, and the stock falls by two: it is the issue that takes from
  // the store, not the approval.
  expect([issued(indent), stock()]).toEqual([2, before - 2]);
  // The keeper holds two roles, each at another institute.
  expect(sent(portal, 'inventory_issueAsset')[0]).toMatchObject({ iidArray: { 0: '21', 1: '34' } });

  // What the list has told is old by now.
  const params = { indent: { uniqueId: indent.id, status: 'Pending' } };
  // The route says Pending although two are issued. Receiving must be offered all the same, so the
  // screen can't go by what it was handed.
  await openApp({ as: 'faculty', at: 'IndentDetails', params, portal });
  await press('Receive Assets');
  // Nothing is ticked yet, so there is nothing to confirm.
  expect(await screen.findByRole('button', { name: 'Mark as Received', disabled: true })).toBeTruthy();
  await press(/^BKR 001/, 'checkbox');
  await press(/^BKR 002/, 'checkbox');
  portal.switches.once('inventory_updateReceivedAssetList', 'lose');
  await pressTwice('Mark as Received');
  await said('1 indent(s) asset received Successfully.');
  expect(indent.issues.map(({ received }) => received)).toEqual([true, true]);

  // Both are chosen at first; one stays out.
  portal.switches.once('inventory_returnAsset', 'lose');
  // Pressing BKR 002 takes it out of the choice, so the button counts 1 and BKR 001 is the one
  // that comes back.
  await overTheCounter(/^Return Qty/, ['BKR 002'], 'Return Note', 'Take Back 1');
  await said('Returned Indent Successfully!');
  // What was issued stays at 2 after the return; the one returned lifts the stock from before - 2
  // to before - 1.
  expect([issued(indent), returned(indent), stock()]).toEqual([2, 1, before - 1]);
  await screen.findByText('Partially Returned');
  // The first issue is the item that came back, so its history has all three steps, in the order
  // they happened.
  expect(
    storeBook(world)
      .movements.filter(({ itemId }) => itemId === indent.issues[0]?.itemId)
      .map(({ action }) => action),
  ).toEqual(['Added the stock', 'Issued to', 'Returned by']);
});

test('a decision keeps what another approver has said since the list was read', async () => {
  const portal = createPortal();
  const indent = storeBook(portal.world).indents.find(({ id }) => id === '7003');
  // A message about a new indent leads straight to those to decide about.
  await openApp({ as: 'faculty', portal });
  // Set before the tabs open, so that they find the flag on arrival.
  setFlags({ isIssueIndent: true });
  await act(() => go('FacultyInventoryNewBottomTabs'));
  await press(/^IND\/7003/);
  await screen.findByLabelText('Approved Quantity');
  // Written after the screen has read the indent and before the press. The decision sent carries
  // those of the others along, so a stale copy would wipe this one out.
  if (indent)
    indent.decisions = {
      340: { approver_id: '340', approvedStatus: 'Approved', approvedQuantity: '2', comment: '' },
    };
  await press('Approve');
  await said('Indent approved successfully.');
  // Object.keys lists such number-like keys in ascending order, so this holds although 340 was
  // entered first.
  expect(Object.keys(indent?.decisions ?? {})).toEqual(['311', '340']);
});

test('who decides second starts from what the first has granted', async () => {
  const portal = createPortal();
  const indent = storeBook(portal.world).indents.find(({ id }) => id === '7003');
  await openTab(portal, 'faculty', 'Approve Indent');
  await press(/^IND\/7003/);
  // Empties the field, so the first press must end at the message and decide nothing.
  await type('Approved Quantity', '');
  await press('Approve');
  await screen.findByText('Enter how much is approved.');
  await type('Approved Quantity', '1');
  await type('Comment', 'One will do.');
  await press('Approve');
  await said('Indent approved successfully.');
  await openTab(portal, 'prakash', 'Approve Indent');
  await press(/^IND\/7003/);
  // The limit is still the 2 asked for, while the field starts from the 1 granted. Approving
  // without typing therefore stores 1 for the second approver as well.
  await screen.findByText('Up to 2 Nos. 1 Nos granted by Vikram Joshi');
  await press('Approve');
  await said('Indent approved successfully.');
  expect(indent?.decisions).toMatchObject({
    311: { approvedQuantity: '1', comment: 'One will do.' },
    340: { approvedQuantity: '1' },
  });
});

test('nobody approves what has been changed or rejected since they read it', async () => {
  const portal = createPortal();
  const indent = storeBook(portal.world).indents.find(({ id }) => id === '7003');
  // Fails at once if the indent isn't there, and lets the lines below use it without further
  // checks.
  if (!indent) throw new Error('There is no such indent.');
  await openTab(portal, 'faculty', 'Approve Indent');
  await press(/^IND\/7003/);
  await screen.findByLabelText('Approved Quantity');
  // Lowered from 2 behind the open screen, so the approver would be granting something they
  // haven't read.
  indent.requested = 1;
  await press('Approve');
  await said(/has been changed/);
  // Put back first, so that the next refusal can only come from the other approver's decline.
  indent.requested = 2;
  indent.decisions = {
    340: { approver_id: '340', approvedStatus: 'Declined', approvedQuantity: '', comment: '' },
  };
  await press('Approve');
  await said(/has been decided/);
  // Both attempts must be stopped before a request goes out, not merely turned down by the portal.
  expect(sent(portal, 'inventory_approveIndent')).toEqual([]);
});

test('what a colleague has taken back meanwhile is not taken back again', async () => {
  const portal = createPortal();
  const indent = storeBook(portal.world).indents.find(({ id }) => id === '7004');
  await openTab(portal, 'prakash', 'Issue Indent');
  await press(/^IND\/7004/);
  await press(/^Return Qty/);
  await type('Return Note', 'At the counter');
  // Two items are out and both are chosen, hence the 2 in the name.
  await screen.findByRole('button', { name: 'Take Back 2' });
  const [first] = indent?.issues ?? [];
  // One of the two comes back behind the open screen. The press must be refused, and the button
  // then counts the one that is left.
  if (first) first.returned = 1;
  await press('Take Back 2');
  await said(/Please look again/);
  // An inactive indent takes nothing back either; it is made active again below so that the last
  // attempt can succeed.
  if (indent) indent.active = false;
  await press('Take Back 1');
  await said(/no longer/);
  expect(sent(portal, 'inventory_returnAsset')).toEqual([]);
  if (indent) indent.active = true;
  await press('Take Back 1');
  await said('Returned successfully.');
  // One was returned by the colleague and one by this user; neither is counted twice.
  expect(indent?.issues.map(({ returned }) => returned)).toEqual([1, 1]);
});

test('of two who issue the last one at once, one gets it', async () => {
  const portal = createPortal();
  const { items } = storeBook(portal.world);
  const marker = items.find(({ storeId, assetId }) => storeId === '803' && assetId === '905');
  await openTab(portal, 'faculty', 'Issue Indent');
  await press(/^IND\/7005/);
  await press(/^Issue Qty/);
  // One more than the 5 that may still be issued, to see the limit before the allowed quantity is
  // typed.
  await type('Quantity', '6');
  expect(await said(/should not be greater than the approved quantity/)).toBeTruthy();
  await type('Quantity', '5');
  await type('Issuer Note', 'Last box');
  // A colleague has just handed out the rest.
  if (marker) marker.quantity = 0;
  // The screen has read a stock that is gone by now, so the shortage has to be noticed at the
  // press.
  await press('Issue');
  await said(/^This is no longer in the store/);
  // Issuing 5 from an empty box would have left -5.
  expect(marker?.quantity).toBe(0);
});

test('no more is consumed than there is, and what is approved leaves the store', async () => {
  const portal = await openApp({ as: 'faculty', at: 'CreateConsumptionRequest' });
  const { world } = portal;
  await choose(/^Department/, 'Computer Engineering');
  await choose(/^Semester/, 'Semester 5');
  await choose(/^Practical Subject/, 'Data Communication and Computer Networks Laboratory');
  await choose(/^Batch/, 'Batch A');
  await press(/^Session/);
  // Whichever session comes first will do, which is why only the form of its id is checked below.
  const [session] = await screen.findAllByRole('option');
  await act(async () => void fireEvent.press(session as never));
  await choose(/^Store Department/, 'Applied Chemistry and Materials Testing Laboratory, CHEM');
  await type('Number of Users', '17');
  await press('Next');
  await press(/^Asset Catalog/);
  expect(
    await screen.findByRole('option', { name: 'Beaker 250 ml, Not a consumable', disabled: true }),
  ).toBeTruthy();
  await press('Filter Paper', 'option');
  // One above the 12 in store is refused; exactly 12 is allowed.
  await type('Quantity (In Box)', '13');
  await said('Added quantity is more than the available quantity.');
  await type('Quantity (In Box)', '12');
  portal.switches.once('inventory_addDailyConsumption', 'lose');
  await pressTwice('Add Consumption');
  await said('Daily consumption added successfully!');
  const { consumptions } = storeBook(world);
  expect(consumptions).toHaveLength(4);
  expect(consumptions.at(-1)).toMatchObject({ date: day(world.now()), users: '17' });
  // For arrays toMatchObject also compares the length, so this proves that the two presses sent
  // one request.
  expect(sent(portal, 'inventory_addDailyConsumption')).toMatchObject([
    { batch_id: '7501', session_id: expect.stringMatching(/^\d+$/) },
  ]);
  // Asking leaves the stock untouched; the decision below takes the 12 out and leaves 0.
  expect(available(world, '802', '903')).toBe(12);
  decideConsumption(world, consumptions.at(-1)?.id ?? '');
  expect(available(world, '802', '903')).toBe(0);
});

test('a learner asks for three and confirms their receipt', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentRaiseIndent' });
  await press('Raise Indent');
  await press(/^Central Store/, 'radio');
  await press('Next');
  await choose(/^Asset Catalog/, 'A4 Paper (Available Qty. 25)');
  await press('Previous');
  await press(laboratory, 'radio');
  await press('Next');
  // What one store has isn't asked of the other.
  expect(screen.queryByText(/A4 Paper/)).toBeNull();
  await choose(/^Asset Catalog/, 'Filter Paper (Available Qty. 12)');
  await type('Quantity (In Box)', '3');
  await press('Next');
  await screen.findByLabelText('Number of Days');
  // A learner's own name stands in a fixed field, as they can't ask for anybody else.
  expect(screen.getByDisplayValue('Asha Kulkarni')).toBeTruthy();
  await pickDay('Expected Date', day(portal.world.inDays(3)));
  // Pressed without a note, which learners have to give, so the request is held back.
  await press('Raise Indent');
  await said('Please fill all mandatatory data');
  await type('Indent Note /Reason', 'Project');
  await press('Raise Indent');
  await said('Indent raised successfully.');
  const indent = newest(portal);
  expect(indent).toMatchObject({ raisedById: '4117', requested: 3, issued_to_type: 'user' });
  // The approval and the issue are written straight into the book, which spares the test the
  // approver's and the keeper's screens.
  indent.decisions = {
    311: { approver_id: '311', approvedStatus: 'Approved', approvedQuantity: '3', comment: '' },
  };
  // It has to be unreceived, or its row would be locked; the 3 is what the row shows as the issued
  // quantity.
  indent.issues.push({ id: '1', itemId: '6016', quantity: 3, returned: 0, received: false });
  await openApp({ as: 'learner', at: 'StudentRaiseIndent', portal });
  const card = await screen.findByRole('button', { name: new RegExp(`^IND/${indent.id}`) });
  // The long press selects the card, and only then does the footer offer to receive.
  await act(async () => void fireEvent(card, 'longPress'));
  await press('Receive Assets');
  await press(/Issued Quantity : 3/, 'checkbox');
  await press('Mark as Received');
  await said('1 indent(s) asset received Successfully.');
  expect(indent.issues[0]?.received).toBe(true);
});

test('what is changed keeps all the rest, and can be withdrawn until it is decided', async () => {
  const portal = createPortal();
  const { indents, consumptions } = storeBook(portal.world);
  const [indent] = indents;
  // A copy, because indent is the live object that the edit will change.
  const before = { ...indent };
  await openApp({ as: 'faculty', at: 'FacultyInventoryNewBottomTabs', portal });
  await press(/^IND\/7001/);
  // Written on another device, after this one has read the list.
  const elsewhere = { request_note: 'For Friday' };
  // The screen still holds the old note, so saving what it was handed would undo this one.
  Object.assign(indent ?? {}, elsewhere);
  await press('Edit');
  await press('Next');
  await type('Quantity (In Litre)', '1.5');
  await press('Next');
  await press('Save');
  await said('Indent updated successfully.');
  // Compares the whole indent: apart from the note written elsewhere, only the quantity may
  // differ.
  expect(indent).toEqual({ ...before, ...elsewhere, requested: 1.5 });
  await press(/^IND\/7001/);
  portal.switches.once('inventory_deleteRaisedIndent', 'lose');
  await press('Mark as Inactive');
  await press('Yes');
  await said('You have successfully updated status to inactive a indent.');
  expect(indent?.active).toBe(false);

  await act(async () => void goToTab('IssueIndent'));
  await pressOneOf(/Consumed Qty: 2 Box/, -1);
  // Another change behind the open screen, this time to a consumption; the edit must keep the 21
  // users.
  Object.assign(consumptions[0] ?? {}, { users: '21' });
  await press('Edit');
  await press('Next');
  await type('Quantity (In Box)', '3');
  await press('Save');
  await said('Daily consumption added successfully!');
  // Only the quantity was edited, so batch and subject must come through as well.
  expect(consumptions[0]).toMatchObject({
    assets: { 903: '3' },
    batchId: '7501',
    subjectId: '7102',
    users: '21',
  });
  await press(/Consumed Qty: 3/);
  // It isn't gone because the portal refuses to list it.
  portal.switches.once('inventory_activeInactiveDailyConsumption', 'fail');
  // The change fails and the list that could tell what became of it is refused. The user must hear
  // that no answer came, not that it worked. The second attempt meets neither switch and goes
  // through.
  portal.switches.once('inventory_getDailyConsumption', 'refuse');
  await press('Mark as Inactive');
  await press('Yes');
  await said(/^No answer came\./);
  await press('Mark as Inactive');
  await press('Yes');
  await said('You have successfully updated status to inactive a consumption.');
  expect(consumptions[0]?.active).toBe(false);
});

test('what the store has left sets no limit while it is unknown', async () => {
  const portal = createPortal();
  const AssetDetails = { 1: { assetId: '903', assetName: 'Filter Paper', assetConsumedQuantity: '2' } };
  const entry = { Uniqueid: '7401', AcademicYearId: '12', StreamId: '51', storeId: '802', UserCount: '9' };
  // The entry tells what was consumed, but not what the store has left.
  const now = { ...entry, Status: 'Added', ConsumptionDate: '2027-01-01', AssetDetails };
  const reply = { success: 'true', total: 1, data: { 7401: now } };
  portal.switches.once('inventory_getDailyConsumption', { reply });
  // The route carries the id alone, so the rest of the form has to come from the reply.
  const params = { consumptionDetails: { Uniqueid: '7401' } };
  await openApp({ as: 'faculty', at: 'CreateConsumptionRequest', params, portal });
  await press('Next');
  // Twice the 2 consumed so far; with the stock unknown it must be taken as typed.
  await type('Quantity', '4');
  expect(screen.getByDisplayValue('4')).toBeTruthy();
});

/**
 * The department comes before the person, because choosing one clears the person picked.
 */
const forColleague = async () => {
  await press('User', 'radio');
  await choose(/^Department, All/, 'Computer Engineering');
  await choose(/^Issued To User/, 'Anjali Deshpande');
};

// Each case gives a title, the user who asks, the steps that choose the receiver and the fields
// that the indent must then have. For a colleague it is raised under the colleague's id, 320; for
// a department it stays with the user, 311.
test.each<[string, string, () => Promise<void>, object]>([
  ['a colleague', 'prakash', forColleague, { raisedById: '320' }],
  [
    'a department, where others keep that store',
    'faculty',
    () => choose(/^Issued To Department/, /^Civil/),
    { raisedById: '311', requester_department_id: '804', issued_to_type: 'department' },
  ],
])('a keeper asks the central store for %s, once', async (_, user, chooseReceiver, raised) => {
  const portal = createPortal();
  await openTab(portal, user, 'Issue Indent');
  await press('Raise indent');
  await choose(/^Asset Catalog/, 'Whiteboard Marker (Available Qty. 60)');
  await type('Quantity (In Nos)', '2');
  await press('Next');
  await chooseReceiver();
  await pickDay('Expected Date', day(portal.world.inDays(3)));
  portal.switches.once('inventory_raiseIndent', 'lose');
  await press('Raise Indent');
  await said('Indent Raised Successfully!');
  // 801 is the central store, which is asked here without a step for choosing a store.
  expect(newest(portal)).toMatchObject({ ...raised, storeId: '801', assetId: '905', requested: 2 });
});

test('a label tells what it is on and where that has been', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'FacultyInventoryNewBottomTabs', portal });
  await screen.findAllByText('Indent');
  await act(async () => void goToTab('ApproveIndent'));
  // The label gives only the number, so the series has to be chosen before it is read.
  await choose(/^Asset Series/, 'BKR');
  await pass(1500);
  // The camera reports from outside the press helpers, so the read is wrapped in act to let the
  // screen settle.
  await act(async () => standInCamera.read(['001']));
  await screen.findByText('Borosil Limited');
  await press('Asset Movement', 'tab');
  await screen.findByText('Added the stock');
  await pressOneOf('Back');
  await pass(1500);
  // A refused search must read like one without a match, and not as a failure.
  portal.switches.once('inventory_getSubAssetList', 'refuse');
  await act(async () => standInCamera.read(['999']));
  await screen.findByText('No matching asset details found.');
});
