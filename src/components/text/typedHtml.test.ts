/*
 * Checks both ways between typed lines and stored HTML: typed text survives the round trip without
 * becoming markup, foreign HTML reads as plain lines, and a correction keeps the links it didn't
 * touch.
 */
import { toHtml, toTyped } from './typedHtml';

const short = { short: true };

test.each([
  'Bring <your own> cup, "A & B" & 2 < 3 > 1.\n\nSee https://sahyadri.example/a?b=1&c=<2> or www.example.com:80/x',
  '<b> is bold, &amp; is a sign,\n  two blanks  stay ',
  'The rules (https://sahyadri.example/rules), or office@sahyadri.example.',
  '<script>alert(1)</script> <a href="javascript:alert(1)">x</a>\n<img src=x onerror=alert(1)>',
  '',
])('what was typed comes back as it was, and nothing in it is markup: %j', (typed) => {
  // The stored text is empty here, so the HTML is written from the typed words alone.
  for (const rules of [{}, short]) {
    const html = toHtml(typed, '', rules);
    expect(toTyped(html, rules)).toBe(typed);
    // With line breaks and web links taken out, no angle bracket may be left, so typed tags must
    // have been escaped.
    expect(html.replace(/<br>|<a href="https?:\/\/[^"<>]*">|<\/a>/g, '')).not.toMatch(/[<>]/);
  }
});

test.each([
  ['(https://a.example/x).', '(<a>https://a.example/x</a>).'],
  ['HTTPS://a.example/x"y!', '<a>HTTPS://a.example/x&quot;y</a>!'],
  ['(see https://a.example/Pune_(city))', '(see <a>https://a.example/Pune_(city)</a>)'],
  ['(https://a.example/x)/(y)', '(<a>https://a.example/x</a>)/(y)'],
  ['https://... 2.5 a.b@c.example', 'https://... 2.5 a.b@c.example'],
])('%s is a link without the signs around it', (typed, html) => {
  // The targets are cut out, so only the words of a link and the signs around it are compared.
  expect(toHtml(typed).replace(/<a [^>]*>/g, '<a>')).toBe(html);
});

test('where short addresses count, an e-mail address is none', () => {
  // "2.5" has the shape of a short address and becomes a link; the "@" keeps the other word out.
  expect(toHtml('2.5 or a.b@c.example', '', short)).toBe('<a href="http://2.5">2.5</a> or a.b@c.example');
});

test.each([
  [
    '<p class="x">One <b>bold</b> word</p>\n<p>&nbsp;</p><p>Tea &amp; cake<br />\nfor <your name></p>',
    'One bold word\n\nTea & cake\nfor <your name>',
  ],
  [
    '<p>Bring:</p>\n<ul>\n\t<li>a pen</li>\n\t<li><p>paper</p></li>\n</ul><ol><li>Read</li><li>Write</li></ol> <p>Go</p>',
    'Bring:\n• a pen\n• paper\n1. Read\n2. Write\n\nGo',
  ],
  [
    'The <a class="b" href="https://a.example/?x=1&amp;y=2"><b>rules</b></a>.',
    'The rules (https://a.example/?x=1&y=2).',
  ],
  ['<a href="https://a.example/">a.example</a>', 'https://a.example/'],
  [
    '<a title="1 > 0" href="https://a.example/1">One</a>/<a href="https://a.example/2">Two',
    'One (https://a.example/1)/Two (https://a.example/2)',
  ],
  [
    '<p>It&rsquo;s 10<sup>2</sup> &ndash; &ldquo;caf&eacute;&rdquo;</p><ol start="3"><li>c<ul><li>d</li></ul></li>e</ol><pre>f\n  g</pre>',
    'It’s 10² – “café”\n3. c\n• d\ne\nf\n  g',
  ],
  [
    '<a href="mailto:a@b.example">a@b.example</a> <a href="mailto:a@b.example">office</a>',
    'a@b.example office (a@b.example)',
  ],
  ['<table><tr><td>Mon</td><td>10:00</td></tr><tr><td>Tue</td></tr></table>', 'Mon 10:00\nTue'],
])('what others have written is read line by line: %j', (html, typed) => {
  expect(toTyped(html)).toBe(typed);
  // Unchanged lines must give back the stored HTML itself, even with its classes, entities and
  // unclosed tags.
  expect(toHtml(typed, html)).toBe(html);
});

test('a corrected text keeps the links that are as they were, and shows the address of the others', () => {
  const stored =
    '<p>At ten. The <a href="https://a.example/1">rules</a>, <a href="https://a.example/2">dates</a> and <a href="https://a.example/1">rules</a>, or <a href="https://a.example/">a.example</a>.</p>';
  // Three changes: a plain word, the words of one link and the address of another.
  const typed = toTyped(stored).replace('ten', 'two').replace('dates', 'days').replace('e/.', 'e/new.');
  const html = toHtml(typed, stored);
  // Both "rules" links survive because each is looked for after the one before. "days" no longer
  // matches its stored link, so its address is written out and linked anew.
  expect(html).toBe(
    'At two. The <a href="https://a.example/1">rules</a>, days (<a href="https://a.example/2">https://a.example/2</a>) and <a href="https://a.example/1">rules</a>, or <a href="https://a.example/new">https://a.example/new</a>.',
  );
  expect(toTyped(html)).toBe(typed);
});
