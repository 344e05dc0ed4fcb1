import { fireEvent, screen } from '@testing-library/react-native';
import { openApp } from '@/testing/openApp';
import { press } from '@/testing/press';

const stored = {
  sessionDate: '2030-03-05',
  startTime: '09:05:00',
  endTime: '13:30',
  proposedtopic: 'Normal forms',
  proposedcontent: 'First to third',
};

test('a session keeps what nobody has changed, and a refused update is said', async () => {
  const params = { sessionid: '9009', stored };
  const portal = await openApp({ as: 'faculty', at: 'UpdateProposedDetails', params });
  portal.switches.once('', { reply: { success: 'false', message: 'This session is closed.' } });
  fireEvent.changeText(await screen.findByDisplayValue('Normal forms'), 'Keys');
  await press('Update Session');
  await screen.findByText('This session is closed.');
  await press('Update Session');
  await screen.findByText('Session updated successfully.', {}, { timeout: 5000 });
  expect(portal.log.at(-1)?.payload).toMatchObject({
    sessionid: '9009',
    sessionDate: '2030-3-5',
    startTime: '9:05AM',
    endTime: '1:30PM',
    proposedtopic: 'Keys',
    proposedcontent: 'First to third',
  });
});
