/*
 * Holds the fixed list of what earns staff their credits, module by module. The rows are written
 * as short tuples to keep the table readable, and turned into objects with named fields once, when
 * the module is first imported.
 */
import type { IconName } from '@/components';

export interface StaffRules {
  /**
   * Must differ from the other names, since the page tells its cards apart by it.
   */
  name: string;
  icon: IconName;
  /** What earns credits once, such as settings, and what does each time. */
  once: string[];
  /**
   * An empty list has a meaning: the page then leaves out the word 'Dynamic', as with Payroll, and
   * an empty `once` leaves out 'Static', as with Online Exam. Within a list the texts must differ,
   * because they serve as keys.
   */
  each: string[];
}

/**
 * The last two places have the same type, so the compiler won't notice if they are swapped; the
 * order is once, then each.
 */
type Line = [name: string, icon: IconName, once: string[], each: string[]];

const table: Line[] = [
  ['Online Exam', 'laptop', [], ['Prepare an exam', 'Publish its result']],
  ['Result Analysis', 'chart-line', [], ['Enter the marks of an exam']],
  [
    'Academic Planning',
    'tasks',
    ['Plan the syllabus of a subject'],
    ['Conduct a session', 'Mark attendance'],
  ],
  ['Assignment', 'file-alt', [], ['Give an assignment', 'Grade what was submitted']],
  ['LMS', 'book-reader', [], ['Publish a course', 'Complete a course']],
  ['Online Feedback', 'comments', [], ['Receive good feedback']],
  ['Outcome', 'bullseye', ['Define the outcomes of a subject'], ['Map an assessment to outcomes']],
  ['Notice board', 'bullhorn', [], ['Publish a notice']],
  ['Leave Management', 'calendar-minus', [], ['Decide a request in time']],
  ['Inventory', 'archive', [], ['Handle a request for things']],
  ['Committee and meeting', 'handshake', [], ['Hold a meeting', 'Write its minutes']],
  ['Rubrics', 'th', ['Set up a rubric'], ['Assess with a rubric']],
  ['T & p', 'user-tie', [], ['Organise a training or a placement']],
  ['Transport', 'bus', ['Set up a route'], ['Record a trip']],
  ['Library', 'book', [], ['Add a resource', 'Issue a book']],
  ['Payroll', 'money-check', ['Complete the salary details'], []],
  ['Certificate', 'certificate', [], ['Issue a certificate']],
  ['Accounting', 'calculator', ['Set up the accounts'], ['Record a voucher']],
  ['Mentoring', 'users', [], ['Hold a meeting with mentees']],
  ['Fees', 'rupee-sign', ['Set up a fee structure'], ['Record a payment']],
  ['Inward-outward', 'exchange-alt', [], ['Register a letter']],
  ['Hostel', 'building', ['Set up the rooms'], ['Decide a gate pass']],
  ['Assessment', 'clipboard-check', [], ['Assess a learner']],
  ['Admission', 'user-plus', ['Set up an application form'], ['Process an application']],
  ['Online Grievance', 'exclamation-circle', [], ['Resolve a grievance']],
  ['Peer Learning', 'user-friends', [], ['Ask a valid question', 'Answer a question']],
  ['Faculty Profile', 'id-badge', ['Complete your profile', 'Add your photo'], ['Add an achievement']],
];

/**
 * Keeps the order of the table, which is also the order of the cards on the page.
 */
export const staffRules: StaffRules[] = table.map(([name, icon, once, each]) => ({ name, icon, once, each }));
