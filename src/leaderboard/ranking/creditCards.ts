/*
 * Lists, as fixed data, the modules that earn credits, each with its highest total and the rules
 * behind it; nothing is fetched or added up here.
 */
import type { IconName } from '@/components';

interface Rule {
  text: string;
  type: 'static' | 'Dynamic';
  /**
   * A number where the points are fixed, a text where they go by the piece, as in '10 / Each'.
   */
  points: string | number;
}

export interface CreditCard {
  name: string;
  /** The most that the module earns: the sum of its rules. */
  points: number;
  icon: IconName;
  rules: Rule[];
  /** By the marks reached in it. */
  performance?: Rule[];
}

const rule = (type: Rule['type'], text: string, points: Rule['points']): Rule => ({ type, text, points });

/**
 * The exam and the assignment cards share this one array, so a change here shows in both.
 */
const performance = [
  rule('Dynamic', 'Above 90%', 30),
  rule('Dynamic', 'Above 80%', 20),
  rule('Dynamic', 'Above 60%', 15),
  rule('Dynamic', 'Above 40%', 10),
];

/**
 * The totals are written by hand and must change along with the rules: Online Exam has 10 + 30 +
 * 20 + 15 + 10 = 85, Personalise four times 5 = 20.
 */
export const creditCards: CreditCard[] = [
  {
    name: 'Personalise',
    points: 20,
    icon: 'user-edit',
    rules: [
      rule('static', 'Add valid mobile number', 5),
      rule('static', 'Add valid Email ID', 5),
      rule('static', 'Add Valid date of birth', 5),
      rule('static', 'Add ProfilePicture', 5),
    ],
  },
  {
    name: 'Online Course',
    points: 25,
    icon: 'book-reader',
    rules: [rule('Dynamic', 'Course Completion', '25 / Each')],
  },
  {
    name: 'Online Exam',
    points: 85,
    icon: 'laptop',
    rules: [rule('Dynamic', 'Module Completion', '10 / Each')],
    performance,
  },
  {
    name: 'Assignment',
    points: 85,
    icon: 'file-alt',
    rules: [rule('Dynamic', 'assignment Completion', '10 / Each')],
    performance,
  },
  {
    name: 'Institute Feedback',
    points: 10,
    icon: 'comments',
    rules: [rule('Dynamic', 'Feedback Completion', '10 / Each')],
  },
  {
    name: 'Peer Learning',
    points: 2,
    icon: 'user-friends',
    rules: [rule('Dynamic', '2 credits for valid question and maximum 4 points per day', '2 / Question')],
  },
];
