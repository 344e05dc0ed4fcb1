/*
 * Drives the feedback screens in a rendered app against a simulated portal, as a parent and as a
 * learner. Mishaps are queued in `portal.switches` before the request they should hit, and `once`
 * uses each of them up on a single request. The tests then check what the screen shows, which
 * submissions the portal holds, or how many requests reached it. Texts are awaited before an
 * absence is checked, because a screen that isn't drawn yet lacks them too.
 */
import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { submissions } from '#portal/features/feedback/feedback';
import { createPortal, type Portal } from '#portal/portal';
import { go } from '@/navigation';
import { network } from '@/platform/network';
import { store } from '@/storage';
import { openApp, screen, scrollToEnd, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';

const action = 'submitParentFeedback';
/**
 * Compares the whole list, not just its last entry, so a submission that the portal stored twice
 * shows up as a second one.
 */
const kept = (portal: Portal) => submissions(portal.world).filter(({ formId }) => formId === '301');

/**
 * Needs the parent's list to be open. It returns right after Submit without awaiting the outcome,
 * so that a test can still look at the upload and its repeats.
 */
async function answerAndSubmit() {
  await press(/^Teaching and examinations/);
  await press('Start Feedback');
  await press('Well', 'radio');
  await press('Next');
  await press('Library', 'checkbox');
  await press('Bus', 'checkbox');
  await press('Next');
  fireEvent.changeText(await screen.findByLabelText('Your answer'), 'More buses, please');
  await press('Submit');
}

test('a form that opens later says when', async () => {
  await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await press(/^Meeting of parents and teachers/);
  // The date is matched by its shape alone, with the ordinal that `notYetOpenText` puts after the
  // day; only the time is fixed.
  await screen.findByText(
    /^Feedback submission is not yet available\. Please check back at \w+ \d+(st|nd|rd|th) \d{4}, 9:05 AM\.$/,
  );
  expect(screen.queryByText('Start Feedback')).toBeNull();
});

test('a list that the portal refuses is empty for a learner, and failed for a parent', async () => {
  const portal = createPortal();
  // The list is requested as soon as the app opens, so the refusal has to be in place before that.
  portal.switches.once('getStudentAssignedFeedbackList', 'refuse');
  await openApp({ as: 'learner', at: 'FeedbackSemisterList', portal });
  await screen.findByText('Feedbacks are not available.');
  portal.switches.once('getParentAssignedFeedbackList', 'refuse');
  await openApp({ as: 'parent', at: 'FeedbackForParent', portal });
  // The refusal was used up by the first request, so this second one gets the ordinary list. The
  // learner's list offers the empty text instead, because its rules set `refusedIfEmpty`.
  await press('Retry');
  await screen.findByText('Teaching and examinations');
});

test('counts that a parent lacks are none', async () => {
  const portal = createPortal();
  // `openPendingFeedbackCount` is missing here, so it must show as 0, while the 3 shows as it
  // came.
  const reply = { success: 'true', data: {}, graphData: { totalSubmittedFeedback: 3 } };
  portal.switches.once('getParentAssignedFeedbackList', { reply });
  await openApp({ as: 'parent', at: 'FeedbackForParent', portal });
  await screen.findByText('3');
  screen.getByText('0');
});

test('every question needs its answer, wherever the parent jumps', async () => {
  const portal = await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await press(/^Teaching and examinations/);
  await press('Start Feedback');
  await press('Next');
  await screen.findByText('Please select answer to proceed for next question.');
  await press('All questions');
  await press('Question 3, not answered');
  expect(screen.queryByText('Submit')).toBeNull();
  fireEvent.changeText(await screen.findByLabelText('Your answer'), 'Nothing');
  await pass(2000);
  await press('Submit');
  // Questions 1 and 2 are still open although the last one is answered, so the form stops by
  // itself and no request leaves the device.
  await screen.findByText('Kindly solve all the questions before submitting the feedback.');
  expect(sent(portal, action)).toHaveLength(0);
});

test('answers outlive a broken connection, and are left behind only on purpose', async () => {
  await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await press(/^Teaching and examinations/);
  await press('Start Feedback');
  await press('Well', 'radio');
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await screen.findByText('No Internet Connection');
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  // The notice about the connection had taken over the screen, so finding the button still checked
  // shows that the answers are kept apart from what is drawn.
  expect(await screen.findByRole('radio', { name: 'Well', checked: true })).toBeTruthy();
  await press('Back');
  await press('Stay');
  screen.getByText('Next');
});

test('a refused submission is sent again by itself and moves the counts once', async () => {
  const portal = await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await screen.findByText('Teaching and examinations');
  portal.switches.once(action, 'refuse');
  await answerAndSubmit();
  await screen.findByText('Uploading inprogress! Please wait.');
  await pass(5000);
  await screen.findByText('Feedback Submitted');
  // The list must hold exactly one entry, although two requests were sent. A single choice is
  // stored as one id, several as ids joined by a comma, and a text as it was typed.
  expect(kept(portal)).toEqual([
    expect.objectContaining({
      performance: [
        { que_id: '1', user_ans: '4' },
        { que_id: '2', user_ans: '21,23' },
        { que_id: '3', user_ans: 'More buses, please' },
      ],
    }),
  ]);
  await press('Close');
  await waitFor(() => expect(screen.getAllByText('Submitted')).toHaveLength(2));
  await press('Completed', 'radio');
  // The finished form was already visible in the unfiltered list, so the other one has to
  // disappear first to show that the filter took effect.
  await waitFor(() => expect(screen.queryByText('Meeting of parents and teachers')).toBeNull());
  await screen.findByText('Teaching and examinations');
});

// A refusal is repeated three times, which makes 1 + 3 = 4 requests, and leaving the form cancels
// what is still to come. A lost answer isn't repeated, because the portal may have stored the
// submission already: 1 request.
test.each([
  { name: 'always refused: it gives up', mishap: 'refuse', leave: false, requests: 4 },
  { name: 'left after a refusal: nothing follows', mishap: 'refuse', leave: true, requests: 1 },
  { name: 'an answer that was lost: the parent decides', mishap: 'lose', leave: false, requests: 1 },
] as const)('a submission is $name', async ({ mishap, leave, requests }) => {
  const portal = await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await screen.findByText('Teaching and examinations');
  // Ten mishaps are more than the four requests a form can make, so none of them gets through by
  // running out of refusals.
  for (let times = 0; times < 10; times++) portal.switches.once(action, mishap);
  await answerAndSubmit();
  // Long enough for the first request to be refused, yet short enough that no repeat has gone out:
  // the case that leaves expects a single request.
  await pass(1000);
  if (leave) {
    await press('Back');
    await press('Leave');
    await screen.findByText('Meeting of parents and teachers');
  }
  await pass(60_000);
  expect(sent(portal, action)).toHaveLength(requests);
});

test('a list is asked for anew when it is chosen or opened again', async () => {
  const portal = await openApp({ as: 'parent', at: 'FeedbackForParent' });
  // Completed asks with `filter_status` "submit", so requests for the other filters don't count.
  const asked = () => portal.log.filter(({ payload }) => payload.filter_status === 'submit').length;
  await press('Completed', 'radio');
  await press('All', 'radio');
  await press('Completed', 'radio');
  await waitFor(() => expect(asked()).toBe(2));
  await press('Back');
  await act(() => go('FeedbackForParent'));
  await press('Completed', 'radio');
  await waitFor(() => expect(asked()).toBe(3));
});

test('a session that the portal has ended leads out, quietly', async () => {
  const portal = await openApp({ as: 'parent', at: 'FeedbackForParent' });
  await screen.findByText('Teaching and examinations');
  portal.switches.revoke('parent');
  await press('Completed', 'radio');
  await screen.findByText('Session Expired');
  // The list is still open under the notice while the device is emptied.
  await act(() => store.clear());
  // A late failure message would need a moment to appear; checking at once would prove nothing.
  await pass(500);
  expect(screen.queryByText(/Failed to retrieve/)).toBeNull();
});

test('a learner answers a form from further down the list once, and a lost answer is looked up', async () => {
  const portal = createPortal();
  // Ten forms fill a page of ten, so the form to be answered sits on the second page and shows
  // only after scrolling.
  const earlier = Array.from({ length: 10 }, (_, at) => ({ feedbackId: at + 1, title: 'Earlier' }));
  const about = { feedbackType: 'Activity', feedbackTypeData: { id: 7 } };
  const mine = [{ feedbackId: 321, title: 'What was it worth to you?', ...about }];
  // The same form as the portal lists it once answered. It comes on the second page of the lookup
  // too, so reading only the first page would miss it.
  const submitted = mine.map((form) => ({ ...form, submissionStatus: 'submit' }));
  const graphData = { totalSubmittedFeedback: 2 };
  const list = 'getStudentAssignedFeedbackList';
  // Read when it opens, after the lost answer, and its top when the learner comes back.
  for (const data of [earlier, mine, [], earlier, submitted, earlier])
    portal.switches.once(list, { reply: { success: 'true', data, graphData } });
  await openApp({ as: 'learner', at: 'FeedbackSemisterList', portal });
  await screen.findAllByText('Earlier');
  // The other count isn't known.
  screen.getByText('–');
  await scrollToEnd();
  await press(/^What was it worth to you\?/);
  await press('Start Feedback');
  // Nothing has been answered yet, so Back leads straight to the form's details without asking
  // whether to leave.
  await press('Back');
  await screen.findByText('Activity');
  await press('Start Feedback');
  await press('Well', 'radio');
  await press('Next');
  await press('Library', 'checkbox');
  await press('Next');
  fireEvent.changeText(await screen.findByLabelText('Your answer'), 'More examples');
  portal.switches.once('submitLearnerFeedback', 'lose');
  await press('Submit');
  await screen.findByText('Feedback Submitted');
  // Matching an array also compares its length: the lost answer must not have led to a second
  // submission.
  expect(submissions(portal.world).filter(({ formId }) => formId === '321')).toMatchObject([
    { accountId: '4117' },
  ]);
  await press('Close');
  await screen.findByText('What was it worth to you?');
  // Ten earlier forms and two other places on the screen carry the word, 12 in all; the answered
  // form must not add another.
  expect(screen.getAllByText('Pending')).toHaveLength(earlier.length + 2);
  await press('02');
  await waitFor(() => expect(screen.queryByText('Earlier')).toBeNull());
  await screen.findByText('What was it worth to you?');
});
