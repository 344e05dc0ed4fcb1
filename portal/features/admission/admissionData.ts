/*
 * Supplies fixed admission content: the forms, the pages they show and the course templates
 * offered on the course page. Small builders make the questions, sections and course groups;
 * questions and sections carry their settings as JSON strings, so a reader has to parse
 * componentConfiguration and configuration first. Plain ids tie the pieces together. Answers in a
 * form are keyed by ids that pagesOf hands out, and its templateId is a key of courseTemplates.
 * Renumbering a question or template therefore means changing the saved answers as well.
 */
import { part } from '#portal/world';

export interface Form {
  id: string;
  assignedId: string;
  learnerId: string;
  yearId: string;
  title: string;
  inactive?: boolean;
  /** Unpaid fees bar its submission. */
  barsDues?: boolean;
  /** As the application saves it. */
  status: '' | 'Save' | 'Submit';
  /**
   * Keyed by question id. Simple answers are plain text, while compound ones such as the address
   * under 909 are JSON strings inside this object.
   */
  answers?: Record<string, unknown>;
  templateId?: string;
  courses?: Record<string, string[]>;
  /** The uploads by their names. */
  files: Record<string, string>;
  /** Staff have closed it. */
  closed?: boolean;
}

export const admissionForms = part<Form[]>(() => {
  // The extra fields are spread last, so they win over the defaults. Each call makes its own files
  // object, so forms do not share uploads. Id "61" gives the assignedId "610".
  const form = (id: string, title: string, more: Partial<Form> = {}): Form => ({
    id,
    assignedId: `${id}0`,
    learnerId: '4117',
    yearId: '12',
    title,
    status: '',
    files: {},
    ...more,
  });
  // The course answer of form 63 fits template 71: c11 and c12 reach the core minimum of 2, c32 is
  // an elective, and c41 is the one laboratory allowed beneath it.
  return [
    form('61', 'Admission to the third year of Computer Engineering', { barsDues: true }),
    form('62', 'Hostel application', { inactive: true }),
    form('63', 'Application for a scholarship', {
      status: 'Save',
      answers: {
        902: 'Kulkarni',
        906: 'On foot',
        909: JSON.stringify({ address: '12, Model Colony', city: 'Pune', pincode: '411016' }),
        9200: JSON.stringify(['c11', 'c12', 'c32', 'c41']),
      },
      templateId: '71',
    }),
    form('64', 'Change of the elective', { status: 'Submit' }),
  ];
});

/**
 * Extras of a question. The objects asked and setting end up inside the two JSON strings, and the
 * other fields are copied onto the question as they are.
 */
interface More {
  asked?: object;
  setting?: object;
  mandatory?: string;
  componentTypeId?: string;
}

/**
 * A question is optional unless the extras say otherwise, because they are spread after the
 * default. The flag is text, and "false" is truthy in a condition, so compare it as a string. The
 * id is missing here; section adds it.
 */
const question = (type: string, questiontext: string, more: More = {}) => {
  // Takes asked and setting out first, so that they do not also land on the question as raw
  // objects.
  const { asked, setting, ...others } = more;
  return {
    type,
    mandatory: 'false',
    componentConfiguration: JSON.stringify({ questiontext, ...asked }),
    configuration: JSON.stringify({ ...setting }),
    ...others,
  };
};

/**
 * Ids count from 1 in the order given: "On foot" is 1, "By bus" 2 and the hostel 3. The
 * dependentFields of question 906 rely on this, as 2 leads to 907 and 3 to 908, so reordering the
 * options would open the wrong follow-up question.
 */
const options = (...texts: string[]) => ({
  optionsData: texts.map((optionText, at) => ({ id: at + 1, value: optionText, optionText })),
});

/**
 * The ids in left stay among configuredComponents but drop out of the sequence, as 907 and 908 do
 * until an answer calls for them. Number-like keys are listed in ascending order by JavaScript, so
 * the sequence follows the ids and not the order in which the questions are written.
 */
const section = (
  questiontext: string,
  questions: Record<string, object>,
  left: string[] = [],
  setting = {},
) => ({
  type: 'section',
  componentConfiguration: JSON.stringify({}),
  configuration: JSON.stringify({ questiontext, ...setting }),
  configuredComponents: Object.fromEntries(
    Object.entries(questions).map(([id, one]) => [id, { uniqueid: id, ...one }]),
  ),
  configuredComponentSequence: Object.keys(questions).filter((id) => !left.includes(id)),
});

/**
 * Carries two ids: the saved answer in admissionForms is filed under the Uid 9200, not under 920.
 * The selectedTemplates must be keys of courseTemplates.
 */
export const coursePage = {
  type: 'course-selection',
  uniqueid: '920',
  Uid: '9200',
  componentConfiguration: JSON.stringify({ selectedTemplates: ['71', '72'] }),
  configuration: JSON.stringify({ questiontext: 'Courses of the next year' }),
};

/** The pages of every form. */
export const pagesOf = ({ barsDues }: Form): Record<string, object> => ({
  p1: section(
    'About you',
    {
      901: question('text', 'First name', { componentTypeId: 'd1', mandatory: 'true' }),
      902: question('text', 'Last name', { componentTypeId: 'd2', mandatory: 'true' }),
      903: question('mobile-number', 'Mobile number', { componentTypeId: 'd3' }),
      904: question('email', 'E-mail', { componentTypeId: 'd4', mandatory: 'true' }),
      905: question('category', 'Category'),
      906: question('pick-list', 'How do you come to the institute?', {
        mandatory: 'true',
        asked: { dependentFields: { 2: 907, 3: 908 } },
        setting: options('On foot', 'By bus', 'I live in the hostel'),
      }),
      907: question('text', 'Where do you get on the bus?', { mandatory: 'true' }),
      908: question('radio', 'Which hostel?', { setting: options('Godavari', 'Krishna') }),
      909: question('address', 'Home address', { mandatory: 'true' }),
      915: question('religion', 'Religion'),
      916: question('academic-year', 'Year in which you joined'),
      917: question('admission-type', 'How you were admitted'),
      918: question('payment-category', 'Fees that you pay'),
    },
    ['907', '908'],
  ),
  p2: section('What you have learned', {
    911: question('grid-input', 'Marks of the last two semesters', {
      asked: {
        tableData: {
          rows: { r1: 'Semester 3', r2: 'Semester 4' },
          columns: { c1: 'Percent', c2: 'Credits' },
        },
      },
    }),
    912: question('checkbox', 'Which of these do you use?', {
      setting: options('Java', 'Python', 'C++'),
    }),
    913: question('date-time', 'When can we call you?'),
    914: question('file-upload', 'Last mark sheet'),
  }),
  p3: coursePage,
  p4: section(
    'Where refunds go',
    { 931: question('bank-details', 'Bank account'), 932: question('text', 'Anything else?') },
    [],
    barsDues ? { partialFeesDues: 'YES' } : {},
  ),
});

/**
 * The courseId follows from the uniqueId, as "12" gives "c12", unless one is passed. Entry 51
 * passes "c11" and so names the same course as entry 11 of the other template. A course holds at
 * most one group below it.
 */
const course = (uniqueId: string, courseName: string, below?: object, courseId = `c${uniqueId}`) => ({
  uniqueId,
  courseId,
  courseName,
  components: below ? [below] : [],
});
/**
 * A group of courses with the least and the most that may be chosen, both sent as text.
 */
const courses = (uniqueId: string, sectionName: string, min: number, max: number, components: object[]) => ({
  uniqueId,
  sectionName,
  minComponent: String(min),
  maxComponent: String(max),
  components,
});

/**
 * Groups and courses alternate down the tree: Specialisation, course 21, Electives, course 32,
 * Laboratory. The uniqueId values differ across both templates, whereas a courseId may recur.
 */
export const courseTemplates: Record<string, { templateName: string; sections: object[] }> = {
  71: {
    templateName: 'Third year, regular ',
    sections: [
      courses('1', 'Core courses', 2, 3, [
        course('11', 'Operating Systems'),
        course('12', 'Computer Networks'),
        course('13', 'Theory of Computation'),
      ]),
      courses('2', 'Specialisation', 1, 1, [
        course(
          '21',
          'Data and learning machines',
          courses('3', 'Electives', 1, 2, [
            course('31', 'Statistics'),
            course(
              '32',
              'Machine Learning',
              courses('4', 'Laboratory', 1, 1, [
                course('41', 'Vision laboratory'),
                course('42', 'Language laboratory'),
              ]),
            ),
          ]),
          '',
        ),
        course('22', 'Embedded systems', undefined, ''),
      ]),
    ],
  },
  72: {
    templateName: 'Third year with honours',
    sections: [
      courses('5', 'Core courses', 1, 2, [
        course('51', 'Operating Systems', undefined, 'c11'),
        course('52', 'Compilers'),
      ]),
    ],
  },
};
