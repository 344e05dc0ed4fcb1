/**
 * Builds the learners, staff and parents that the roll, the staff list and the sign-in work from.
 * Three small builders inside makePeople stamp the kind, the role and the password hash on the
 * given data, and a shared helper derives the mail address and, where none is given, the picture
 * name. `kind` tells the three shapes apart, so code that branches on it gets the right fields.
 * The records refer to one another by id alone, so an id changed in one record has to be changed
 * wherever a mentor, a child or a transfer names it.
 */
export type Kind = 'student' | 'faculty' | 'parent';

interface Person {
  /** Never the same for two people, whatever their kind. */
  id: string;
  userName: string;
  passwordHash: string;
  /**
   * Has to be the id of an institute that the world knows, since signIn throws when it finds none
   * under it.
   */
  instituteId: string;
  firstName: string;
  lastName: string;
  gender: 'Female' | 'Male';
  email: string;
  mobileNumber: string;
  /**
   * Written as "YYYY-MM-DD" in the records below; the sign-in passes the text on as it stands.
   */
  dateOfBirth: string;
  /** File name in the folder of profile pictures; empty when there is none. */
  picture: string;
  /** The token under which push messages reach the person's device. */
  pushToken?: string;
}

export interface Learner extends Person {
  kind: 'student';
  /**
   * The sign-in hands this word out as `userRole`, while branching goes by `kind`. The two can
   * differ, as "faculty" and "instructor" do, so one can't stand in for the other.
   */
  role: 'learner';
  /** Enrolment id, printed on the ID card. */
  textId: string;
  rollNumber: string;
  /** The learner's semesters in each academic year, and the one chosen as default. */
  years: { yearId: string; groupIds: string[]; defaultGroupId?: string }[];
  /**
   * The id of a faculty record, such as "311". It is left out for a learner without a mentor, as
   * for 4125 and 7045.
   */
  mentorId?: string;
}

export interface Faculty extends Person {
  kind: 'faculty';
  role: 'instructor';
  textId: string;
  staffType: 'teaching' | 'nonteaching';
  salutation: string;
  designation: string;
  /**
   * The order matters to the staff list, which takes the first as the member's one stream.
   */
  streamIds: string[];
  /** What the institute lets the member do beyond teaching, such as "management". */
  grants: string[];
}

export interface Parent extends Person {
  kind: 'parent';
  role: 'parent';
  /** Each child's institute knows the parent under an id of its own. */
  children: { learnerId: string; parentId: string }[];
}

/**
 * A check of `kind` narrows this union. keysOf in the sign-in relies on that: once students and
 * faculty are dealt with, only a parent is left.
 */
export type Account = Learner | Faculty | Parent;

/**
 * The trim keeps a stray space away when either name is empty.
 */
export const fullName = ({ firstName, lastName }: { firstName: string; lastName: string }) =>
  `${firstName} ${lastName}`.trim();

/**
 * What a record has to spell out. The builders supply the omitted fields; the picture comes back
 * as optional because it has a default that a record may replace.
 */
type Given<T extends Account> = Omit<T, 'kind' | 'role' | 'email' | 'passwordHash' | 'picture'> & {
  picture?: string;
};

/**
 * Built from the name alone, so two people with the same first and last name would get the same
 * address. Tell people apart by id.
 */
const mailOf = (name: { firstName: string; lastName: string }) =>
  `${name.firstName}.${name.lastName}@sahyadri.example`.toLowerCase();
/**
 * The given fields are spread last and so win over the derived ones. A record with `picture: ''`
 * therefore ends up without a picture instead of with "first-last.svg"; spreading `given` first
 * would undo that.
 */
const common = <T extends { firstName: string; lastName: string; userName: string }>(given: T) => ({
  email: mailOf(given),
  picture: `${given.firstName}-${given.lastName}.svg`.toLowerCase(),
  ...given,
});

/**
 * Makes new records on each call, and puts the one hash that it is handed into every account.
 */
export function makePeople(passwordHash: string) {
  const learner = (given: Given<Learner>): Learner => ({
    kind: 'student',
    role: 'learner',
    passwordHash,
    ...common(given),
  });
  const member = (given: Given<Faculty>): Faculty => ({
    kind: 'faculty',
    role: 'instructor',
    passwordHash,
    ...common(given),
  });
  const parent = (given: Given<Parent>): Parent => ({
    kind: 'parent',
    role: 'parent',
    passwordHash,
    ...common(given),
  });

  // The first four learners share this very array, not copies of it, so a change to it through one
  // of them shows in all four. The default of a year has to be among its groupIds: "503" for year
  // "12".
  const thirdYearClass = [
    { yearId: '11', groupIds: ['501', '502'], defaultGroupId: '502' },
    { yearId: '12', groupIds: ['503', '504'], defaultGroupId: '503' },
  ];

  // The years decide who sits in which class: the roll looks for learners whose year and semester
  // both match a class. Their order here also sets their order in that class, and with it the
  // district and category that they get there.
  const learners = [
    learner({
      id: '4117',
      userName: 'learner',
      instituteId: '21',
      firstName: 'Asha',
      lastName: 'Kulkarni',
      gender: 'Female',
      mobileNumber: '9822004117',
      dateOfBirth: '2006-03-05',
      textId: 'CS2024-117',
      rollNumber: '17',
      years: thirdYearClass,
      mentorId: '311',
    }),
    learner({
      id: '4118',
      userName: 'rohan',
      instituteId: '21',
      firstName: 'Rohan',
      lastName: 'Deshmukh',
      gender: 'Male',
      mobileNumber: '9822004118',
      dateOfBirth: '2006-07-19',
      textId: 'CS2024-118',
      rollNumber: '18',
      years: thirdYearClass,
      mentorId: '311',
    }),
    learner({
      id: '4121',
      userName: 'meera',
      instituteId: '21',
      firstName: 'Meera',
      lastName: 'Nair',
      gender: 'Female',
      mobileNumber: '9822004121',
      dateOfBirth: '2005-12-30',
      textId: 'CS2024-121',
      rollNumber: '21',
      years: thirdYearClass,
      mentorId: '311',
    }),
    learner({
      id: '4125',
      userName: 'imran',
      instituteId: '21',
      firstName: 'Imran',
      lastName: 'Shaikh',
      gender: 'Male',
      mobileNumber: '9822004125',
      dateOfBirth: '2006-01-11',
      picture: '',
      textId: 'CS2024-125',
      rollNumber: '25',
      years: thirdYearClass,
    }),
    learner({
      id: '4302',
      userName: 'nikhil',
      instituteId: '21',
      firstName: 'Nikhil',
      lastName: 'Kulkarni',
      gender: 'Male',
      mobileNumber: '9822004302',
      dateOfBirth: '2008-09-14',
      textId: 'ME2026-002',
      rollNumber: '2',
      years: [
        { yearId: '11', groupIds: ['600'], defaultGroupId: '600' },
        { yearId: '12', groupIds: ['601', '602'], defaultGroupId: '601' },
      ],
      mentorId: '312',
    }),
    learner({
      id: '7045',
      userName: 'tara',
      instituteId: '34',
      firstName: 'Tara',
      lastName: 'Kulkarni',
      gender: 'Female',
      mobileNumber: '9822007045',
      dateOfBirth: '2011-02-22',
      textId: 'VS-9-045',
      rollNumber: '45',
      years: [
        { yearId: '31', groupIds: ['900'], defaultGroupId: '900' },
        { yearId: '32', groupIds: ['901'], defaultGroupId: '901' },
      ],
    }),
  ];

  // These members open the staff list, ahead of the employees without an account. Transfers and
  // leave levels name "311" and "312" by id.
  const faculty = [
    member({
      id: '311',
      userName: 'faculty',
      instituteId: '21',
      firstName: 'Vikram',
      lastName: 'Joshi',
      gender: 'Male',
      mobileNumber: '9822000311',
      dateOfBirth: '1984-11-02',
      textId: 'EMP-0311',
      staffType: 'teaching',
      salutation: 'Dr.',
      designation: 'Associate Professor',
      streamIds: ['51', '61', '91'],
      grants: ['management', 'courses', 'hostel'],
    }),
    member({
      id: '312',
      userName: 'sunita',
      instituteId: '21',
      firstName: 'Sunita',
      lastName: 'Rao',
      gender: 'Female',
      mobileNumber: '9822000312',
      dateOfBirth: '1979-05-27',
      textId: 'EMP-0312',
      staffType: 'teaching',
      salutation: 'Prof.',
      designation: 'Head of Department',
      streamIds: ['51', '61'],
      grants: ['manage_notice', 'manage_notice_category', 'gate_pass', 'gate_pass_add', 'gate_pass_edit'],
    }),
    member({
      id: '340',
      userName: 'prakash',
      instituteId: '21',
      firstName: 'Prakash',
      lastName: 'Gaikwad',
      gender: 'Male',
      mobileNumber: '9822000340',
      dateOfBirth: '1990-08-08',
      textId: 'EMP-0340',
      staffType: 'nonteaching',
      salutation: 'Mr.',
      designation: 'Office Superintendent',
      streamIds: ['51'],
      grants: ['gate_pass', 'hostel_attendance'],
    }),
    member({
      id: '351',
      userName: 'leela',
      instituteId: '34',
      firstName: 'Leela',
      lastName: 'Menon',
      gender: 'Female',
      mobileNumber: '9822000351',
      dateOfBirth: '1988-01-19',
      textId: 'VS-EMP-051',
      staffType: 'teaching',
      salutation: 'Ms.',
      designation: 'Teacher',
      streamIds: ['91'],
      grants: ['courses'],
    }),
  ];

  // The order of the children matters, because the sign-in takes the first one: this parent starts
  // with learner "4117" under parent id "8801". The third child belongs to institute "34", the
  // parent's own record to "21".
  const parents = [
    parent({
      id: '8801',
      userName: 'parent',
      instituteId: '21',
      firstName: 'Sanjay',
      lastName: 'Kulkarni',
      gender: 'Male',
      mobileNumber: '9822008801',
      dateOfBirth: '1977-04-16',
      children: [
        { learnerId: '4117', parentId: '8801' },
        { learnerId: '4302', parentId: '8802' },
        { learnerId: '7045', parentId: '9310' },
      ],
    }),
  ];

  return { learners, faculty, parents };
}
