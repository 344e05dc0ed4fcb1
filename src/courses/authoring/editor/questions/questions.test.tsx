import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allCourses } from '#portal/features/courses/courseData';
import { go } from '@/navigation';
import { files } from '@/platform/files';
import { pressUnheard, when } from '@/testing/besideOthers';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { pass, press, pressOneOf, said, type } from '@/testing/press';
import { addOption, emptyEntry, markCorrect, type OptionEntry, problemOf, removeOption } from './question';

const open = async () => {
  const portal = await openApp({ as: 'faculty' });
  const course = allCourses(portal.world).find(({ id }) => id === '2102');
  const unit = course?.units[0];
  const test = unit?.items[1];
  if (!unit || !test) throw new Error('There is no such test');
  unit.status = 'in-progress';
  const params = { courseId: '2102', unitId: unit.id, testId: test.id, title: test.name };
  await openApp({ as: 'faculty', at: 'PrepareTestSubunitScreen', params, portal });
  return { portal, questions: test.questions, params };
};

const answers = (...texts: string[]): OptionEntry[] =>
  texts.map((text, at) => ({ key: String(at), text: text.replace('+', ''), correct: text.startsWith('+') }));

test.each([
  ['Question field cannot be empty.', ' ', answers('')],
  ['Answer field cannot be empty.', 'Why?', answers('a', ' ')],
  ['Atleast one answer should be selected.', 'Why?', answers('a', 'b')],
  [undefined, 'Why?', answers('+a')],
])('%s', (problem, text, options) => {
  const entry = { ...emptyEntry('multiple'), text, options };
  expect(Object.values(problemOf(entry) ?? {})[0]).toBe(problem);
});

test('the right answer can’t be taken away, and there are six at most', () => {
  const two = answers('+a', 'b');
  expect(removeOption(two, '0')).toEqual({ problem: 'Cannot remove selected option from list.' });
  expect(removeOption(markCorrect('single', two, '1'), '0')).toEqual({ options: answers('', '+b').slice(1) });
  expect(addOption(answers('a', 'b', 'c', 'd', 'e', 'f'))).toEqual({
    problem: 'Cannot add more than 6 options',
  });
  const stored = { key: 'old', text: '', correct: true };
  const one = addOption([stored]);
  const more = 'options' in one && addOption(one.options);
  expect(more).toMatchObject({ options: [stored, { key: '1' }, { key: '2' }] });
});

test('questions are written one after the other, and a refused one stays', async () => {
  const { questions } = await open();
  await press('Add Question');
  await press('Multiple Correct');
  await type('Question', 'Which sentence says it?');
  await type('Answer 1', 'Short ones');
  await press('Add More');
  await type('Answer 2', 'Clear ones');
  await press('Answer 2 is right', 'checkbox');
  await press('Add and Next');
  await said('This question exists already in the test.');
  await type('Question', 'Which sentences are read?');
  await press('Add and Next');
  await said('Question added successfully');
  expect(screen.getByLabelText('Question').props.value).toBe('');
  await type('Question', 'Which are not?');
  await type('Explanation', 'Nobody reads to their end.');
  await type('Answer 1', 'Long ones');
  await press('Add');
  await screen.findByText('Which are not?');
  expect(questions.slice(-2)).toMatchObject([
    {
      type: 'MULTIPLE-CHOICE',
      text: 'Which sentences are read?',
      options: [
        { text: 'Short ones', right: true },
        { text: 'Clear ones', right: true },
      ],
    },
    {
      text: 'Which are not?',
      explanation: 'Nobody reads to their end.',
      options: [{ text: 'Long ones', right: true }],
    },
  ]);
  await press('Question 1');
  await press('Delete', 'menuitem');
  await press('Yes');
  await said('Question deleted successfully');
  expect(questions.map(({ text }) => text)).not.toContain('Which sentence says it?');
});

test('what is taken out of a new question after a lost answer goes', async () => {
  const { portal, questions } = await open();
  await press('Add Question');
  await press('Multiple Correct');
  await type('Question', 'Which are not read?');
  await type('Answer 1', 'Long ones');
  await type('Explanation', 'A hint too much.');
  const [action, reading] = ['lms_addQuestionToExamTypeSubUnit', 'lms_getTestTypeSubunitDetails'];
  portal.switches.once(action, 'lose');
  when(portal, action, () => portal.switches.once(reading, 'fail', 4));
  await press('Add');
  await said(/^No answer came/);
  await type('Explanation', '');
  await press('Add');
  await press('OK');
  await press('Add');
  await said('Question added successfully');
  expect(questions.at(-1)).toMatchObject({ text: 'Which are not read?', explanation: '' });
});

test('a changed question keeps the pictures that it had, but for those that were removed', async () => {
  const { portal, questions } = await open();
  const question = questions[0];
  const first = question?.options[0];
  if (!question || !first) throw new Error('There is no question');
  question.picture = 'lms/pump.png';
  question.explanationPicture = 'lms/why.png';
  first.picture = 'lms/first.png';
  await press('Question 1');
  await press('Edit', 'menuitem');
  const removals = () => screen.findAllByRole('button', { name: 'Remove' });
  const remove = async (at: number) => {
    const button = (await removals()).at(at);
    await act(async () => void fireEvent.press(button as never));
  };
  expect(await removals()).toHaveLength(3);
  // A new picture gives way to the stored one again.
  const picked = [files.standIn.make('new.png', 'image/png', 'new')];
  files.standIn.picked = picked;
  await press('More for answer 1');
  await press('Change picture', 'menuitem');
  await remove(1);
  await remove(0);
  await screen.findByText('Remove the picture?');
  await remove(-1);
  await type('Question', 'Which one says it?');
  await press('Update');
  await said('Updated successfully');
  expect(question).toMatchObject({
    text: 'Which one says it?',
    picture: '',
    explanationPicture: 'lms/why.png',
  });
  expect(question.options[0]).toMatchObject({ id: first.id, picture: 'lms/first.png' });
  expect(sent(portal, 'lms_removeCourseTestQuestionOptionAttachments')).toHaveLength(1);

  await press('Question 1');
  await press('Edit', 'menuitem');
  files.standIn.picked = picked;
  await press('Change picture');
  await press('Update');
  await waitFor(() => expect(question.explanationPicture).not.toBe('lms/why.png'));
  expect(sent(portal, 'lms_removeCourseTestQuestionOptionAttachments')).toHaveLength(1);
});

test('what is typed while a picture of an answer is being removed stays', async () => {
  const { portal, questions } = await open();
  const first = questions[0]?.options[0];
  if (!first) throw new Error('There is no question');
  first.picture = 'lms/first.png';
  await press('Question 1');
  await press('Edit', 'menuitem');
  portal.switches.once('lms_removeCourseTestQuestionOptionAttachments', { slow: 3000 });
  await press('Remove');
  await pressOneOf('Remove');
  await type('Answer 1', 'Typed meanwhile');
  await pass(4000);
  expect(screen.queryByRole('button', { name: 'Remove' })).toBeNull();
  expect(screen.getByLabelText('Answer 1').props.value).toBe('Typed meanwhile');
});

test.each(['is corrected', 'is sent again after a restart'])(
  'a question whose answer got lost keeps the picture in it, and is nobody else’s, when it %s',
  async (what) => {
    const { portal, questions, params } = await open();
    const start = () => act(async () => void go('TestQuestionScreen', { ...params, kind: 'single' }));
    await start();
    await type('Question', 'What does it show?');
    await type('Answer 1', 'A pump');
    files.standIn.picked = [files.standIn.make('pump.png', 'image/png', 'x')];
    await press('More for answer 1');
    await press('Add picture', 'menuitem');
    await pressUnheard(portal, 'lms_addQuestionToExamTypeSubUnit', 'Add and Next');
    if (what === 'is corrected') {
      await type('Answer 1', 'An old pump');
      await press('Add');
      await press('OK');
    } else {
      await reopenApp();
      await start();
      await said(/^What you wrote before is here again/);
    }
    await press('Add');
    await said('Question added successfully');
    const text = what === 'is corrected' ? 'An old pump' : 'A pump';
    expect(questions.at(-1)?.options).toMatchObject([{ text, picture: expect.stringMatching(/png$/) }]);
  },
);
