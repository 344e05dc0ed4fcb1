import {
  answersToSend,
  nameOf,
  questionsOn,
  readAnswer,
  startValues,
  type Values,
  writeAnswer,
} from './answers';
import { problemOf } from './checks';
import {
  changeTemplate,
  choicesToSend,
  chosenCourses,
  courseProblem,
  readSections,
  startCourses,
  tick,
  ticksIn,
} from './courses';
import { readForm } from './definition';
import type { Course, FormQuestion } from './records';
import { withRegion } from './regions';
import { asSaved, startOfForm, toSave } from './saving';

const list = (questiontext: string, dependentFields = {}) => ({
  type: 'pick-list',
  componentConfiguration: JSON.stringify({ questiontext, dependentFields }),
  configuration: JSON.stringify({ optionsData: { a: { id: 1, value: 'A' }, b: { id: 2, value: 'B' } } }),
});
const text = (questiontext: string, more = {}) => ({
  type: 'text',
  componentConfiguration: JSON.stringify({ questiontext }),
  ...more,
});

const formWith = (answers: object) =>
  readForm({
    isEditable: 'yes',
    formDetails: {
      sequence: ['p'],
      componentsList: {
        p: {
          type: 'section',
          configuredComponentSequence: ['9', '', '5', '7'],
          configuredComponents: {
            9: list('Outer', { 1: 8 }),
            8: list('Inner', { 2: 7 }),
            7: text('Deep'),
            5: text('Known', { componentTypeId: 'd4' }),
          },
        },
      },
    },
    data: { 1: { resopnsejson: answers } },
    studentDetails: { 1: { d4: 'Asha' } },
  });

test.each<[object, string[]]>([
  [{}, ['9', '5', '7']],
  [{ 9: 'B' }, ['9', '5']],
  [{ 9: 'A' }, ['9', '8', '5']],
  [{ 9: 'A', 8: 'B' }, ['9', '8', '7', '5']],
  // What is taken out takes with it what it brought in.
  [{ 9: 'B', 8: 'B' }, ['9', '5']],
])('with the answers %j a page shows %j', (answers, ids) => {
  const form = formWith(answers);
  const [page] = form.pages;
  expect(page && questionsOn(form, page, startValues(form)).map(({ id }) => id)).toEqual(ids);
});

test('what nobody has touched goes back as it came, and what is known goes with it', () => {
  const form = formWith({ 9: 'A', 7: 12, other: { a: 1 } });
  const values: Values = { ...startValues(form), [nameOf({ key: '8' })]: '2' };
  expect(answersToSend(form, values)).toEqual({ 9: 'A', 8: 'B', 7: '12', 5: 'Asha', other: { a: 1 } });
  // What an answer has taken out is kept while the form is open, and not submitted.
  const taken = { ...values, [nameOf({ key: '9' })]: '2' };
  expect(answersToSend(form, taken)).toMatchObject({ 9: 'B', 8: 'B', 7: '12' });
  expect(answersToSend(form, taken, 'Submit')).toEqual({ 9: 'B', 7: '', 5: 'Asha', other: { a: 1 } });
});

test('what was saved empty stays so until the form is opened anew', () => {
  const open = formWith({});
  const emptied = { ...startOfForm(open), [nameOf({ key: '5' })]: '' };
  const saved = asSaved(
    open,
    toSave(open, emptied, () => undefined, 'Save'),
  );
  const { answers } = toSave(saved, startOfForm(saved), () => undefined, 'Submit');
  expect(answers).not.toHaveProperty('5', 'Asha');
  expect(startValues(formWith(saved.answers))).toMatchObject({ [nameOf({ key: '5' })]: 'Asha' });
});

const question = (more: Partial<FormQuestion>): FormQuestion => ({
  id: '57',
  key: '57',
  type: '',
  kind: 'text',
  label: 'Q',
  required: true,
  editable: true,
  detail: '',
  options: [1, 2, 12].map((id) => ({ id: String(id), label: `No. ${id}`, stored: id })),
  brings: {},
  ...more,
});

test.each<[Partial<FormQuestion>, unknown, unknown, unknown]>([
  [{ kind: 'several' }, '12', ['12'], [12]],
  [{ kind: 'several' }, '1,2', ['1', '2'], [1, 2]],
  [{ kind: 'moment' }, '05 Mar, 2025 | 09:30:00 PM', '2025-03-05 21:30', '05 Mar, 2025 | 09:30:00 PM'],
  [{ kind: 'place' }, { country: 'India' }, '{"country":"India"}', { country: 'India' }],
])('%j: %j is read as %j', (more, stored, read, written) => {
  const asked = question(more);
  expect(readAnswer(asked, stored)).toEqual(read);
  expect(writeAnswer(asked, readAnswer(asked, stored))).toEqual(written);
});

const address = (more: object) =>
  JSON.stringify({ address: '1', landmark: '2', country: '3', state: '4', pincode: '411001', ...more });

test.each<[Partial<FormQuestion>, string | string[], string | undefined]>([
  [{ kind: 'phone' }, '5876543210', 'Q having invalid data'],
  [{ kind: 'phone' }, '9876543210', undefined],
  [{ kind: 'phone', required: false }, '1', undefined],
  [{ kind: 'email' }, 'asha@mail', 'Q having invalid data'],
  [{ kind: 'address' }, address({ landmark: '' }), 'Q is mandatory'],
  [{ kind: 'address' }, address({ pincode: '41100' }), 'Please enter valid Q- Pincode'],
  [{ kind: 'address' }, address({}), undefined],
  [{ kind: 'bank' }, '', 'Q is mandatory'],
  [{ kind: 'choice' }, '', 'Q is required.'],
  [{ editable: false, detail: '12' }, '', 'Q is mandatory'],
  [{ editable: false, detail: 'd12' }, '', undefined],
])('%j answered %j: %s', (more, answer, problem) => {
  expect(problemOf(question(more), answer)).toBe(problem);
});

test('another country empties what lay in the one before', () => {
  const fields = { country: 'India', state: 'Goa', city: 'Panaji' };
  expect(withRegion(fields, 'country', 'Nepal', 'place')).toEqual({ country: 'Nepal', state: '', city: '' });
  expect(withRegion(fields, 'country', 'India', 'place')).toEqual(fields);
  const home = { ...fields, district: 'North Goa' };
  expect(withRegion(home, 'state', 'Kerala', 'address')).toEqual({ ...home, state: 'Kerala', district: '' });
});

describe('courses', () => {
  const course = (uniqueId: string, courseId: unknown, below?: object) => ({
    uniqueId,
    courseId,
    components: below ? { 7: below } : '',
  });
  const section = (uniqueId: string, least: number, most: number, components: object[]) => ({
    uniqueId,
    sectionName: uniqueId,
    minComponent: String(least),
    maxComponent: String(most),
    components,
  });
  const read = (...data: object[]) => readSections({ data });
  const sections = read(
    section('A', 1, 2, [course('1', 'c11'), course('2', 'c12')]),
    section('B', 0, 1, [
      course('1', ''),
      course('2', '', section('C', 1, 1, [course('31', 'c31', section('D', 0, 1, [course('32', 'c32')]))])),
    ]),
  );
  const group = sections[1]?.courses[1] as Course;
  const saved = startCourses('7', JSON.stringify(['c32', 'c12', 'c31', 'gone']));

  test('come back at every depth, by what is saved below them', () => {
    const ticks = ticksIn(saved, sections);
    expect([...ticks].sort()).toEqual(['A 2', 'B 2', 'C 31', 'D 32']);
    expect(chosenCourses(sections, ticks)).toEqual(['c32', 'c12', 'c31']);
    expect(choicesToSend(sections, ticks)).toEqual({ A: ['c12'], B: [], C: ['c31'], D: ['c32'] });
  });

  test('go with what they hang on, and their limits too', () => {
    const values = { ...saved, ...tick(saved, sections, group) };
    expect(chosenCourses(sections, ticksIn(values, sections))).toEqual(['c12']);
    const again = { ...values, ...tick(values, sections, group) };
    expect(courseProblem('Q', sections, ticksIn(values, sections))).toBeUndefined();
    expect(courseProblem('Q', sections, ticksIn(again, sections))).toBe(
      'C should be select greater than 1 and less than 1 courses',
    );
    expect(courseProblem('Q', sections, [])).toBe('Q is mandatory');
    const one = read(section('E', 0, 1, [course('1', 'c1'), course('2', 'c2')]));
    expect(courseProblem('Q', one, ['E 1', 'E 2'])).toBe(
      'E should be select greater than 0 and less than 1 courses',
    );
  });

  const form = {
    ...formWith({ 10: '["c12"]' }),
    templateId: '7',
    pages: [{ title: '', questions: {}, sequence: [], courses: { key: '10', id: 9, templates: ['7', '8'] } }],
  };

  test('go out with their template, not before its sections are there', () => {
    const stays = { answers: { 10: '["c12"]' }, templateId: '7' };
    const other = changeTemplate(startOfForm(form), sections, '8');
    expect(toSave(form, other, () => undefined, 'Save')).toMatchObject(stays);
    expect(toSave(form, other, () => sections, 'Save')).toMatchObject({
      answers: { 10: '["c12"]' },
      templateId: '8',
      courses: { A: ['c12'], B: [] },
      coursePage: 9,
    });
    // What comes without its ids can't be told from what isn't chosen.
    const unnamed = read(section('A', 1, 2, [course('1', undefined)]));
    const nameless = toSave(form, startOfForm(form), () => unnamed, 'Save');
    expect(nameless).toMatchObject(stays);
    expect(nameless.courses).toBeUndefined();
  });

  test('keep a tick when another device has saved another template', () => {
    const ticked = tick(startCourses('7', '[]'), sections, sections[0]?.courses[0] as Course);
    expect(toSave({ ...form, templateId: '8' }, ticked, () => sections, 'Save')).toMatchObject({
      answers: { 10: '["c11"]' },
      templateId: '7',
    });
  });

  test('another template keeps what both have, and the first is found again', () => {
    const other = read(section('E', 0, 2, [course('51', 'c12'), course('52', 'c52')]));
    const values = { ...saved, ...changeTemplate(saved, sections, '8') };
    expect(chosenCourses(other, ticksIn(values, other))).toEqual(['c12']);
  });
});

test.each<[unknown, boolean, boolean]>([
  [undefined, false, false],
  [[], false, false],
  ['{"7":"x', false, true],
  [undefined, true, true],
  [{ 7: 'x' }, true, false],
])('with the stored answers %j, saved before: %s, some are hidden: %s', (resopnsejson, isSaved, hides) => {
  expect(readForm({ data: [{ resopnsejson }] }, isSaved).hidesAnswers).toBe(hides);
});
