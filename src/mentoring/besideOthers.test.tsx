import { screen } from '@testing-library/react-native';
import { meetings } from '#portal/features/mentoring/mentoringData';
import { mentorRequests } from '#portal/features/mentoring/mentors';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { openApp } from '@/testing/openApp';
import { choose, pickDay, pickTime, press, said, type } from '@/testing/press';

const internships = ({ world }: Portal) => byId(meetings(world), '904') as object;

const responsesToAsha = ({ world }: Portal) => {
  const responses = byId(meetings(world), '904')?.responses ?? {};
  responses['4117'] ??= {};
  return responses['4117'];
};

keepsWhatOthersSave([
  {
    name: 'a mentoring meeting',
    as: 'faculty',
    at: 'CreateMeeting',
    params: () => ({ meetingDetails: { unique_id: '904' } }),
    save: 'Update Meeting',
    record: internships,
    change: () => type('Agenda', 'Where to go in summer'),
    mine: { agenda: 'Where to go in summer' },
    others: { day: '2027-02-03', menteeIds: ['4117', '4118'] },
    same: { agenda: 'Summer' },
  },
  {
    name: "a mentor's response",
    as: 'faculty',
    at: 'MenteeResponse',
    params: () => ({ menteeDetails: { menteeId: '4117' }, meetingId: '904' }),
    save: 'Save',
    record: responsesToAsha,
    change: () => type('Response', 'Tell me more.'),
    mine: { 31: 'Tell me more.' },
    others: { 32: 'Good.' },
    same: { 31: 'Written on the laptop.' },
  },
]);

addsOnce([
  {
    name: 'a new mentoring meeting',
    as: 'faculty',
    at: 'CreateMeeting',
    save: /^(Create|Update) Meeting$/,
    action: 'mentoring_add_meeting',
    fill: async () => {
      await type('Agenda', 'Summer plans');
      await pickDay('Date', '2027-02-04');
      await pickTime('Time', '14:05');
      await type('Duration', '30 minutes');
      await press(/^Mentees/);
      await press(/Asha Kulkarni/, 'checkbox');
      await press('Done');
    },
    correct: () => type('Duration', '45 minutes'),
    records: ({ world }) => meetings(world),
    another: ({ world }) => {
      const known = byId(meetings(world), '904');
      if (known)
        meetings(world).push({ ...known, id: '991', agenda: 'Summer plans, part 2', day: '2027-02-04' });
    },
    isKept: true,
  },
  {
    name: 'a wish for a mentor',
    as: 'learner',
    at: 'requestMentor',
    save: 'Send Request',
    action: 'mentor_request',
    fill: async () => {
      await choose(/^Department/, 'Computer Engineering');
      await choose(/^Mentor/, /Sunita Rao/);
    },
    correct: () => type('Comment', 'She teaches databases.'),
    records: ({ world }) => mentorRequests(world),
    another: ({ world }) => {
      const [known] = mentorRequests(world);
      if (known) mentorRequests(world).push({ ...known, id: '91', mentorId: '311', status: 'Rejected' });
    },
    isKept: true,
    isFinal: true,
  },
]);

test('what is written to one mentee never stands there for another', async () => {
  await openApp({
    as: 'faculty',
    at: 'MeetingDetail',
    params: { meetingId: '904', meetingDetails: { unique_id: '904' } },
  });
  const write = async (name: string) => {
    await press(`Select ${name}`, 'checkbox');
    await press('Actions for 1 Selected');
    await press('Add Response', 'menuitem');
    await said(`It goes to ${name}, in place of what you wrote before.`);
  };
  await write('Asha Kulkarni');
  await type('Response', 'This stays between us.');
  await press('Cancel');
  await press('Select Asha Kulkarni', 'checkbox');
  await write('Rohan Deshmukh');
  expect(screen.queryByDisplayValue('This stays between us.')).toBeNull();
  await press('Cancel');
  await press('Select Rohan Deshmukh', 'checkbox');
  await write('Asha Kulkarni');
  await screen.findByDisplayValue('This stays between us.');
});
