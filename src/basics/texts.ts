/** A text of the portal: it also sends numbers where names are meant, and null or `[]` where there is none. */
export const textIn = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** A record that holds nothing but texts. */
export const textsIn = (record: Record<string, unknown> | undefined): Record<string, string> =>
  Object.fromEntries(Object.entries(record ?? {}).map(([name, value]) => [name, textIn(value)]));

/** A flag, which comes as a text too. */
export const isYes = (value: unknown) => String(value).toLowerCase() === 'true';

/** A word of the portal to compare with others or to look up: it comes in any letter case. */
export const wordIn = (value: unknown): string => textIn(value).trim().toLowerCase();

export const isOneOf = (word: unknown, ...words: string[]) => words.map(wordIn).includes(wordIn(word));

/** The parts of a name that are there, as one reads them: the portal writes "null" and "&amp;" into them. */
export const personName = (...parts: unknown[]) =>
  plainText(parts.map(textIn).join(' '))
    .replace(/(^|\s)(null|undefined)(?=\s|$)/g, '')
    .trim();

/** "Asha Kulkarni" gives "AK"; a single name gives its first letter. */
export function getInitials(name?: unknown) {
  const words = personName(name).split(/\s+/).filter(Boolean);
  const letters = words.length > 1 ? [words[0], words.at(-1)] : words;
  return letters.map((word) => [...(word ?? '')][0]?.toUpperCase()).join('');
}

/** With a capital at the start; the rest stays as it is. */
export const capitalised = (text: string | number = '') =>
  String(text).replace(/^./, (first) => first.toUpperCase());

/** At most so many letters, and then what says that there are more. */
export const shortened = (text: string, length: number, more = ' ...') =>
  text.length > length ? text.slice(0, length) + more : text;

/** Takes out emoji and drawn symbols; letters of every language stay. */
export const removeNonBasicChars = (text: string) => text.replace(/\ufe0f|[\u2190-\u2bff\ud800-\udfff]/g, '');

/** Those that editors write by name. */
const signs = new Map(
  Object.entries({
    ...{ amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' },
    ...{ lsquo: '‘', rsquo: '’', ldquo: '“', rdquo: '”', ndash: '–', mdash: '—', hellip: '…' },
    ...{ bull: '•', middot: '·', deg: '°', times: '×' },
  }),
);

function sign(written: string, name: string): string {
  if (!name.startsWith('#')) return signs.get(name.toLowerCase()) ?? written;
  const code = /^#x/i.test(name) ? Number.parseInt(name.slice(2), 16) : Number.parseInt(name.slice(1), 10);
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : written;
}

/** Signs that HTML writes by their names, as they are read: "&amp;" is "&". */
export const unescapeHtml = (html: string) => html.replace(/&(#x?[\da-f]+|[a-z]+);/gi, sign);

const tags =
  'a abbr acronym address applet area article aside audio b base basefont bdi bdo big blink blockquote body br button ' +
  'canvas caption center cite code col colgroup data datalist dd del details dfn dialog dir div dl dt em embed ' +
  'fieldset figcaption figure font footer form frame frameset h1 h2 h3 h4 h5 h6 head header hgroup hr html i iframe ' +
  'img input ins kbd label legend li link main map mark marquee math menu meta meter nav nobr noframes noscript ' +
  'object ol optgroup option output p param picture pre progress q rp rt ruby s samp script section select slot small ' +
  'source span strike strong style sub summary sup svg table tbody td template textarea tfoot th thead time title tr ' +
  'track tt u ul var video wbr ' +
  'math semantics annotation mrow mi mo mn mtext ms mspace mstyle mpadded merror menclose mfenced msup msub msubsup ' +
  'mfrac msqrt mroot mover munder munderover mtable mtr mtd';
/** A tag of HTML, or one of an office program such as "o:p". */
const named = `/?(?:${tags.replaceAll(' ', '|')}|[a-z]\\w*:[a-z]\\w*)`;
/** "a<b and c>d" was typed: a tag ends after its name, or has an attribute. */
const ended = String.raw`(?:[\s/]*>|\s[^<>=]*=(?:\s*["']|[^<>]*>)|\s+(?:nowrap|noshade|compact|reversed)\b)`;
const typedSign = new RegExp(`<(?![!?]|${named}${ended})`, 'gi');

/**
 * HTML in which a "<" that begins no markup is written as a sign, so that what follows it is read, and so is the "&" of
 * an address: "?id=3&notice=5" holds no "¬".
 */
export const keepTyped = (html: string) => html.replace(typedSign, '&lt;').replace(/&(?=\w+=)/g, '&amp;');

/** Tags between which no blank is read: "see <b>this</b>." */
const withinWords = /<\/?(?:a|b|em|font|i|mark|s|small|span|strong|sub|sup|u)\b[^<>]*>/gi;

/** The words of a short server text that may carry markup, such as a name. For formatted texts there is `Html`. */
export const plainText = (html: unknown): string =>
  unescapeHtml(
    keepTyped(textIn(html))
      .replace(withinWords, '')
      .replace(/<[^<>]*>?/g, ' '),
  )
    .replace(/\s+/g, ' ')
    .trim();

/** The words of a longer server text, with its lines. */
export const plainLines = (html: unknown): string =>
  unescapeHtml(
    keepTyped(textIn(html))
      .replace(/\s*<br\s*\/?>\s*|\s*<\/(?:p|div|li|h\d|tr)>\s*/gi, '\n')
      .replace(/<[^<>]*>?/g, ''),
  ).trim();

/** Whether a text that was sent is the one that the portal shows, which may have lost or rewritten signs in it. */
export const isSameText = (one: unknown, other: unknown) => plainText(one) === plainText(other);

/**
 * Whether a row of the portal says what was sent, pair by pair: false where one differs. What it doesn't tell counts for
 * nothing; undefined when it tells none of it.
 */
export function saysWhatWasSent(...pairs: [told: unknown, sent: unknown][]): boolean | undefined {
  const told = pairs.filter(([one]) => one !== undefined && one !== null);
  if (told.length === 0) return undefined;
  return told.every(([one, sent]) => isSameText(one, sent));
}

const written: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Makes words safe inside HTML: they show as they were typed, and nothing in them counts as markup. */
export const escapeHtml = (text: unknown) =>
  textIn(text).replace(/[&<>"']/g, (letter) => written[letter] ?? letter);
