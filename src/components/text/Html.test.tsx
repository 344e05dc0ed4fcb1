import { fireEvent, render, screen } from '@testing-library/react-native';
import { links } from '@/platform/links';
import { Html } from './Html';

test('draws formatted text with its links, lists and tables', async () => {
  render(
    <Html html='<p>Read <b>the</b>&nbsp;<a href="https://example.org/a">notice</a></p><ol><li>One</li></ol><table><tr><td>42</td></tr></table>' />,
  );
  fireEvent.press(await screen.findByRole('link', { name: 'notice' }));
  expect(links.standIn.opened).toEqual(['https://example.org/a']);
  screen.getByText('One');
  screen.getByText('42');
});

test('leaves out scripts, frames, odd addresses and styles that leave their box', async () => {
  render(
    <Html
      html={`<p style="position:fixed;top:0;margin:-99px;color:red">Kept</p><script>stolen()</script><style>p{}</style>
      <iframe src="https://x.org">frame</iframe><svg onload="x()"><text>drawing</text></svg>
      <a href=" java&#115;cript:x()">odd</a><a href="data:text/html,x">page</a>
      <img src="file:///etc/passwd" alt="picture" onerror="x()"><blink>unknown</blink>`}
    />,
  );
  await screen.findByText('Kept');
  const drawn = JSON.stringify(screen.toJSON());
  expect(drawn).not.toMatch(/stolen|p\{\}|frame|drawing|script|passwd|position|-99|onerror|text\/html/);
  expect(screen.queryAllByRole('link')).toEqual([]);
  screen.getByText(/odd/);
  screen.getByText(/unknown/);
});
