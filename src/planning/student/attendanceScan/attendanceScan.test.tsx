import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { Learner } from '#portal/institute/people';
import { showCode } from '#portal/institute/sessionCodes';
import {
  attendanceCounts,
  attendanceOf,
  sessionById,
  type TeachingSession,
} from '#portal/institute/teachingSessions';
import { byId } from '#portal/lists';
import { standInCamera } from '@/platform/codeCamera';
import { openApp, sent } from '@/testing/openApp';

const refusal = 'This QR code has expired. Please scan the current one.';
const success = 'Your attendence have been marked Successfully';

async function openScanner() {
  const portal = await openApp({ as: 'learner', at: 'QRAttendence' });
  const session = sessionById(portal.world, '9009') as TeachingSession;
  await waitFor(() => expect(screen.queryByText('Requesting camera permission...')).toBeNull());
  const asha = byId(portal.world.learners, '4117') as Learner;
  return {
    portal,
    session,
    // A function, so that each call reads the portal's state at that moment, before or after a
    // scan.
    attendance: () => attendanceOf(session, asha.id),
    /** What the learner and the parents see of the subject. */
    timesPresent: () => attendanceCounts(portal.world, asha, session.subjectId).present,
  };
}

const scan = (code: string) => act(() => standInCamera.read([code]));
const close = () => fireEvent.press(screen.getByRole('button', { name: 'Close' }));

test('an outdated code is refused, the current one marks the learner present', async () => {
  const { portal, session, attendance, timesPresent } = await openScanner();
  const before = timesPresent();
  const old = showCode(portal.world, session);
  // Half a minute later the code taken above is outdated, which the refusals below depend on.
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  // The same code is refused each time that it is shown to the camera.
  for (let times = 0; times < 2; times++) {
    scan(old);
    await screen.findByText(refusal);
    close();
  }
  expect(attendance()).toBe('Not Yet Updated');

  const current = showCode(portal.world, session);
  scan(current);
  // This read comes after the current code has been taken and must send nothing.
  scan(old);
  await screen.findByText(success);
  expect([attendance(), timesPresent()]).toEqual(['Present', before + 1]);
  // Two refused scans and the accepted one make three; a fourth would mean that the extra read was
  // sent.
  expect(sent(portal, 'markAttendanceUsingQrCode')).toHaveLength(3);
  close();
  await waitFor(() => expect(screen.queryByTestId('camera-page')).toBeNull());
});

test('a code goes on its way again when the token was renewed meanwhile; a failing portal is said', async () => {
  const { portal, session, attendance } = await openScanner();
  // The request may be repeated by itself, so one failure alone might never reach the screen.
  for (let times = 0; times < 4; times++) portal.switches.once('markAttendanceUsingQrCode', 'fail');
  scan(showCode(portal.world, session));
  await screen.findByText('Network error. Please retry', {}, { timeout: 10_000 });
  close();
  // Expires the tokens after the scanner has opened, so the next scan starts out with an outdated
  // one.
  portal.switches.expireTokens('learner');
  scan(showCode(portal.world, session));
  await screen.findByText(success, {}, { timeout: 10_000 });
  expect(attendance()).toBe('Present');
});
