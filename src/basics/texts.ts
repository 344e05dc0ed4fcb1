/** The parts of a name that are there, as one reads them: the portal writes "null" and "&amp;" into them. */
export const personName = (...parts: (string | null | undefined)[]) =>
  plainText(parts.join(' '))
    .replace(/(^|\s)(null|undefined)(?=\s|$)/g, '')
    .trim();

/** "Asha Kulkarni" gives "AK"; a single name gives its first letter. */
export function getInitials(name?: string | null) {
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

const signs: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' };

function sign(written: string, name: string): string {
  if (!name.startsWith('#')) return signs[name.toLowerCase()] ?? written;
  const code = /^#x/i.test(name) ? Number.parseInt(name.slice(2), 16) : Number.parseInt(name.slice(1), 10);
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : written;
}

/** Signs that HTML writes by their names, as they are read: "&amp;" is "&". */
export const unescapeHtml = (html: string) => html.replace(/&(#x?[\da-f]+|[a-z]+);/gi, sign);

/** The words of a short server text that may carry markup, such as a name. For formatted texts there is `Html`. */
export const plainText = (html: string): string =>
  unescapeHtml(html.replace(/<\/?[a-z][^>]*>/gi, ' '))
    .replace(/\s+/g, ' ')
    .trim();

const written: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Makes words safe inside HTML: they show as they were typed, and nothing in them counts as markup. */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (letter) => written[letter] ?? letter);
