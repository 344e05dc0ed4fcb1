import { type Opening, placementBook, type Training } from '#portal/features/placement/placementData';
import type { Portal } from '#portal/portal';
import { files } from '@/platform/files';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, pickTime, press, type } from '@/testing/press';

const { standIn } = files;
const book = ({ world }: Portal) => placementBook(world);

/** What the learner has added before the form opens, like the first of the institute's. */
function own<Kept extends Opening | Training>(all: Kept[]): Kept {
  const known = all.find(({ id }) => id === '71');
  if (known) return known;
  const added = { ...all[0], id: '71', ownerId: '4117', fields: { ...all[0]?.fields } } as Kept;
  all.push(added);
  return added;
}
const ownOpening = (portal: Portal) => own(book(portal).openings);
const ownTraining = (portal: Portal) => own(book(portal).trainings);

keepsWhatOthersSave([
  {
    name: 'an opening of one’s own',
    as: 'learner',
    at: 'EditOpening',
    params: (portal) => ({ openingDetails: { openingId: ownOpening(portal).id } }),
    save: 'Update',
    record: (portal) => ownOpening(portal).fields,
    change: () => type('Position', 'Welder'),
    mine: { position: 'Welder' },
    others: { eligibility: 'Everybody', offered_CTC: '7' },
    same: { position: 'Turner' },
  },
  {
    name: 'a training of one’s own',
    as: 'learner',
    at: 'EditTraining',
    params: (portal) => ({ trainingDetails: { TrainingId: ownTraining(portal).id } }),
    save: 'Update',
    record: (portal) => ownTraining(portal).fields,
    change: () => type('Title', 'Welding'),
    mine: { title: 'Welding' },
    others: { overview: 'Seams and more' },
    same: { title: 'Turning' },
  },
  {
    name: 'a placement profile',
    as: 'learner',
    at: 'completeProfile',
    params: (portal) => {
      book(portal).answers['4117'] = { 9001: 'asha@example.org', 9002: '9822004117', 9021: 'Software' };
      return { profileId: '77', profileName: 'Campus Placement 2027' };
    },
    save: 'Save',
    record: (portal) => book(portal).answers['4117'] as object,
    change: () => type('What kind of work do you look for?', 'Testing'),
    mine: { 9021: 'Testing' },
    others: { 9001: 'asha.new@example.org' },
    same: { 9021: 'Machines' },
  },
]);

const newOpening = {
  as: 'learner' as const,
  at: 'AddOpening' as const,
  params: () => ({ selectedOrg: { organizationId: '32', name: 'Deccan Motors' } }),
  save: /Add Opening|Update/,
  action: 'tnpLeanerAddOpeningDetails',
  fill: async () => {
    await choose(/^Type/, 'Job');
    await type('Position', 'Welder');
    await type('Offered CTC (LPA)', '4');
    await pickDay('From Date', '2027-01-04');
  },
  correct: () => type('Position', 'Welder for ships'),
};

addsOnce([
  {
    ...newOpening,
    name: 'a new opening',
    records: (portal) => book(portal).openings,
    another: (portal) => {
      ownOpening(portal).fields.position = 'Turner';
    },
    isKept: true,
  },
  {
    ...newOpening,
    name: 'the files of a new opening',
    fill: async () => {
      await newOpening.fill();
      await press('Add a Set of Files');
      await type('Attachment Name', 'Letters');
      standIn.picked = [standIn.make('letter.pdf', 'application/pdf', 'Dear Asha')];
      await press('Add Attachment');
    },
    records: (portal) => book(portal).openings.flatMap(({ sets }) => sets['4117'] ?? []),
    another: (portal) => {
      ownOpening(portal).sets = { 4117: [{ userEnteredKey: 'Letters', timeStamp: 5, attachmentArray: [] }] };
    },
  },
  {
    name: 'a new training',
    as: 'learner',
    at: 'AddTraining',
    save: /Add Training|Update/,
    action: 'tnpLearnerAddTraining',
    fill: async () => {
      await type('Title', 'Welding');
      await choose(/^Academic Year/, '2026-27');
      await choose(/^Department/, 'Computer Engineering');
      await choose(/^Group/, /5/);
      await type('Topic', 'Seams');
      await pickDay('Date', '2027-01-04');
      await pickTime('Start Time', '09:00');
      await pickTime('End Time', '11:30');
      await type('Location', 'Workshop');
    },
    correct: () => type('Title', 'Welding for ships'),
    records: (portal) => book(portal).trainings,
    another: (portal) => {
      ownTraining(portal).fields.title = 'Welding, part two';
    },
    isKept: true,
  },
  {
    name: 'a new organisation',
    as: 'learner',
    at: 'AddOrganization',
    save: 'Add Organization',
    action: 'tnp_addOrganizationDetails',
    fill: async () => {
      const texts = { Country: 'India', State: 'Goa', City: 'Panaji', Contact: '9822004117' };
      for (const [label, text] of Object.entries(texts)) await type(label, text);
      await type('Organization Name', 'Mandovi Ships');
      await type('About Organization', 'They build ships.');
      await type('Email Address', 'jobs@example.org');
      await type('Company Website', 'example.org');
    },
    correct: () => type('City', 'Margao'),
    records: (portal) => book(portal).organizations,
    another: (portal) =>
      book(portal).organizations.push({ id: '91', name: 'Mandovi Ships of Goa', city: 'Vasco', status: '' }),
    isKept: true,
  },
]);
