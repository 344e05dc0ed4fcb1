/*
 * Puts together the classes of each year: first the learners with an account whose year and
 * semesters match, then made-up classmates until the class has its size. Everything about a
 * classmate follows from its position in the class, so the same roll comes out each time. Lookups
 * go either by year and semester, which gives the students, or by a student's id among the classes
 * of current years.
 */
import { byId } from '../lists';
import { part, type World } from '../world';
import type { Learner } from './people';

/** A student on the institute's roll. Those who also use the application carry its learner's id and name. */
export interface Student {
  id: string;
  firstName: string;
  /**
   * Empty for every fifth classmate and for learners whose father isn't known here, so readers
   * have to cope with a blank.
   */
  fatherName: string;
  lastName: string;
  gender: 'Male' | 'Female' | '0';
  /**
   * Not certain to be a number: the classmate at position 7 has the text "null".
   */
  rollNumber: string;
  district: string;
  category: string;
}

export interface Class {
  yearId: string;
  /** The semesters that the class goes through in the year. */
  groupIds: string[];
  students: Student[];
}

const girls = 'Ananya Diya Ishita Kavya Mitali Neha Pooja Riya Sneha Trupti Vaishnavi Zoya'.split(' ');
const boys = 'Aditya Bhavesh Chirag Dhruv Gaurav Harsh Jay Kunal Manish Omkar Pranav Siddharth'.split(' ');
const fathers = 'Anil Balaji Dilip Ganesh Mahesh Nitin Rajendra Suresh Vinod'.split(' ');
const lastNames =
  'Patil Jadhav Pawar Shinde Bhosale Kadam Chavan Fernandes Iyer Khan More Salunkhe Thorat'.split(' ');
const districts = ['pune', 'pune', 'satara', 'pune', 'solapur', 'kolhapur', 'pune', 'satara', 'ahmednagar'];
const categories = ['open', 'OBC', 'open', 'SC', 'OBC', 'open', 'ST', 'EWS', 'open'];

/**
 * Starts again from the front when the list runs out: position 15 in the 13 last names gives index
 * 2. An empty list gives an empty text.
 */
const pick = (list: string[], at: number) => list[at % list.length] ?? '';

/**
 * Even positions take a girl's name and odd ones a boy's. Halving the position keeps names from
 * being skipped: 0 and 1 both read index 0 of their lists, 2 and 3 index 1. The lists differ in
 * length, which keeps full names from repeating within a class.
 */
const classmate = (id: number, at: number): Student => ({
  id: String(id),
  firstName: pick(at % 2 ? boys : girls, at >> 1),
  fatherName: at % 5 === 4 ? '' : pick(fathers, at),
  lastName: pick(lastNames, at),
  gender: at === 20 ? '0' : at % 2 ? 'Male' : 'Female',
  rollNumber: at === 7 ? 'null' : String(at + 30),
  district: pick(districts, at),
  category: pick(categories, at),
});

const onRoll = (learner: Learner, at: number): Student => ({
  ...learner,
  fatherName: learner.lastName === 'Kulkarni' ? 'Sanjay' : '',
  district: pick(districts, at),
  category: pick(categories, at),
});

/**
 * The place in this list fixes the classmates' ids, and the leave requests count on the first
 * class having 5000 to 5021. Semesters "501" and "502" occur in two years, so a semester alone
 * doesn't identify a class.
 */
const plan = [
  { yearId: '12', groupIds: ['503', '504'], others: 30 },
  { yearId: '12', groupIds: ['501', '502'], others: 28 },
  { yearId: '12', groupIds: ['601'], others: 9 },
  { yearId: '11', groupIds: ['501', '502'], others: 32 },
  { yearId: '32', groupIds: ['901'], others: 41 },
];

export const classes = part<Class[]>(({ learners }) =>
  plan.map(({ yearId, groupIds, others }, place) => {
    // Year and semester must match within the same entry. Learner 4117 had "501" in year "11", and
    // so isn't in the class that has "501" in year "12".
    const known = learners.filter(({ years }) =>
      years.some((year) => year.yearId === yearId && groupIds.some((id) => year.groupIds.includes(id))),
    );
    // Each class has a hundred ids of its own: the first starts at 5000, the last at 5400. More
    // than 100 others would run into the next class.
    const rest = Array.from({ length: others }, (_, at) => classmate(5000 + place * 100 + at, at));
    const longName = { firstName: 'Lakshmi Venkata Narasimha', lastName: 'Chandrashekharaiah-Deshpande' };
    if (rest[3]) rest[3] = { ...rest[3], ...longName };
    return { yearId, groupIds, students: [...known.map(onRoll), ...rest] };
  }),
);

/** The class that goes through a semester in a year. */
export const studentsOf = (world: World, yearId: unknown, groupId: unknown): Student[] =>
  classes(world).find(
    (one) => world.yearIds(yearId).includes(one.yearId) && one.groupIds.includes(String(groupId)),
  )?.students ?? [];

/** A student of the current year, with the semesters of the class. */
export function studentById(world: World, id: unknown) {
  // A list, because more than one year can be marked as current.
  const current = world.years.filter((year) => year.current).map((year) => year.id);
  for (const { yearId, groupIds, students } of classes(world)) {
    // Classes of other years are passed over, so a learner who is on the roll in two years is
    // found with the semesters of the current one.
    const student = current.includes(yearId) ? byId(students, id) : undefined;
    if (student) return { student, groupIds };
  }
  return undefined;
}
