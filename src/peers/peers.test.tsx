import { screen } from '@testing-library/react-native';
import { approveQuestions, questionBook } from '#portal/features/peers/peerLearning';
import { createPortal } from '#portal/portal';
import { store } from '@/storage';
import { openApp } from '@/testing/openApp';
import { choose, pass, press, said, type } from '@/testing/press';

const label = 'Your Question ( Max 500 characters )';

test('two questions a day, of which one is lost on its way back; the third is refused and stays', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentPeerlearning', portal });
  await press(/New Post/);
  await type(label, 'What does a compiler do first?');
  await press('Local', 'radio');
  await press('Post Your Question');
  await screen.findByText('Please Select Semester');
  await choose(/^Semester/, 'Semester 5, Computer Engineering');
  portal.switches.once('postQuestions', 'lose');
  await press('Post Your Question');
  await screen.findByText(/after being reviewed by orvastine team/);
  await press('Close');

  screen.getByRole('radio', { name: 'Local', checked: true });
  await type(label, 'Why is my loop so slow?');
  await press('Global', 'radio');
  await press('Post Your Question');
  await said(/after being reviewed by orvastine team/);
  await press('Close');
  await type(label, 'One more');
  await press('Post Your Question');
  await screen.findByText(/You have crossed the per-day maximum question limit/);
  await press('Close');
  await screen.findByDisplayValue('One more');
  const posted = questionBook(portal.world).questions.slice(4);
  expect(posted).toMatchObject([
    { type: 'local', streamId: '51', groupId: '503' },
    { type: 'global', groupId: '' },
  ]);
  approveQuestions(portal.world);
  await press(/My Posts/);
  await press('My Answers', 'tab');
  await screen.findByText('With a queue: ask the one in front of you.');
  await press(/Peer Posts/);
  await press(/^Why is my loop so slow/);
});

test('whoever has answered nothing reads so, though the portal refuses that list', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentPeerlearning', portal });
  await press(/My Posts/);
  portal.switches.once('getUserAnswersList', 'refuse');
  await press('My Answers', 'tab');
  await screen.findByText("You've not posted any answers.");
});

test('an answer outlives a lost connection and is posted once', async () => {
  const portal = createPortal();
  const allValues = { pid: '903', subject: 'When is a hash table slower than a sorted list?' };
  await openApp({ as: 'faculty', at: 'QuestionDetailsScreen', params: { allValues }, portal });
  await screen.findByText('No one has responded this question. Be the first one.');
  await type('Your Answer ( Max 500 characters )', 'When you need the next larger key.');
  portal.switches.offline(true);
  await press('Post');
  await screen.findByDisplayValue('When you need the next larger key.');
  portal.switches.offline(false);
  portal.switches.once('postAnswersOfSelectedQuestion', 'lose');
  await press('Post');
  expect(await screen.findAllByText('When you need the next larger key.')).toHaveLength(1);
  expect(questionBook(portal.world).questions[2]?.answers).toHaveLength(1);
});

test('a question that nobody has approved can be worded anew', async () => {
  const portal = createPortal();
  const value = { pid: '904', postId: '9904', subject: 'Practicals?' };
  await openApp({
    as: 'learner',
    at: 'EditQuestionScreen',
    params: { value, question: 'Practicals?' },
    portal,
  });
  await type('Question', 'Practical');
  await press('Update');
  await screen.findByText('Question should not be less than 10 characters.');
  await type('Question', 'When are the practicals?');
  await press('Update');
  await said('Question updated successfully.');
  expect(questionBook(portal.world).questions[3]?.text).toBe('When are the practicals?');
});

test('a question whose answer was lost counts for the day, also when another is written meanwhile', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentPeerlearning', portal });
  await press(/New Post/);
  await type(label, 'Why is my loop so slow?');
  await press('Global', 'radio');
  portal.switches.once('postQuestions', 'lose');
  portal.switches.once('getPeerLearningQuestionsList', { slow: 0 });
  portal.switches.once('getPeerLearningQuestionsList', 'fail', 8);
  await press('Post Your Question');
  await pass(60_000);
  await type(label, 'Why is my loop slow?');
  await press('Post Your Question');
  await screen.findByText('Saved without your latest changes');
  await press('OK');
  expect(store.now().quePostedCount).toBe('1');
});

test('an answer in the same words by somebody else is not taken for the own one', async () => {
  const portal = createPortal();
  const allValues = { pid: '903', subject: 'When is a hash table slower than a sorted list?' };
  await openApp({ as: 'faculty', at: 'QuestionDetailsScreen', params: { allValues }, portal });
  await type('Your Answer ( Max 500 characters )', 'correct answer');
  await screen.findByText('No one has responded this question. Be the first one.');
  portal.switches.once('getAnswersOfSelectedQuestion', { slow: 3000 });
  portal.switches.once('postAnswersOfSelectedQuestion', 'fail');
  await press('Post');
  await pass(1000);
  questionBook(portal.world).questions[2]?.answers.push({
    id: 990,
    byId: '4118',
    text: 'correct answer',
    on: portal.world.now(),
  });
  await pass(10_000);
  await screen.findByDisplayValue('correct answer');
});

test('a question is worded anew from what was saved last', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentPeerlearning', portal });
  await press(/My Posts/);
  await press('Edit');
  await type('Question', 'When are the practicals?');
  portal.switches.once('getPeerLearningQuestionsList', { slow: 3000 }, 3);
  await press('Update');
  await said('Question updated successfully.');
  await press('Edit');
  await screen.findByDisplayValue('When are the practicals?');
});

test('a learner whose semesters could not be had finds them by choosing "Local" once more', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentPeerlearning' });
  portal.switches.once('', 'refuse');
  await press(/New Post/);
  await press('Local', 'radio');
  await said('Semester details are not available.');
  await press('Local', 'radio');
  await choose(/^Semester/, 'Semester 5, Computer Engineering');
});

test('a learner who is in no department yet is told so, and posts nothing under another', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentPeerlearning', portal });
  for (const learner of portal.world.learners) for (const year of learner.years) year.groupIds = [];
  await press(/New Post/);
  await type(label, 'Why is my loop so slow?');
  await press('Global', 'radio');
  await press('Post Your Question');
  await screen.findByText(/^Please select stream from settings/);
  expect(questionBook(portal.world).questions).toHaveLength(4);
});
