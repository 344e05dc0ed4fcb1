import { escapeHtml, keepTyped, unescapeHtml } from './texts';

// The portal keeps descriptions as HTML; here they are written in plain lines.

export interface AddressRules {
  /** Also "example.com" is an address, not only what begins with "https://". */
  short?: boolean;
}

const scheme = /https?:\/\//i;
const longAddress = /https?:\/\/[\p{L}\d[].*/iu;
const shortAddress = /[\w-]+(?:\.[\w-]+)+(?::\d+)?(?:\/.*)?/;

/** An address without the signs that belong to its sentence: "https://example.com/a)." */
function withoutSigns(address: string): string {
  let left = address;
  const isOver = () =>
    /[.,;:!?'"’”>…।\]}]$/.test(left) ||
    (left.endsWith(')') && left.split(')').length > left.split('(').length);
  while (isOver()) left = left.slice(0, -1);
  return left;
}

const link = (target: string, words: string) => `<a href="${escapeHtml(target)}">${escapeHtml(words)}</a>`;

/** A word as HTML, with a link where it holds an address. */
function wordToHtml(word: string, { short }: AddressRules): string {
  const found = longAddress.exec(word) ?? (short && !word.includes('@') ? shortAddress.exec(word) : null);
  const address = withoutSigns(found?.[0] ?? '');
  if (!found || !address) return escapeHtml(word);
  const rest = word.slice(found.index + address.length);
  const target = scheme.test(address) ? address : `http://${address}`;
  return escapeHtml(word.slice(0, found.index)) + link(target, address) + escapeHtml(rest);
}

const wordsIn = (html: string) => unescapeHtml(html.replace(/<br\s*\/?>/gi, '\n').replace(/<[^<>]*>?/g, ''));

/** Puts the address of a link behind its words, unless they are the address. */
const withAddresses = (html: string, rules: AddressRules) =>
  html.replace(/<a\s([^>]*)>(.*?)<\/a>/gi, (_, attributes: string, inside: string) => {
    const [, ...quoted] = /\bhref\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/i.exec(attributes) ?? [];
    const target = unescapeHtml(quoted.find(Boolean) ?? '').trim();
    const said = wordsIn(inside).trim();
    if (!/^(https?:\/\/|mailto:|tel:)/i.test(target) || wordToHtml(said, rules) === link(target, said))
      return inside;
    const address = target.replace(/^(mailto|tel):/i, '').replace(/\s/g, encodeURIComponent);
    const isSaid = [address, address.replace(scheme, '').replace(/\/$/, '')].includes(said) || !said;
    return isSaid ? escapeHtml(address) : `${inside.trimEnd()} (${escapeHtml(address)})`;
  });

/** Puts a mark before each item of a list, or its number. */
function withMarks(html: string): string {
  const lists: { count?: number }[] = [];
  return html.replace(/<(\/?)(ol|ul|li)\b[^>]*>(?:\s*<(?:p|div)\b[^>]*>)?/gi, (tag, end, name) => {
    const list = lists.at(-1);
    if (name.toLowerCase() !== 'li') {
      if (end) lists.pop();
      else lists.push(name.toLowerCase() === 'ol' ? { count: 0 } : {});
      return tag;
    }
    if (end) return tag;
    if (list?.count === undefined) return '<li>• ';
    list.count++;
    return `<li>${list.count}. `;
  });
}

const block =
  /<\/?(?:address|article|blockquote|center|dd|div|dl|dt|h[1-6]|hr|li|ol|p|pre|section|table|tr|ul)\b[^>]*>/i;

/** A stored description in lines to write on: without its looks, but with the addresses of its links. */
export function toTyped(stored: string, rules: AddressRules = {}): string {
  const html = keepTyped(stored);
  // Without any markup the lines are those that somebody has typed.
  if (!html.includes('<')) return unescapeHtml(html).replace(/\r\n/g, '\n');
  const inLine = html
    .replace(/(<br\s*\/?>)?\r?\n\s*/gi, (_, lineEnd?: string) => lineEnd ?? ' ')
    .replace(/<(style|script|title)\b.*?<\/\1>|<!--.*?-->/gi, '')
    .replace(/<\/t[dh]>/gi, ' ');
  const parts = withAddresses(withMarks(inLine), rules)
    .replace(/(<\/(?:p|ul|ol)>)\s*<p\b/gi, '$1\n<p')
    .split(block);
  if (parts.length === 1) return parts.map(wordsIn).join();
  return parts
    .flatMap((part) => (part === '\n' ? '' : wordsIn(part).trim() || []))
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}

/** What was typed as the portal keeps it, with links; a stored description that nobody has changed keeps its looks. */
export const toHtml = (typed: string, stored = '', rules: AddressRules = {}): string =>
  typed === toTyped(stored, rules)
    ? stored
    : typed.replace(/\S+/g, (word) => wordToHtml(word, rules)).replace(/\r?\n/g, '<br>');

/** Said below the lines of a stored description, where more than its words would be lost. */
export const looksNote = (stored = '') =>
  /<(?:img|table|b|strong|i|em|u|h\d|font|sup|sub)\b|<[^<>]*\sstyle=/i.test(stored)
    ? 'If you change this text, it loses its formatting: bold words, tables, pictures and the like.'
    : undefined;
