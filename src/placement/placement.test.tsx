import { screen, waitFor } from '@testing-library/react-native';
import { placementBook } from '#portal/features/placement/placementData';
import { createPortal } from '#portal/portal';
import { day } from '#portal/text';
import { files } from '@/platform/files';
import { openApp, sent } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said, type } from '@/testing/press';
import { foundSets, setsToSend } from './fileSets';
import { problemsOf } from './openings/AddOrganization';
import { answerOf, latestOf, type ProfileComponent, problemOf, valueToSend } from './profile/components';

const { standIn } = files;
const file = (name: string) => standIn.make(name, 'application/pdf', name);

test('one applies for an opening with its questions and a file, and adds a named set while the token runs out', async () => {
  const portal = createPortal();
  const item = { unique_id: '1121', title: 'Junior Developer', added_by_role: 'institute' };
  await openApp({ as: 'learner', at: 'openingDetailsApply', params: { item }, portal });
  await press('Apply');
  expect(await screen.findAllByText('please fill required fields')).not.toHaveLength(0);
  await type('Why this company?', 'I like what you build.');
  await pickDay('Free from', day(portal.world.inDays(30)));
  standIn.picked = [{ ...file('resume.pdf'), size: 20_000_000 }];
  await press('Add Attachment');
  // Whoever has a job already is refused without a word in the status.
  placementBook(portal.world).placed = ['4117'];
  await press('Apply');
  await said('You are placed already.');
  placementBook(portal.world).placed = [];
  portal.switches.once('tnp_ApplyForOpening', 'lose');
  await press('Apply');
  await said('You have applied.');
  const opening = placementBook(portal.world).openings.find(({ id }) => id === '1121');
  expect(opening?.applications['4117']?.answers).toMatchObject([
    { value: 'I like what you build.' },
    {},
    { value: { name: 'resume.pdf' } },
  ]);

  // By its id alone, as from a message.
  await openApp({ as: 'learner', at: 'openingDetailsApply', params: { item: '1121' }, portal });
  await press('Add a Set of Files');
  await type('Attachment Name', 'Marksheets');
  standIn.picked = [file('one.pdf'), file('two.pdf'), file('three.pdf')];
  await press('Add Attachment');
  portal.switches.expireTokens('learner');
  await press('Upload');
  await said('Attachments added successfully.');
  expect(opening?.sets['4117']).toMatchObject([
    {
      userEnteredKey: 'Marksheets',
      attachmentArray: [/one/, /two/, /three/].map((name) => expect.stringMatching(name)),
    },
  ]);
  await press('Add a Set of Files');
  await type('Attachment Name', 'Letters');
  standIn.picked = [file('four.pdf')];
  await press('Add Attachment');
  portal.switches.once('tnp_addAttachmentForOpeningApplicants', 'lose');
  await press('Upload');
  await said('The files are added.');
  expect(opening?.sets['4117']).toHaveLength(2);
});

test('whoever has applied on another device reads so, and what the institute says about it first', async () => {
  const portal = createPortal();
  const item = { unique_id: '1102', title: 'Trainee 19', added_by_role: 'institute' };
  await openApp({ as: 'learner', at: 'openingDetailsApply', params: { item }, portal });
  await screen.findByRole('button', { name: 'Apply' });
  const opening = placementBook(portal.world).openings.find(({ id }) => id === '1102');
  const step = { by: 'Sunita Rao', status: 'Approved', comment: 'Please answer until Friday.' };
  if (opening) opening.applications['4117'] = { answers: {}, steps: [{ ...step, on: portal.world.now() }] };
  await press('Apply');
  await said('You have applied already.');
  await screen.findByText('Please answer until Friday.');
  expect(screen.queryByRole('button', { name: 'Apply' })).toBeNull();
});

test('one of many own trainings with the same title can be changed, also when their list was refused once', async () => {
  const portal = createPortal();
  const { trainings } = placementBook(portal.world);
  const [offered] = trainings;
  for (let id = 1; offered && id <= 12; id++)
    trainings.push({
      ...offered,
      id: String(id),
      ownerId: '4117',
      fields: { ...offered.fields, title: 'Yoga' },
    });
  const item = { TrainingId: '1', Title: 'Yoga' };
  portal.switches.once('tnp_GetTrainingsForLearner', 'refuse');
  await openApp({ as: 'learner', at: 'trainingDetailsApprove', params: { item }, portal });
  await press('Retry');
  await screen.findByRole('button', { name: 'Edit' });
});

test('one sees how far one is, and when one is expected', async () => {
  await openApp({ as: 'learner', at: 'TrainingBottomNavigator' });
  await press('My Interviews');
  await screen.findByText('Round 1');
  await press(/^Opening, tab/);
  await screen.findByText('Approved');
});

test('one looks for an opening by its pay, and applies for a training', async () => {
  const portal = await openApp({ as: 'learner', at: 'TrainingBottomNavigator' });
  await press(/^Opening, tab/);
  await press(/^CTC/);
  await type('Maximum CTC (LPA)', '6');
  await press('Apply');
  await screen.findByText('No openings found.');
  await press(/^Training, tab/);
  await press('Interviews, and how to enjoy them');
  await press('Apply');
  await pressOneOf('Apply');
  await said('You have applied for this training.');
  const [training] = placementBook(portal.world).trainings;
  expect(training?.applicants).toEqual(['4117']);
  await press('Add a Set of Files');
  await type('Attachment Name', 'Notes');
  standIn.picked = [file('notes.pdf')];
  await press('Add Attachment');
  await press('Upload');
  await said('Attachments added successfully.');
  expect(training?.sets['4117']).toMatchObject([{ userEnteredKey: 'Notes' }]);
});

test('a set can be named while its files are still on their way into the phone', async () => {
  await openApp({ as: 'learner', at: 'AddTraining' });
  await press('Add a Set of Files');
  jest.spyOn(files, 'pickDocument').mockImplementationOnce(async () => {
    await new Promise((copied) => setTimeout(copied, 3000));
    return [file('notes.pdf')];
  });
  await press('Add Attachment');
  await type('Attachment Name', 'Notes');
  await pass(3000);
  await screen.findByText('notes.pdf');
  expect(screen.getByLabelText('Attachment Name').props.value).toBe('Notes');
});

test('the profile keeps what another device has stored', async () => {
  const portal = createPortal();
  const profile = { profileId: '77', profileName: 'Campus Placement 2027' };
  await openApp({ as: 'learner', at: 'completeProfile', params: profile, portal });
  await type('Private E-mail', 'asha@example.org');
  await type('Mobile Number', '98220');
  await type('What kind of work do you look for?', 'Software');
  await press('English', 'checkbox');
  await press('Save');
  await said(/^Mobile Number \/ Phone Number is invalid/);
  await type('Mobile Number', '9822004117');
  await press('Save');
  await said('Your profile has been saved successfully.');
  await screen.findByText('0 Mandatory fields Remaining');
  await pass(2000);

  // Meanwhile something is changed on another device.
  const elsewhere = { 9001: 'asha.new@example.org', 9011: ['English', 'Marathi'], 9012: '{"9012-1":"2"}' };
  Object.assign(placementBook(portal.world).answers['4117'] ?? {}, elsewhere);
  await type('What kind of work do you look for?', 'Testing');
  await press('Hindi', 'checkbox');
  await choose(/^Python/, 'Well');
  await press('Save');
  await waitFor(() =>
    expect(placementBook(portal.world).answers['4117']).toMatchObject({
      9001: 'asha.new@example.org',
      9002: '9822004117',
      9011: ['English', 'Marathi', 'Hindi'],
      9012: '{"9012-1":"2","9012-2":"2"}',
      9021: 'Testing',
    }),
  );
});

test("an opening of one's own is added, and loses and gets files while another organisation is chosen", async () => {
  const portal = await openApp({ as: 'learner', at: 'AddOpening' });
  await choose(/^Type/, 'Internship');
  await type('Position', 'Intern');
  await type('Offered CTC (LPA)', '3');
  await pickDay('From Date', day(portal.world.now()));
  await press(/^Organisation/);
  await press(/Deccan Motors/);
  await press('Add a Set of Files');
  await type('Attachment Name', 'Letters');
  // As an iPhone names all photos.
  standIn.picked = [file('image.pdf'), file('image.pdf')];
  await press('Add Attachment');
  await press('Add Opening');
  await said('Opening added successfully.');
  const own = () => placementBook(portal.world).openings.find(({ ownerId }) => ownerId === '4117');
  expect(own()).toMatchObject({
    organizationId: '32',
    fields: {
      position: 'Intern',
      type: 'Internship',
      offered_CTC: '3',
      from_date: day(portal.world.now()),
      to_date: '',
    },
  });

  await press('Intern');
  await press('Edit');
  await type('Position', 'Trainee');
  await press(/^Organisation/);
  await press(/Sahyadri Software/);
  await press(/^Remove .*-image\.pdf/);
  // Nothing can be added to a set that is stored.
  expect(screen.queryByRole('button', { name: 'Add Attachment' })).toBeNull();
  await press('Add a Set of Files');
  await type('Attachment Name', 'Marks');
  standIn.picked = [file('marks.pdf')];
  await press('Add Attachment');
  await press('Update');
  await said('Opening updated successfully.');
  expect(own()).toMatchObject({ organizationId: '31', fields: { position: 'Trainee' } });
  expect(own()?.sets['4117']).toMatchObject([
    { userEnteredKey: 'Letters', attachmentArray: [expect.stringMatching(/image-2/)] },
    { userEnteredKey: 'Marks', attachmentArray: [expect.stringMatching(/marks/)] },
  ]);

  Object.assign(own() ?? {}, { approved: true });
  await press('Trainee');
  await press('Delete');
  await pressOneOf('Delete');
  await said('This opening is approved and stays.');
  expect(own()).toBeDefined();
});

test("a training of one's own is added once over a lost answer", async () => {
  const portal = await openApp({ as: 'learner', at: 'AddTraining' });
  await type('Title', 'Welding');
  await choose(/^Academic Year/, '2026-27');
  await choose(/^Department/, 'Computer Engineering');
  await press(/^Group/);
  await press(/Semester 5|5/, 'option');
  await type('Topic', 'Seams');
  await pickDay('Date', day(portal.world.now()));
  await type('Location', 'Workshop');
  await pickTime('Start Time', '09:00');
  await pickTime('End Time', '11:30');
  portal.switches.once('tnpLearnerAddTraining', 'lose');
  await press('Add Training');
  await said('The training is saved.');
  const own = placementBook(portal.world).trainings.filter(({ ownerId }) => ownerId === '4117');
  expect(own).toMatchObject([{ fields: { title: 'Welding', slots: [{ startTime: '09:00:00' }] } }]);

  const item = { TrainingId: own[0]?.id ?? '', Title: 'Welding' };
  await openApp({ as: 'learner', at: 'trainingDetailsApprove', params: { item }, portal });
  portal.switches.once('tnp_deleteLearnerAddedTraining', 'lose');
  await press('Delete');
  await pressOneOf('Delete');
  await said('The training is deleted.');
});

test('sets of one save have keys of their own, and removed files are named by the set', () => {
  const stored = [
    {
      id: '5',
      name: 'Old',
      files: [
        { uri: 'f/a.pdf', name: 'a.pdf' },
        { uri: 'f/b.pdf', name: 'b.pdf' },
      ],
    },
  ];
  const sets = [
    { ...stored[0], name: 'Old', files: stored[0]?.files.slice(1) ?? [] },
    { name: 'One', files: [file('1.pdf')] },
    { name: 'Two', files: [file('2.pdf')] },
    { name: 'Empty', files: [] },
  ];
  const { objects, parts, removed } = setsToSend(sets, stored, 100);
  expect(objects).toMatchObject([
    { userEnteredKey: 'One', timeStamp: 100 },
    { userEnteredKey: 'Two', timeStamp: 101 },
  ]);
  expect(parts.map(({ field }) => field)).toEqual(['100[]', '101[]']);
  expect(removed).toEqual({ 5: ['a.pdf'] });
});

test('sets that share a key lose only the files that were taken out', () => {
  const set = (name: string) => ({ id: '5', name, files: [{ uri: `f/${name}`, name }] });
  const stored = ['a.pdf', 'b.pdf', 'c.pdf'].map(set);
  expect(setsToSend(stored, stored, 100).removed).toEqual({});
  expect(setsToSend(stored.slice(2), stored, 100).removed).toEqual({ 5: ['a.pdf', 'b.pdf'] });
});

const profileParts = { 1: { uniqueId: '9012', type: 'Single Line' }, 2: { uniqueId: '9001', value: '' } };
test.each([
  ['EditOpening', { openingDetails: { openingId: '71' } }, 'Update', 'tnpLearnerGetIndividualOpeningDetails'],
  ['completeProfile', { profileId: '77' }, 'Save', 'tnp_GetIndividualStudentData'],
] as const)('%s: what did not come is not saved as none unasked', async (at, params, save, action) => {
  const portal = createPortal();
  const opening = { openingId: '71', organisationId: '32', type: 'job', position: 'Welder', eligibility: '' };
  const data = at === 'EditOpening' ? opening : { 1: { configuredComponents: profileParts } };
  portal.switches.once(action, { reply: { success: 'true', data } });
  await openApp({ as: 'learner', at, params, portal });
  await press(save);
  await press('Go Back');
  expect(sent(portal, 'tnpLearnerUpdateOpeningDetails')).toHaveLength(0);
  expect(sent(portal, 'tnp_UpdateLearnerPlacementProfile')).toHaveLength(0);
});

test('a set of files that another device has added is not taken for the one that was sent', async () => {
  const sent = { sets: [{ name: 'Marks', files: [file('1.pdf')] }] };
  const stored = [{ name: 'Letters', id: '5', files: [file('a.pdf')] }];
  const { before, arrived } = foundSets(async () => [...stored]);
  const known = await before(sent);
  stored.push({ name: 'Photos', id: '6', files: [file('b.pdf')] });
  expect(await arrived(sent, known)).toBeUndefined();
  stored.push({ name: 'Marks', id: '7', files: [file('1.pdf')] });
  expect(await arrived(sent, known)).toBeTruthy();
});

const organization = {
  name: 'A',
  about_company: 'B',
  country: 'India',
  state: 'MH',
  city: 'Pune',
  email: 'Jobs.pune@example.org',
  contact_no: '9822000000',
  website: 'example.org',
};
test.each([
  [{}, undefined],
  [{ email: '' }, 'Please enter correct email address'],
  [{ email: 'two..dots@example.org' }, 'Please enter correct email address'],
  [{ email: '"jobs @ Pune"@[10.0.0.1]' }, undefined],
  [{ contact_no: '982200000' }, 'Please enter correct contact number'],
  [{ city: '' }, 'All fields are required'],
])('an organisation with %j: %s', (change, problem) => {
  expect(Object.values(problemsOf({ ...organization, ...change }))[0]).toBe(problem);
});

test('a moment of the profile goes back as it came, or as it was changed', () => {
  const component = { uniqueId: 1, type: 'Date Time', value: '05 Mar, 2027 | 02:30:00 pm' };
  expect(answerOf(component)).toBe('2027-03-05 14:30');
  expect(valueToSend(component, undefined)).toBe(component.value);
  expect(valueToSend(component, '2027-03-06 09:05')).toBe('06 Mar, 2027 | 09:05:00 am');
  const photo = { uniqueId: 2, type: 'Profile Picture', componentConfiguration: { requiredValue: true } };
  const stored = { ...photo, value: { fileName: 'me.jpg' } };
  expect(problemOf(stored, { 2: answerOf(stored) })).toBeUndefined();
  expect(valueToSend(stored, answerOf(stored))).toBe(stored.value);
  expect(problemOf({ ...photo, value: '' }, {})).toMatch(/^Please fill/);
});

const languages = { optionData: { 1: { id: 1, name: 'English' }, 2: { id: 2, name: 'Marathi, Konkani' } } };
test.each<[string, object, unknown, unknown]>([
  ['Checkbox', languages, '["English"]', ['English']],
  ['Checkbox', languages, 'Marathi, Konkani', ['Marathi, Konkani']],
  ['Skills', languages, 'English,Marathi', ['English', 'Marathi']],
  ['Grid Input', {}, { '1-2': 'Good' }, '{"1-2":"Good"}'],
  ['Grid Input', {}, '{"1-2":"Good"}', '{"1-2":"Good"}'],
  ['Single Line', {}, [], ''],
])('the answer to a "%s" of %j, stored as %j, is read as %j', (type, componentConfiguration, value, read) => {
  expect(answerOf({ uniqueId: 1, type, componentConfiguration, value })).toEqual(read);
});

test('what a second reading of the profile lacks is kept', () => {
  const loaded: ProfileComponent[] = [
    { uniqueId: 1, type: 'Email', value: 'asha@example.org' },
    { uniqueId: 2, type: 'Phone', value: '98' },
  ];
  expect(latestOf([], loaded)).toEqual(loaded);
  const now = { 2: { uniqueId: '2', type: 'Phone', value: '99' }, 3: { uniqueId: 3 }, 1: { uniqueId: 1 } };
  const values = latestOf([{ configuredComponents: now }], loaded).map(({ value }) => value);
  expect(values).toEqual(['asha@example.org', '99', undefined]);
});
