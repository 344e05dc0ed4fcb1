import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { CodeCamera, standInCamera } from '@/platform/codeCamera';
import { device } from '@/platform/device';
import { AttendanceCodeScanner, CustomScanner } from './codeScanners';
import { ScanResults } from './ScanResults';
import { useScans } from './useScans';

const onRead = jest.fn();
const scanner = { onRead, isScanner: true, isActive: true };
const see = (...codes: Parameters<typeof standInCamera.read>[0]) => act(() => standInCamera.read(codes));
const open = async (element: React.ReactElement) => {
  const view = render(element);
  await act(async () => {});
  return view;
};

beforeEach(() => {
  jest.restoreAllMocks();
  onRead.mockClear();
});

test('a code is handed over once until another one, a reset or the button', async () => {
  const { rerender } = await open(<CustomScanner {...scanner} reset={false} />);
  see('A');
  see('A');
  see('');
  see('B', 'C');
  // Both lie in view.
  see('A');
  await act(() => new Promise((later) => setTimeout(later, 350)));
  see('A');
  expect(onRead.mock.calls.flat()).toEqual(['A', 'B', 'A']);

  rerender(<CustomScanner {...scanner} reset />);
  see('A');
  rerender(<CustomScanner {...scanner} reset={false} isScanner={false} />);
  see('A');
  fireEvent.press(screen.getByRole('button', { name: 'Reset' }));
  see('A');
  expect(onRead).toHaveBeenCalledTimes(5);
});

/** Refuses one code, and is slow with another. */
function Gate({ asked }: { asked: string[] }) {
  const {
    scans,
    scanner: gate,
    end,
  } = useScans((code) => {
    asked.push(code);
    if (code !== 'slow') end(code, { failed: code === 'refused', title: `${code} ${asked.length}` });
  });
  return (
    <>
      <CustomScanner isScanner isActive {...gate} />
      <ScanResults scans={scans} />
    </>
  );
}

test('code after code: what is recorded is asked about again only when it is shown anew, a failure after its time', async () => {
  jest.useFakeTimers();
  const asked: string[] = [];
  await open(<Gate asked={asked} />);
  /** An iPhone reports the codes in its view in turn. */
  const holdUp = (seconds: number, ...codes: string[]) => {
    for (let time = 0; time < seconds * 1000; time += 100) {
      for (const code of codes) see(code);
      act(() => jest.advanceTimersByTime(100));
    }
  };
  holdUp(7, 'pass', 'refused', 'slow');
  expect(asked).toEqual(['pass', 'refused', 'slow', 'refused']);
  screen.getByText('Checking ...');
  act(() => jest.advanceTimersByTime(2100));
  see('pass');
  see('slow');
  see({ value: 'pass', frame: { x: 0, y: 0, width: 0, height: 0 }, typed: true });
  expect(asked.slice(4)).toEqual(['pass', 'pass']);
  // What failed stays to be read beside what came after it.
  see('refused');
  see('another pass');
  screen.getByText('refused 7');
  screen.getByText('another pass 8');
  jest.useRealTimers();
});

test('nothing is read while the screen or the application rests', async () => {
  const { rerender } = await open(<CustomScanner {...scanner} isActive={false} />);
  see('A');
  Object.assign(AppState, { currentState: 'background' });
  rerender(<CustomScanner {...scanner} />);
  see('A');
  expect(onRead).not.toHaveBeenCalled();
  Object.assign(AppState, { currentState: 'active' });
  rerender(<CustomScanner {...scanner} />);
  see('A');
  expect(onRead).toHaveBeenCalledTimes(1);
});

test.each([
  ['attendance, on Android', AttendanceCodeScanner, true, ['filling the frame', 'at its edge']],
  ['attendance, elsewhere', AttendanceCodeScanner, false, ['filling the frame', 'at its edge', 'below it']],
  ['tickets, on Android', CustomScanner, true, ['filling the frame', 'at its edge', 'below it']],
])('where a code counts: %s', async (_, Scanner, isAndroid, values) => {
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  await open(<Scanner {...scanner} />);
  fireEvent(screen.getByTestId('camera-page'), 'layout', {
    nativeEvent: { layout: { x: 0, y: 0, width: 360, height: 700 } },
  });
  see({ value: 'filling the frame', frame: { x: 50, y: 220, width: 260, height: 260 } });
  see({ value: 'at its edge', frame: { x: 255, y: 425, width: 100, height: 100 } });
  see({ value: 'below it', frame: { x: 130, y: 430, width: 100, height: 100 } });
  expect(onRead.mock.calls.flat()).toEqual(values);
});

test.each([
  ['attendance', AttendanceCodeScanner, { minimumZoom: 1, neutralZoom: 2, maximumZoom: 16 }, [2, 4, 16]],
  ['attendance, range unknown', AttendanceCodeScanner, {}, [1, 2, 10]],
  ['tickets', CustomScanner, { minimumZoom: 1, neutralZoom: 2, maximumZoom: 16 }, [1, 1 + 15 / 9, 16]],
])('two fingers zoom: %s', async (_, Scanner, camera, zooms) => {
  jest.replaceProperty(standInCamera, 'camera', camera);
  await open(<Scanner {...scanner} />);
  const picture = screen.UNSAFE_getByType(CodeCamera);
  const fingers = (distance: number) =>
    fireEvent(picture, 'responderMove', {
      nativeEvent: { touches: [0, distance].map((pageX) => ({ pageX, pageY: 0 })) },
    });
  const seen = [picture.props.zoom];
  fingers(50);
  for (const distance of [100, 5000]) {
    fingers(distance);
    seen.push(picture.props.zoom);
  }
  expect(seen).toEqual(zooms);
});

test.each([
  ['denied', {}, 'Please turn on camera access in your settings to proceed'],
  ['denied', null, 'No Camera Device Found'],
] as const)('permission %s, camera %p', async (permission, camera, text) => {
  jest.replaceProperty(standInCamera, 'permission', permission);
  jest.replaceProperty(standInCamera, 'camera', camera);
  render(<CustomScanner {...scanner} />);
  screen.getByText('Requesting camera permission...');
  await screen.findByText(text);
});
