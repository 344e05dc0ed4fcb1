/*
 * Describes to the shared two-phone check how each profile editor is opened, changed and saved.
 * `others` names a field that `mine` leaves alone, while `same` holds another value for the very
 * field that `mine` changes.
 */
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { type } from '@/testing/press';

keepsWhatOthersSave([
  {
    name: "a learner's profile on two phones",
    as: 'learner',
    at: 'StudentPersonlize',
    save: 'Update Information',
    record: ({ world }) => world.learners[0] as object,
    // Types exactly the name that `mine` holds.
    change: () => type('First Name', 'Aasha'),
    mine: { firstName: 'Aasha' },
    others: { mobileNumber: '9822000777' },
    same: { firstName: 'Ashaa' },
  },
  {
    name: 'the profile of staff on two phones',
    as: 'faculty',
    at: 'FacultyEditProfileScreen',
    save: 'Update Information',
    record: ({ world }) => world.faculty.find(({ userName }) => userName === 'faculty') as object,
    change: () => type('First Name', 'Vikrant'),
    mine: { firstName: 'Vikrant' },
    others: { mobileNumber: '9822000777' },
    same: { firstName: 'Victor' },
  },
]);
