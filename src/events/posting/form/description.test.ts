import { toHtml, toPlainLines } from './description';

test.each([
  'Bring <your own> cup, "A & B" & 2 < 3 > 1.\n\nSee https://sahyadri.example/a?b=1&c=<2> or www.example.com:80/x',
  '<b> is bold, &amp; is a sign,\n  two blanks  stay',
  '',
])('what was typed comes back from the portal as it was: %j', (typed) => {
  expect(toPlainLines(toHtml(typed))).toBe(typed);
});

test('addresses become links, and nothing typed becomes markup', () => {
  expect(toHtml('See HTTPS://a.example/x"y\nor 2.5 <script>')).toBe(
    '<a href="HTTPS://a.example/x&quot;y">HTTPS://a.example/x&quot;y</a>'.replace(/^/, 'See ') +
      '<br>or <a href="http://2.5">2.5</a> &lt;script&gt;',
  );
});

test('what others have written is read line by line, without its looks', () => {
  const html = '<p class="x">One <b>bold</b> word</p>\n<p>Tea &amp; cake<br />\nfor <your name></p>';
  expect(toPlainLines(html)).toBe('One bold word\nTea & cake\nfor <your name>');
});
