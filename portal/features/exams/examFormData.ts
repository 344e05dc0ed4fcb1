import { inPaise } from '#portal/features/fees/feeData';
import { takenFor } from '#portal/institute/gateways';
import { byId } from '#portal/lists';
import { part, type World } from '#portal/world';

export type FormState = 'Submitted' | 'Payment Configured' | 'Payment Completed';

/** What a learner has sent for an exam form, and how far the office and the payment have brought it. */
export interface Application {
  state: FormState;
  /** The assessment types by subject. */
  subjects: Record<string, string[]>;
  at: Date;
}

export interface ExamForm {
  id: string;
  title: string;
  yearId: string;
  groupId: string;
  semester: string;
  opens: Date;
  closes: Date;
  approval: 'withoutApproval' | 'withApproval';
  /** The share of the year's fees, in percent, that must be paid before the form opens. */
  feesFirst?: number;
  locked?: boolean;
  allSubjects?: boolean;
  least?: number;
  most?: number;
  /** Empty where the office has named none. */
  gatewayAccountId: string;
  /** Amounts in whole paise. */
  heads: { name: string; amount: number }[];
  applications: Record<string, Application>;
}

export const assessmentTypes = [
  { uniqueId: 1, assessmentType: 'Internal' },
  { uniqueId: 2, assessmentType: 'Term End' },
  { uniqueId: 3, assessmentType: 'Practical' },
  { uniqueId: 4, assessmentType: 'Viva' },
];

const rupees = (heads: Record<string, number>) =>
  Object.entries(heads).map(([name, amount]) => ({ name, amount: inPaise(amount) }));

export const examForms = part((world): ExamForm[] => {
  const form = (given: Partial<ExamForm> & Pick<ExamForm, 'id' | 'title'>): ExamForm => ({
    yearId: '12',
    groupId: '503',
    semester: '5',
    opens: world.inDays(-5),
    closes: world.inDays(12),
    approval: 'withoutApproval',
    gatewayAccountId: '9',
    heads: rupees({ 'Examination Fee': 1250.5, 'Statement of Marks': 200 }),
    applications: {},
    ...given,
  });
  const applied = (state: FormState, days: number) => ({
    '4117': { state, subjects: { '7101': ['1', '2'], '7102': ['3'] }, at: world.inDays(days, '12:10') },
  });
  return [
    form({ id: '901', title: 'Semester 5 Regular Examination', least: 2, most: 2 }),
    form({
      id: '902',
      title: 'Semester 6 Regular Examination',
      groupId: '504',
      semester: '6',
      approval: 'withApproval',
      allSubjects: true,
      locked: true,
      gatewayAccountId: '8',
    }),
    form({
      id: '903',
      title: 'Photocopies of answer books',
      gatewayAccountId: '8',
      heads: rupees({ 'Photocopy Fee': 300 }),
      applications: applied('Payment Configured', -2),
    }),
    form({
      id: '904',
      title: 'Revaluation of Semester 4',
      approval: 'withApproval',
      applications: applied('Submitted', -1),
    }),
    form({
      id: '905',
      title: 'Semester 5 Internal Tests',
      opens: world.inDays(-70),
      closes: world.inDays(-40),
      applications: applied('Payment Completed', -50),
    }),
    form({ id: '906', title: 'Improvement Examination', feesFirst: 100 }),
    form({
      id: '907',
      title: 'Semester 4 Regular Examination',
      yearId: '11',
      groupId: '502',
      semester: '4',
      opens: world.inDays(-260),
      closes: world.inDays(-240),
      applications: applied('Payment Completed', -250),
    }),
  ];
});

export const examFormOf = (world: World, id: unknown) => byId(examForms(world), id);
export const feeOf = ({ heads }: ExamForm) => heads.reduce((sum, { amount }) => sum + amount, 0);

/** The office has read the forms that wait, and asks for their fees. */
export function approveExamForms(world: World) {
  for (const { applications } of examForms(world))
    for (const application of Object.values(applications))
      if (application.state === 'Submitted') application.state = 'Payment Configured';
}

interface ExamFeePayment {
  id: string;
  orderId: string;
  formId: string;
  learnerId: string;
  status: string;
}

export const examFeePayments = part((): ExamFeePayment[] => []);

/** What of the gateways' money the exam section has booked, in whole paise. */
export const bookedExamFees = (world: World) => takenFor(world, examFeePayments(world));
