import { fireEvent, render, screen } from '@testing-library/react-native';
import { type Element, isTag } from 'domhandler';
import { parseDocument } from 'htmlparser2';
import { links } from '@/platform/links';
import { Html, preloadHtml } from './Html';
import { textOf } from './htmlRules';
import { layOutTable } from './htmlTable';

beforeAll(async () => void (await preloadHtml()));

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

test('numbers lists as they say, and writes raised numbers', async () => {
  render(
    <Html
      html={`<ol type="i" start="8"><li>eight<ol style="list-style-type:upper-alpha" start="27"><li>x<sup>2</sup></li></ol></li>
      <li>nine</li>between<li value="40">forty</li></ol><ol start="0"><li>zero</li></ol>`}
    />,
  );
  await screen.findByText('eight');
  for (const text of ['between', 'viii.', 'AA.', 'x²', 'ix.', 'xl.', '0.']) screen.getByText(text);
});

test.each([
  ['<msup><mi>x</mi><mn>2</mn></msup> <mo>=</mo> <mn>4</mn>', 'Solve x² = 4.'],
  [
    '<msub><mi>a</mi><mn>1</mn></msub><mfrac><mn>1</mn><mrow><mi>x</mi><mo>+</mo><mn>2</mn></mrow></mfrac>',
    'Solve a₁1/(x+2).',
  ],
  [
    '<semantics><msqrt><mn>2</mn></msqrt><annotation encoding="tex">sqrt2</annotation></semantics>',
    'Solve √2.',
  ],
  ['<mn>2</mn><mfenced><mrow><mi>x</mi><mo>+</mo><mn>1</mn></mrow></mfenced>', 'Solve 2(x+1).'],
  [
    '<mfenced open="[" close="]"><mtable><mtr><mtd>1</mtd><mtd>2</mtd></mtr><mtr><mtd>3</mtd><mtd>4</mtd></mtr></mtable></mfenced>',
    'Solve [1, 2; 3, 4].',
  ],
])('a formula reads in its line: %s', async (formula, text) => {
  render(<Html html={`<p>Solve <math xmlns="http://www.w3.org/1998/Math/MathML">${formula}</math>.</p>`} />);
  await screen.findByText(text);
});

test.each([
  ['nested tags', '<div><b><span>'.repeat(3000)],
  ['rows that reach to the end', `<table>${'<tr><td rowspan=999>1</td></tr>'.repeat(600)}</table>`],
  ['a numbering that nobody knows', '<ol type="__proto__"><li>a</li></ol>'],
])('%s: the page is drawn', async (_, html) => {
  render(<Html html={`${html}<p>The end`} />);
  await screen.findByText('The end');
});

test('a text typed without markup keeps its lines', async () => {
  const { rerender } = render(<Html html={'Dear parents,\r\n\r\nno school &amp; no bus.'} />);
  screen.getByText('Dear parents,\n\nno school & no bus.', { normalizer: (text) => text });
  const typed = 'Sunita Rao <sunita.rao@sahyadri.example>\nif a<b and c>d';
  rerender(<Html html={typed} />);
  await screen.findByText(typed, { normalizer: (text) => text });
  rerender(<Html html={101} />);
  screen.getByText('101');
});

test('cells that reach over rows and columns push the others aside', () => {
  const table =
    parseDocument(`<table><tr><th rowspan="2">a</th><td colspan="2">b</td><td rowspan="9">c</td></tr>
    <tr><td>d</td><td>e</td></tr><tr><td>f</td></tr></table>`).children.find(isTag) as Element;
  const drawn = layOutTable(table).map(({ places }) =>
    places.map(({ cell, goesOn }) => (cell ? textOf(cell) : '') + (goesOn ? '↓' : '')),
  );
  expect(drawn).toEqual([
    ['a↓', 'b', 'c↓'],
    ['', 'd', 'e', '↓'],
    ['f', '', ''],
  ]);
  const widths = layOutTable(table).map(({ places }) => places.reduce((sum, { least }) => sum + least, 0));
  expect(new Set(widths).size).toBe(1);
});
