/*
 * Lists the modules of the application and the kinds of account each is meant for. The entries are
 * written as compact rows and turned into objects once, when the module loads. Notifications look
 * up a module's name here by its number.
 */
import type { Kind } from './people';

export interface Module {
  /**
   * A number, unlike the string ids of institutes and groups. Lookups by strict equality, as in
   * `makeNotifications`, would miss it if given as text.
   */
  id: number;
  name: string;
  /** A name of the Font Awesome 5 set. */
  icon: string;
  description: string;
  /**
   * May be empty: module 50 is for no kind, yet it stays in the list, so a notification about it
   * still finds its name.
   */
  kinds: Kind[];
}

/**
 * Rows share these arrays rather than copying them, so changing the `kinds` of one module in place
 * would change it for all modules built from the same constant.
 */
const all: Kind[] = ['student', 'faculty', 'parent'];
const learnersAndStaff: Kind[] = ['student', 'faculty'];

/**
 * The order in a row is id, name, icon, kinds, description. Name and icon are both strings side by
 * side, so the type check doesn't notice when they are swapped.
 */
const table: [number, string, string, Kind[], string][] = [
  [
    12,
    'Admission',
    'user-plus',
    learnersAndStaff,
    'Fill in and follow the application forms of the institute.',
  ],
  [15, 'Academic Planning', 'tasks', all, 'Lectures, syllabus progress, attendance and leave requests.'],
  [17, 'Online Exam', 'laptop', learnersAndStaff, 'Timed tests in the application, with their results.'],
  [
    18,
    'Assignment (Internal Test)',
    'file',
    learnersAndStaff,
    'Assignments with their due dates, answers and marks.',
  ],
  [19, 'Result Analysis', 'chart-line', all, 'Marks of the offline exams by semester and subject.'],
  [20, 'Online Feedback', 'comments', learnersAndStaff, 'Say how teaching went, subject by subject.'],
  [
    21,
    'Learning Management System',
    'book-reader',
    learnersAndStaff,
    'Courses to study at your own pace, with certificates.',
  ],
  [22, 'Inventory', 'archive', learnersAndStaff, 'Ask for equipment and follow it from approval to return.'],
  [
    23,
    'Library (ILMS)',
    'book',
    learnersAndStaff,
    'The catalogue, e-resources and the books you have borrowed.',
  ],
  [25, 'Fees', 'rupee-sign', all, 'Pay fees, keep receipts and see what is due.'],
  [26, 'Transport', 'bus', all, 'Bus passes, routes and trips.'],
  [27, 'Mentoring', 'users', learnersAndStaff, 'Meetings and notes of mentors and their mentees.'],
  [28, 'Training and Placement', 'user-tie', learnersAndStaff, 'Trainings, openings and interviews.'],
  [31, 'Certificate', 'certificate', learnersAndStaff, 'Request certificates and download them.'],
  [35, 'ID Card', 'id-card', learnersAndStaff, 'Your identity card with its barcode.'],
  [39, 'Events', 'calendar-check', learnersAndStaff, 'Events of the institute, registration and tickets.'],
  [41, 'Leaderboard', 'trophy', learnersAndStaff, 'Credits earned in every module, and the ranking.'],
  [42, 'Notice Board', 'bullhorn', all, 'What the institute wants you to know.'],
  [50, 'Peer Learning', 'user-friends', [], 'Questions and answers among peers.'],
  [60, 'Management Dashboard', 'chart-pie', ['faculty'], 'The figures of the whole institute.'],
  [61, 'Student Details', 'address-book', ['faculty'], 'The learners of each semester.'],
  [62, 'Online Grievance', 'exclamation-circle', ['faculty'], 'Raise a grievance and follow it to its end.'],
  [63, 'Committee and Meetings', 'handshake', ['faculty'], 'Committees, their members, agendas and minutes.'],
  [64, 'Leave Management', 'calendar-minus', ['faculty'], 'Leave, attendance and the requests of your team.'],
  [65, 'Hostel Management', 'building', ['faculty'], 'Gate passes, rooms and attendance of the residents.'],
  [66, 'Help Desk', 'headset', ['faculty'], 'Tickets to the support team and demos of modules.'],
  [67, 'Payroll', 'money-check', ['faculty'], 'Salary slips and declarations.'],
];

/**
 * Takes the row apart by position, so a new column has to be added here and in the tuple type
 * alike. The order of the rows is kept.
 */
export const modules: Module[] = table.map(([id, name, icon, kinds, description]) => ({
  id,
  name,
  icon,
  kinds,
  description,
}));
