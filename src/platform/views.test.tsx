import { act, render, waitFor } from '@testing-library/react-native';
import { CodeCamera, standInCamera } from '@/platform/codeCamera';
import { files } from '@/platform/files';
import { PdfView } from '@/platform/PdfView';
import { standInPage, WebFrame } from '@/platform/WebFrame';

test('the camera reports codes only while it is active', () => {
  const onCodes = jest.fn();
  const screen = render(<CodeCamera active={false} zoom={1} onCodes={onCodes} />);
  act(() => standInCamera.read(['early']));
  screen.rerender(<CodeCamera active zoom={1} onCodes={onCodes} />);
  act(() => standInCamera.read(['seen']));
  expect(onCodes.mock.calls).toEqual([[[expect.objectContaining({ value: 'seen' })]]]);
});

test.each([
  ['<html>Not found</html>', 'damaged'],
  ['%PDF-1.7 trailer << /Encrypt 5 0 R >>', 'protected'],
])('a document holding %s is reported as %s', async (content, problem) => {
  const onError = jest.fn();
  const { uri } = files.standIn.make('paper.pdf', 'application/pdf', content);
  render(<PdfView uri={uri} onError={onError} />);
  await waitFor(() => expect(onError).toHaveBeenCalledWith(problem));
});

test('a framed page talks to the screen that shows it', () => {
  const onMessage = jest.fn();
  render(
    <WebFrame
      source={{ html: '<p>Pay</p>' }}
      onMessage={onMessage}
      onNavigate={(url) => !url.startsWith('upi:')}
    />,
  );
  standInPage.send('paid');
  expect(onMessage).toHaveBeenCalledWith('paid');
  expect([standInPage.goTo('upi://pay'), standInPage.goTo('https://bank.example')]).toEqual([false, true]);
});
