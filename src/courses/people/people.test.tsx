/*
 * Drives the registration form, the learners' list and the questions of a course against a
 * simulated portal, by the labels and roles that a user meets. The tests open the app at one
 * route, press and type, and then compare the screen, the requests sent or the course as the
 * portal holds it. A switch set with `once` changes the portal's answer to one named action, so it
 * has to be set just before the press that triggers it.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { allCourses, type Course } from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import { reload } from '@/api';
import { go } from '@/navigation';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { pass, press, said, type } from '@/testing/press';
import { registrationForm } from '../registrationForm';

/**
 * Gives the portal's own object, not a copy: a test can set its `form` to play a colleague and
 * later read from the same object what the app has saved. The cast hides a miss, so an unknown id
 * fails only where a member is read.
 */
const courseOf = (portal: Portal, id: string) =>
  allCourses(portal.world).find((one) => one.id === id) as Course;

/** The page below the dialog has such a button too. */
const saveQuestion = () =>
  act(async () => {
    // The first match is the dialog's button; the page's own would send the whole form to the
    // portal.
    const [button] = screen.getAllByRole('button', { name: 'Save' });
    if (button) fireEvent.press(button);
  });

test('a registration form is put together, and a refused one stays on the screen', async () => {
  const portal = await openApp({
    as: 'faculty',
    at: 'RegistrationFormScreen',
    params: { courseId: '2102' },
  });
  await press('Textfield');
  await type('Enter Label Text', 'Your town?');
  await type('Enter Character Limit', '40');
  // The letter makes this entry unfit and the field keeps the last good one, which is why "40" is
  // stored below.
  await type('Enter Character Limit', '40a');
  await saveQuestion();
  await press('Radio button');
  await type('Enter Label Text', 'A laptop?');
  await type('Option 1', 'Yes');
  await press('Add More');
  // `Add More` has left a second, empty option, so the draft is refused and the dialog stays open
  // to be completed.
  await saveQuestion();
  await screen.findByText('Answer text cannot be empty.');
  await type('Option 2', 'No');
  await press('Mandatory Question', 'checkbox');
  await saveQuestion();

  // Closed with its cross, the dialog changes nothing.
  await press('Edit question 2');
  await type('Option 1', 'Maybe');
  // Closing asks first, and `Leave` drops the draft: the form stored below still says "Yes", not
  // "Maybe".
  await press('Close');
  await press('Leave');

  // Just this one save is refused. `form` stays empty while both questions remain on the page, so
  // the same button can be pressed again without retyping.
  portal.switches.once('lms_updateCustomizedRegistrationFormJson', 'refuse');
  await press('Save');
  await pass(3000);
  expect(courseOf(portal, '2102').form).toBe('');
  await screen.findByText('2. A laptop?');
  await press('Save');
  await screen.findByText('The registration form has been saved.');
  // Compared as text and not as parsed JSON, so the order of the members counts too.
  expect(courseOf(portal, '2102').form).toBe(
    '[{"type":"textField","labelText":"Your town?","optionData":"","maxCharacter":"40","mandatory":false},' +
      '{"type":"radio","labelText":"A laptop?","optionData":[{"text":"Yes","selected":false},{"text":"No","selected":false}],"maxCharacter":"","mandatory":true}]',
  );
  await pass(3000);
  await press('Delete question 1');
  await press('Yes');
  await screen.findByText('1. A laptop?');

  // What a colleague adds meanwhile stays.
  const course = courseOf(portal, '2102');
  // The portal now holds three questions, town, laptop and age, while the page knows only the
  // laptop after its deletion. Saving has to remove the town and keep the age, which then appears
  // as number 2.
  course.form = JSON.stringify([...JSON.parse(course.form), { type: 'textField', labelText: 'Your age?' }]);
  await press('Save');
  await screen.findByText('2. Your age?');
  expect(JSON.parse(course.form)).toMatchObject([{ labelText: 'A laptop?' }, { labelText: 'Your age?' }]);
  await pass(3000);
  await press('Delete question 2');
  await press('Yes');
  // One reading of the form succeeds but carries no questions. The save must still remove only
  // "Your age?"; "A laptop?" may not vanish with the empty answer.
  portal.switches.once('lms_getCustomizedRegistrationFormDetails', { reply: { success: 'true' } });
  await press('Save');
  await said('The registration form has been saved.');
  expect(JSON.parse(course.form)).toMatchObject([{ labelText: 'A laptop?' }]);
});

test('learners of other institutes are listed apart', async () => {
  await openApp({
    as: 'faculty',
    user: 'leela',
    at: 'LearnersTopNavigatorScreen',
    params: { courseId: '2103' },
  });
  await screen.findByText('No learner have enrolled for this course.');
  // `getLearners` sends this choice as `enrollment_scope`, so the empty list above says nothing
  // about learners from elsewhere.
  await press('Global', 'radio');
  await screen.findByText(/^Asha Kulkarni \| /);
});

test('people found for one choice are never given the course under the next', async () => {
  const portal = await openApp({
    as: 'faculty',
    at: 'LearnersTopNavigatorScreen',
    params: { courseId: '2104' },
  });
  // Taken before the assignment and read after it, which works only while the portal adds to this
  // same array.
  const { enrolments } = courseOf(portal, '2104');
  const choose = async (field: string, option: string) => {
    await press(`${field}, Select`);
    await press(option, 'option');
  };
  await press('Assigned', 'tab');
  await press('Assign Course');
  await choose('Department', 'Computer Engineering');
  await choose('Group', 'Semester 5');
  await choose('Subject', 'Database Management Systems');
  await press('Learners, Select');
  // `getStudents` takes both values from the chosen subject's option, not from its label.
  expect(sent(portal, 'getStudentListOfSubject')[0]).toMatchObject({
    subType: 'Theory',
    subChoice: '',
  });
  await press(/Rohan Deshmukh/, 'checkbox');
  await press('Done');
  // A learner is ticked by now. The change of role has to drop that choice: with one instructor
  // ticked the button says "Assign to 1", not 2, and '312' is the only enrolment.
  await press('Instructors', 'radio');
  await press('Instructors, Select');
  await press(/Sunita Rao/, 'checkbox');
  await press('Done');
  await press('Assign to 1');
  await screen.findByText('Course assigned successfully.');
  expect(enrolments.map(({ userId }) => userId)).toEqual(['312']);
  // Department and group outlive the change of role: they were chosen for learners and are sent
  // here as 51 and 503.
  expect(sent(portal, 'lms_assignCourse')[0]).toMatchObject({
    user_role: 'instructor',
    stream_id: '51',
    group_id: '503',
    aca_yr: '12',
  });
  await pass(3000);
  await screen.findByText('Sunita Rao | Instructor');

  // Given once more, it reaches nobody: what was chosen stays.
  await press('Assign Course');
  await press('Instructors, Select');
  await press(/Sunita Rao/, 'checkbox');
  await press('Done');
  await press('Assign to 1');
  await screen.findByText('Course is already assigned');
  await screen.findByRole('button', { name: 'Assign to 1' });
});

test('the creator answers in the own name, and nothing that was refused is lost', async () => {
  const params = { courseId: '2101', courseTitle: 'Python for Data Work', courseSide: true };
  const portal = await openApp({
    as: 'faculty',
    user: 'sunita',
    at: 'CourseQnAScreen',
    params,
  });
  const { threads } = courseOf(portal, '2101');
  await screen.findByText('1. Do I need the newest version of Python?');
  // The last argument picks one of the fields that share a label: 1 is the second question's, 0
  // the first's. Both drafts are written before either is posted, to show that posting one leaves
  // the other alone.
  await type('Answer Here', 'On the first page.', 1);
  await type('Answer Here', 'Yes.', 0);
  const post = async (at: number) => {
    const button = screen.getAllByRole('button', { name: 'Post' })[at];
    await act(async () => void (button && fireEvent.press(button)));
  };
  portal.switches.once('lms_postCourseQuestionAnswers', 'refuse');
  await post(1);
  await pass(3000);
  expect(threads[1]?.replies).toEqual([]);
  // After a lost exchange the app must still end with its success message and a single stored
  // reply; the array match checks the number of entries too.
  portal.switches.once('lms_postCourseQuestionAnswers', 'lose');
  await post(1);
  await screen.findByText('Your text has been posted.');
  expect(threads[1]?.replies).toMatchObject([{ userId: '312', comment: 'On the first page.' }]);
  await pass(3000);
  // Only the field whose answer was posted is emptied.
  expect(screen.getAllByLabelText('Answer Here').map(({ props }) => props.value)).toEqual(['Yes.', '']);

  // An answer that arrived before the phone closed the application isn't posted twice.
  await type('Answer Here', 'Yes, 3.12.', 0);
  // The answer takes a minute and the app is reopened after about a second, so it can't learn that
  // its text arrived. The draft comes back, and posting it again must leave one "Yes, 3.12." in
  // the thread.
  portal.switches.once('lms_postCourseQuestionAnswers', { slow: 60_000 });
  await post(0);
  await pass(1000);
  await reopenApp();
  await pass(5000);
  await act(() => go('CourseQnAScreen', params));
  await screen.findByDisplayValue('Yes, 3.12.');
  await post(0);
  await said('Your text has been posted.');
  expect(threads[0]?.replies.filter(({ comment }) => comment === 'Yes, 3.12.')).toHaveLength(1);
  await pass(3000);

  await press('Change question 1');
  await type('Type your question here..', 'Which version?');
  await press('Update');
  await screen.findByText('Only its author can change a question.');
  // The refused text is still in its field, ready to be copied or changed.
  expect(screen.getByLabelText('Type your question here..').props.value).toBe('Which version?');
});

test('a question that is written while a colleague adds another goes to its own place', async () => {
  const portal = createPortal();
  const course = courseOf(portal, '2102');
  // Replaces the stored form at once. Each question gets a limit of 9, so a 3 in the result can
  // only come from the edit.
  const ask = (...labels: string[]) => {
    course.form = JSON.stringify(
      labels.map((labelText) => ({ type: 'textField', labelText, optionData: '', maxCharacter: '9' })),
    );
  };
  ask('Your town?', 'Your age?');
  await openApp({ as: 'faculty', at: 'RegistrationFormScreen', params: { courseId: '2102' }, portal });
  await press('Edit question 2');
  await type('Enter Character Limit', '3');
  // The new question comes first and moves the edited one from place 2 to 3. Saved by its old
  // place, the limit of 3 would land on "Your town?".
  ask('Your school?', 'Your town?', 'Your age?');
  await act(() => reload(registrationForm));
  await screen.findByText('3. Your age?');
  await saveQuestion();
  await press('Save');
  await said('The registration form has been saved.');
  expect(JSON.parse(course.form)).toMatchObject([
    { labelText: 'Your school?' },
    { labelText: 'Your town?', maxCharacter: '9' },
    { labelText: 'Your age?', maxCharacter: '3' },
  ]);
});
