import { personName, plainLines, plainText } from './texts';

test.each([
  ['<p class="x">St. Mary&#39;s <b>College</b></p>', "St. Mary's College"],
  ['Arts &amp; Science <script>', 'Arts & Science'],
  ['3 < 4 &amp;lt;', '3 < 4 &lt;'],
  [
    'Bring <o:p>a</o:p> pencil<br / >and<TD nowrap>a <span style=color:red>pen</SPAN>.',
    'Bring a pencil and a pen.',
  ],
  ['Sunita Rao <sunita.rao@sahyadri.example>', 'Sunita Rao <sunita.rao@sahyadri.example>'],
  ['if a<b and c>d, see <https://sahyadri.example>', 'if a<b and c>d, see <https://sahyadri.example>'],
  ['Read &constructor;', 'Read &constructor;'],
  ['It&rsquo;s at ?id=3&notice=5', 'It’s at ?id=3&notice=5'],
  [101, '101'],
  [null, ''],
  [[], ''],
])('%s reads as %s', (html, text) => expect(plainText(html)).toBe(text));

test('a long text of open signs is read at once', () =>
  expect(plainText('<a'.repeat(300_000))).toHaveLength(600_000));

test('a name shows the parts that are there', () =>
  expect(personName('null', 7, undefined, 'O&#39;Neil')).toBe("7 O'Neil"));

test('a longer text keeps its lines', () => {
  expect(plainLines('<p>Budget &amp; <b>fees</b></p><p>Any other business<br>Tea</p>')).toBe(
    'Budget & fees\nAny other business\nTea',
  );
  expect(plainLines('One\nTwo, a<b\n\nThree')).toBe('One\nTwo, a<b\n\nThree');
});
