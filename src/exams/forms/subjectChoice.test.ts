import type { ExamFormItem } from './examForms';
import { firstChoice, isFixed, type KnownForm, noChoice, problemOf, toggled } from './subjectChoice';

const form = (more: Partial<ExamFormItem> = {}): ExamFormItem => ({
  formId: '901',
  exam_form_title: 'Winter examination',
  status: 'Open',
  form_status: '1',
  feeStatus: '',
  ...more,
});

const subject = (subjectid: string, applicableAssessmentType?: string) => ({
  subjectid,
  applicableAssessmentType,
  course_code: '',
  subject_name: `Subject ${subjectid}`,
  subject_type: 'theory',
  subject_choice: 'regular',
  semester_number: '5',
  examType: `exam ${subjectid}`,
});

const known: KnownForm = {
  fields: [],
  subjects: [subject('1', '10,20'), subject('2', ''), subject('3'), subject('4', '30'), subject('5', '20')],
  columns: [],
  assessmentTypes: ['10', '20'],
  types: ['10', '20', '30'].map((id) => ({ id, name: id })),
  photo: '',
  saved: {},
};

const automatic = { subjectAutoSelect: '1', subjectMaxLimit: '3' };

test('a form takes its first subjects by itself, each with the assessment types that both allow', () => {
  expect(firstChoice(form(automatic), known)).toEqual({
    subjectIds: ['1', '2', '3'],
    subjectData: { 1: ['10', '20'], 2: ['10', '20'], 3: ['10', '20'] },
    subjectExamData: { 1: 'exam 1', 2: 'exam 2', 3: 'exam 3' },
  });
  const unconfigured = firstChoice(form({ subjectAutoSelect: '1' }), { ...known, assessmentTypes: [] });
  expect(unconfigured.subjectData).toMatchObject({ 3: ['10', '20', '30'], 4: ['30'] });
  expect(firstChoice(form(), known)).toEqual(noChoice);
});

test('what was sent shows once it was sent, and not before', () => {
  const saved = { ...known, saved: { 4: ['30'], 5: [] } };
  expect(firstChoice(form({ feeStatus: 'Submitted' }), saved).subjectData).toEqual({ 4: ['30'], 5: ['20'] });
  expect(firstChoice(form(), saved)).toEqual(noChoice);
});

test('giving a subject up takes its assessment types away', () => {
  const [first, second] = known.subjects as [KnownForm['subjects'][0], KnownForm['subjects'][0]];
  const both = toggled(toggled(noChoice, first, known), second, known);
  expect(both.subjectExamData).toEqual({ 1: 'exam 1', 2: 'exam 2' });
  expect(toggled(both, first, known)).toMatchObject({ subjectIds: ['2'], subjectData: { 2: ['10', '20'] } });
});

test.each([
  ['nothing limits the choice', {}, []],
  ['as many as allowed are chosen', automatic, ['4', '5']],
  ['locked, automatic', { ...automatic, lockSubjectSelection: 'yes' }, ['4', '5']],
  [
    'locked, automatic, without a limit',
    { subjectAutoSelect: '1', lockSubjectSelection: 'yes' },
    ['1', '2', '3', '4', '5'],
  ],
  ['locked, by hand', { lockSubjectSelection: 'yes', subjectMaxLimit: '3' }, []],
])('subjects that stay as they are: %s', (_, more, fixed) => {
  const choice = firstChoice(form(automatic), known);
  const found = known.subjects.filter((one, at) => isFixed(form(more), choice, one, at));
  expect(found.map(({ subjectid }) => subjectid)).toEqual(fixed);
});

test('a choice that is too small is not sent', () => {
  const one = { ...noChoice, subjectIds: ['1'] };
  expect(problemOf(form(), noChoice)).toBe('Select assessment types to submit the exam form.');
  expect(problemOf(form({ subjectMinLimit: 2 }), one)).toBe('Select atleast 2 subjects.');
  expect(problemOf(form(), one)).toBeUndefined();
});
