/*
 * Plays whole mentoring stories through the app against a made-up portal. Each test creates a
 * portal, opens the app on a screen as some user, and then checks what is shown, what was sent and
 * what the portal's world holds. Opening the app again with the same portal carries the meetings
 * over to another user or a later time. The switches make one coming call fail, be refused, or
 * lose its answer after the work is done, and they act once, so each is set just before the press
 * it is meant for.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { meetings, newMeeting } from '#portal/features/mentoring/mentoringData';
import { createPortal } from '#portal/portal';
import { day } from '#portal/text';
import { reload } from '@/api';
import { goToTab } from '@/navigation';
import { openApp, sent } from '@/testing/openApp';
import { choose, pickDay, pickTime, press, pressOneOf, said, type } from '@/testing/press';
import { ownQuestions } from './questions/requests';

/** Noon at the institute; the meeting is at 2:05 PM. */
const noon = new Date('2027-01-06T12:00:00+05:30');
/**
 * One minute after the meeting's start at 2:05 PM, so answers and responses are open.
 */
const later = new Date('2027-01-06T14:06:00+05:30');

/**
 * The parameters with which the questions open; day, time and mentor fit the meeting that the
 * first test plans.
 */
const questionsOf = (meetingId: string) => ({
  meetingId,
  mentorId: '311',
  meeting_date: '6th Jan, 2027',
  meeting_time: '2:05 PM',
  meetingName: 'Summer plans',
});

// One portal serves the mentor, a mentee who isn't called and one who is, so each step builds on
// what the steps before it left there. The order matters: the learner first tries before the
// start, then after it, and only then does the mentor have something to respond to.
test('a mentor calls two of three mentees, who answer once it has begun, and responds to one alone', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'CreateMeeting', portal, now: noon });
  // Keyboards of phones leave a blank behind.
  await type('Agenda', 'Summer plans ');
  await pickDay('Date', day(noon));
  await pickTime('Time', '14:05');
  await type('Duration', '20 minutes');
  await press('Create Meeting');
  // All fields but the mentees are filled in by now, so it is their absence that holds the form
  // back.
  await said('Please fill all data to create meeting.');
  await press(/^Mentees/);
  await press(/^Asha Kulkarni/, 'checkbox');
  await press(/^Rohan Deshmukh/, 'checkbox');
  await press('Done');
  // The portal plans the meeting but its answer gets lost. The form must still close, and exactly
  // one meeting may exist afterwards; a blind second attempt would leave two.
  portal.switches.once('mentoring_add_meeting', 'lose');
  await press('Create Meeting');
  await waitFor(() => expect(screen.queryByLabelText('Agenda')).toBeNull());
  const planned = meetings(portal.world).filter(({ agenda }) => agenda === 'Summer plans');
  expect(planned).toMatchObject([{ time: '14:05', menteeIds: ['4117', '4118'] }]);
  // The default only satisfies the types; the check above has already proved that there is one
  // meeting.
  const [{ id } = { id: '' }] = planned;

  // Meera isn't called. Her other meeting is awaited first, because a list that is still loading
  // would lack Summer Plans too.
  await openApp({ as: 'learner', user: 'meera', at: 'MentoringBottomNavigator', portal, now: noon });
  await screen.findByText('Plans For The New Year');
  expect(screen.queryByText('Summer Plans')).toBeNull();

  await openApp({ as: 'learner', at: 'MentoringBottomNavigator', portal, now: noon });
  await pressOneOf(/Summer Plans/);
  await press('Answer Questions');
  await type('Enter your response', 'I have found a project.');
  // There are four questions, so three steps lead from the first to the last, where Save is.
  const toTheLast = async () => {
    for (let at = 0; at < 3; at++) await press('Next');
  };
  await toTheLast();
  await press('Save');
  await said('You cannot submit questions until the meeting has started.');
  // The refusal must come before anything goes out, not as the portal's answer.
  expect(sent(portal, 'AddMentoringMenteeResponse')).toHaveLength(0);

  // The institute's clock counts: this phone still shows noon.
  portal.switches.time('2027-01-06T14:30:00+05:30');
  await openApp({ as: 'learner', at: 'MentoringQuestions', params: questionsOf(id), portal, now: noon });
  await type('Enter your response', 'I have found a project.');
  await press('Next');
  await press('Next');
  await press('Placement & internships', 'checkbox');
  await press('Next');
  portal.switches.once('AddMentoringMenteeResponse', 'lose');
  await press('Save');
  // Questions 31 and 33 are answered; 32 and 34 are left open and counted here.
  await screen.findByText(/2 of 4 questions have no answer yet/);
  await press('Send');
  await said('Your answers have been saved.');
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull();
  // What is open goes back as the portal marks it.
  const userResponse = { 31: ['I have found a project.'], 32: [''], 33: ['', '331'], 34: [''] };
  // The list has to match in length as well, so the lost answer must not lead to a second sending.
  expect(sent(portal, 'AddMentoringMenteeResponse')).toMatchObject([{ data: [{ userResponse }] }]);

  // Asha's entry as the list of called mentees would give it, with her presence not yet marked.
  const called = { menteeId: '4117', MenteeName: 'Asha Kulkarni', isPresent: '' };
  await openApp({
    as: 'faculty',
    at: 'MenteeResponse',
    params: { menteeDetails: called, meetingId: id },
    portal,
    now: later,
  });
  await screen.findByText('I have found a project.');
  await type('Response', 'Tell me more.');
  // What isn't saved waits at its question.
  await press('Next');
  // This is question 32, which Asha left open.
  await screen.findByText('Pending From Mentee');
  await press('Prev');
  await screen.findByDisplayValue('Tell me more.');
  await press('Save');
  await said('Response saved successfully.');
  // Only Asha's id may appear: Rohan is called to the same meeting and must get no response from
  // this.
  expect(meetings(portal.world).find((one) => one.id === id)?.responses).toEqual({
    '4117': { '31': 'Tell me more.' },
  });
  // Closes the circle: the learner now sees what the mentor wrote.
  await openApp({ as: 'learner', at: 'MentoringQuestions', params: questionsOf(id), portal, now: later });
  await screen.findByText('Tell me more.');
});

// Edits, marks, answers and removes on one meeting in turn. Each step checks the portal's world,
// because the words on the screen alone wouldn't show whom a change has reached.
test('a change keeps who is called, and a mark is made only for who is in sight', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'FacultyMentoringBottomTabs', portal });
  await pressOneOf(/^Internships in summer/, 0);
  await press('Actions');
  await press('Edit Meeting', 'menuitem');
  await type('Agenda', 'Internships');
  await press('Update Meeting');
  await said('Meeting updated successfully.');
  // Only who writes a response needs the questions.
  expect(sent(portal, 'getMenteeMeetingResponse')).toEqual([]);
  // This is the object in the portal's world itself and not a copy, so the later checks on it see
  // each change that follows.
  const meeting = meetings(portal.world).find(({ id }) => id === '904');
  // Only the agenda was typed; the time, the mentees and the link have to come through the update
  // untouched.
  expect(meeting).toMatchObject({
    agenda: 'Internships',
    time: '14:05',
    menteeIds: ['4117', '4118', '4121'],
    joiningLink: { link: 'https://meet.example/mentoring-311' },
  });

  // Meera is ticked and then hidden by the search. The count must fall to the one in sight, and
  // the mark may reach Rohan only, not her.
  await press('Select Meera Nair', 'checkbox');
  await type('Search by name', 'Rohan');
  await waitFor(() => expect(screen.queryByText('Meera Nair')).toBeNull());
  await press('Select Rohan Deshmukh', 'checkbox');
  await press('Actions for 1 Selected');
  await press('Mark Absent', 'menuitem');
  await said('Attendance updated successfully');
  expect(meeting?.present).toEqual({ '4118': false });

  await press('Select All', 'checkbox');
  await press('Actions for 3 Selected');
  await press('Add Response', 'menuitem');
  await choose(/^Question/, 'What went well since we last met?');
  await type('Response', 'See you all there.');
  await press('Save');
  await said('Response saved successfully.');
  const response = { '31': 'See you all there.' };
  // All three mentees get the same response, in contrast to the first test, where it goes to one.
  expect(meeting?.responses).toEqual({ '4117': response, '4118': response, '4121': response });

  await press('Select Rohan Deshmukh', 'checkbox');
  await press('Actions for 1 Selected');
  await press('Remove from Meeting', 'menuitem');
  // Choosing the menu item only asks; nobody is removed until Remove is pressed.
  expect(meeting?.menteeIds).toHaveLength(3);
  // The first try fails without effect and the selection has to survive it, so that the second
  // needs no new ticking. That one is carried out but its answer gets lost, and must still be told
  // as a success.
  portal.switches.once('Mentoring_Remove_MenteeFromMeeting', 'fail');
  await press('Remove');
  await said(/^No answer came/);
  await press('Actions for 1 Selected');
  await press('Remove from Meeting', 'menuitem');
  portal.switches.once('Mentoring_Remove_MenteeFromMeeting', 'lose');
  await press('Remove');
  await said('Removed selected mentees successfully');
  expect(meeting?.menteeIds).toEqual(['4117', '4121']);
});

// Somebody who is called but no longer belongs to the mentor wouldn't appear in the list of
// mentees to call. The form has to offer him all the same, or he could never be unticked.
test('who is called and has another mentor by now can be called off', async () => {
  const portal = createPortal();
  const meeting = meetings(portal.world).find(({ id }) => id === '904');
  if (meeting) meeting.menteeIds = ['4117', '4302'];
  // Nothing but the id is handed over, so the form has to fetch the rest of the meeting itself.
  const params = { meetingDetails: { unique_id: '904' } };
  await openApp({ as: 'faculty', at: 'CreateMeeting', params, portal });
  await press(/^Mentees/);
  // He is ticked because he is called; this press takes the tick away.
  await press('Nikhil Kulkarni, No longer your mentee', 'checkbox');
  await press('Done');
  await press('Update Meeting');
  await said('Meeting updated successfully.');
  expect(meeting?.menteeIds).toEqual(['4117']);
});

// Neither the parameters nor the portal's reply below tells of a remark or a link. Saving would
// then send both empty, so the form has to ask before it does.
test('a remark and a link that nobody knows here are not wiped unasked', async () => {
  const meetingDetails = {
    unique_id: '904',
    agenda: 'Internships',
    editdate: '2027-01-20',
    time: '14:05:00',
    duration: '1 hour',
  };
  const portal = createPortal();
  // The reply is keyed by id and carries the order of the ids beside it, the shape in which a
  // mentor's meetings come.
  const reply = { success: 'true', data: { 904: meetingDetails }, sortedIdArray: ['904'] };
  portal.switches.once('mentoring_get_meetings', { reply });
  await openApp({ as: 'faculty', at: 'CreateMeeting', params: { meetingDetails }, portal });
  await press('Update Meeting');
  await screen.findByText('Save without a remark and a link?');
  await press('Go Back');
  // Going back must leave the meeting alone, so no update may have gone out.
  expect(sent(portal, 'mentoring_update_meeting')).toEqual([]);
  await type('Remark', 'Bring your papers.');
  await press('Update Meeting');
  // With the remark filled in, the question names only what is still unknown.
  await screen.findByText('Save without a link?');
  await press('Save');
  await said('Meeting updated successfully.');
});

// The form opens with old details while the portal already holds newer ones. Only the remark is
// typed, so everything else that is saved must be the newer state.
test('a change sends back what the meeting holds by now, not what an old list told', async () => {
  const portal = createPortal();
  const meeting = meetings(portal.world).find(({ id }) => id === '904');
  if (!meeting) throw new Error('The meeting is missing');
  const { agenda, day: editdate, joiningLink: joining_link } = meeting;
  const details = [...joining_link.requiredjson, { title: 'Dial in', value: '020 5550 1188' }];
  // Holds the old values, which were read out of the meeting before it is changed below.
  const meetingDetails = {
    unique_id: '904',
    agenda,
    editdate,
    time: '14:05',
    duration: '1 hour',
    joining_link,
  };
  const byNow = {
    agenda: 'Placements',
    day: day(portal.world.inDays(-90)),
    time: '16:30',
    joiningLink: { ...joining_link, requiredjson: details },
  };
  // Changes the object in the portal's world after the old details were taken, as if the meeting
  // had been moved from another device.
  Object.assign(meeting, byNow);
  // Twelve other meetings now fill the old day, more than one page of 10. A search by that day
  // finds only these, so the moved meeting has to be found by its id elsewhere.
  const others = Array.from({ length: 12 }, (_, at) => ({ ...meeting, id: `99${at}`, day: editdate }));
  meetings(portal.world).push(...others);
  // Without the list of who is called all would be called off.
  portal.switches.once('GetAssignedMentees', { reply: { success: 'true' } });
  await openApp({ as: 'faculty', at: 'CreateMeeting', params: { meetingDetails }, portal });
  // The bare success has neither data nor a count of 0, so it isn't taken for an empty list; the
  // form offers another try instead of going on.
  await press('Retry');
  await type('Remark', 'Bring your papers.');
  await press('Update Meeting');
  await said('Meeting updated successfully.');
  // All three mentees are still called, and the new time, day and link stand.
  expect(meeting).toMatchObject({ ...byNow, menteeIds: ['4117', '4118', '4121'] });
});

// The same refusal has two meanings. On opening it says that there is nothing to answer; on a
// later reload it must not throw away what the learner is typing.
test('a refusal means that there are no questions, and takes none away that are being answered', async () => {
  const portal = createPortal();
  const action = 'getMenteeMeetingResponse';
  portal.switches.once(action, 'refuse');
  const params = questionsOf('904');
  await openApp({ as: 'learner', at: 'MentoringQuestions', params, portal });
  await screen.findByText('Questions are not available.');
  await openApp({ as: 'learner', at: 'MentoringQuestions', params, portal });
  await type('Enter your response', 'I have found a project.');
  portal.switches.once(action, 'refuse');
  // The refusal reaches questions that are already on the screen; the typed text has to be there
  // still.
  await act(() => reload(ownQuestions));
  await screen.findByDisplayValue('I have found a project.');
});

// The app loads the meeting while it has no answers, and answers from elsewhere arrive before this
// device saves.
test('who has answered on another device sees those answers', async () => {
  const portal = createPortal();
  const mine = {
    ...newMeeting({ id: '990', mentorId: '311', day: day(noon), time: '14:05' }),
    menteeIds: ['4117'],
  };
  // Has to happen before the app opens, so that the questions it loads belong to a meeting the
  // portal knows.
  meetings(portal.world).push(mine);
  await openApp({ as: 'learner', at: 'MentoringQuestions', params: questionsOf('990'), portal, now: later });
  for (let at = 0; at < 3; at++) await press('Next');
  await press('Save');
  // An empty form is stopped with its own message, before the case that this test is about.
  await said('Please answer at least one question.');
  await press('5 to 10', 'radio');
  // Written straight into the portal's world, so the app knows nothing of it when Save is pressed.
  mine.answers['4117'] = { '31': ['Sent from the laptop.'] };
  await press('Save');
  await press('Send');
  await said('You have already submitted this response.');
  // Back from the last question to the first, where the other device's answer has to stand.
  for (let at = 0; at < 3; at++) await press('Prev');
  await screen.findByText('Sent from the laptop.');
});

// The request is carried out but its answer gets lost. The app has to find out that it went
// through and show it as pending, without asking a second time.
test('a learner asks for a mentor once, also when the answer is lost, and sees the decision', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'MentoringBottomNavigator', portal });
  await screen.findByText('Plans For The New Year');
  await act(async () => void goToTab('MentorsScreen'));
  await press('Requested Mentors', 'tab');
  await press('Request a Mentor');
  await choose(/^Department/, 'Computer Engineering');
  await choose(/^Mentor/, 'Sunita Rao, Mentees: 1');
  portal.switches.once('mentor_request', 'lose');
  await press('Send Request');
  await screen.findByText('Request has been sent successfully.');
  await screen.findByText('Pending');
  // Exactly one request, although no answer ever came for it.
  expect(sent(portal, 'mentor_request')).toHaveLength(1);
  portal.switches.decideMentorRequests();
  // Opened anew, so that the decision is read from the portal and not from what the app still
  // held.
  await openApp({ as: 'learner', at: 'MentoringBottomNavigator', portal });
  await act(async () => void goToTab('MentorsScreen'));
  await screen.findByText('Sunita Rao');
});

/**
 * The long list of years is narrowed by the search before the one option is pressed.
 */
const chooseYear = async (year: string) => {
  await press(/^Year/);
  await type('Search', year);
  await press(year, 'option');
};

// Opens each tab once, then follows the filters of the results, and ends with another teacher who
// may not see the record.
test("the record shows a learner's marks to the mentor, and nothing to others", async () => {
  const mentee = { mentee_id: '4117', studentIid: '21', mentee_name: 'Asha Kulkarni' };
  const params = { menteeDetails: mentee };
  const portal = await openApp({ as: 'faculty', at: 'MenteeDetails', params });
  await screen.findByText('Marathi, Hindi, English');
  // Each tab is paired with a text from its content, so that a tab which opens but stays empty
  // fails the test.
  for (const [tab, text] of [
    ['Interview Details', '🏆 Software Engineer (Trainee)'],
    ['Mentoring', 'Getting to know each other'],
    ['Attendance', 'Average'],
    ['Exam', '5.75'],
    ['Assignment', 'Subnets by hand'],
    ['Library', 'A. Deshpande'],
    ['Learning Management System', 'Python for Data Work'],
    ['Institute Event', 'Robotics Workshop'],
    ['Feedback', 'Laboratories and workshops'],
    ['Fees', '₹ 48000'],
  ] as const) {
    await press(tab, 'tab');
    // Looks for one or more matches, since a text may stand in a tab several times.
    await screen.findAllByText(text);
  }
  await press('Result Analysis', 'tab');
  await screen.findByText('Second internal test: normal forms, transactions and recovery');
  await chooseYear('2025-26');
  await choose(/^Batch/, 'Computer Engineering | Semester 4');
  // This exam doesn't belong to the chosen batch, so its disappearance shows that the filtered
  // results have arrived.
  await waitFor(() =>
    expect(screen.queryByText('Second internal test: normal forms, transactions and recovery')).toBeNull(),
  );
  // A semester of the year before never goes out with the next year.
  await chooseYear('2026-27');
  await screen.findByText('Second internal test: normal forms, transactions and recovery');
  // Compares the values of each request in the order they were sent: first unfiltered, then with
  // the batch and its year, then blank again after the year was changed. The old 502 and 51 must
  // not turn up in the third.
  expect(sent(portal, 'getLearnerOfflineExamDetails').map((payload) => Object.values(payload))).toEqual([
    ['4117', '21', '', '', ''],
    ['4117', '21', '502', '51', 11],
    ['4117', '21', '', '', ''],
  ]);
  // Sunita gets the very same parameters, so it must be who asks that decides, not what was handed
  // to the screen.
  await openApp({ as: 'faculty', user: 'sunita', at: 'MenteeDetails', params });
  await said('Only the mentor of this learner can see this.');
  expect(screen.queryByText('Marathi, Hindi, English')).toBeNull();
});
