import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { escapeHtml } from '@/basics';
import { isBlock, isDrawn, linkOf, movedDigits, textOf } from './htmlRules';
import { markedItems } from './markedItems';
import { parseHtml } from './parseHtml';

// The portal keeps some texts as HTML; here they are written in plain lines.

export interface AddressRules {
  /** Also "example.com" is an address, not only what begins with "https://". */
  short?: boolean;
}

const scheme = /^https?:\/\//i;
const longAddress = /https?:\/\/[\p{L}\d[].*/iu;
const shortAddress = /[\w-]+(?:\.[\w-]+)+(?::\d+)?(?:\/.*)?/;

/** An address without what belongs to its sentence: it ends before a bracket that was opened before it. */
function withoutSigns(address: string): string {
  let open = 0;
  const end = address.split('').findIndex((sign) => {
    if (sign === '(') open++;
    return sign === ')' && open-- === 0;
  });
  return address.slice(0, end < 0 ? undefined : end).replace(/[.,;:!?'"’”>…।\]}]+$/, '');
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

/** The words of a link with its address behind them, unless they are the address. */
function withAddress(element: Element, rules: AddressRules): string {
  const words = linesOf(element.children, rules);
  const said = words.trim();
  const target = linkOf(element);
  if (!target || wordToHtml(said, rules) === link(target, said)) return words;
  const address = target.replace(/^(mailto|tel):/i, '').replace(/\s/g, encodeURIComponent);
  const isSaid = ['', address, address.replace(scheme, '').replace(/\/$/, '')].includes(said);
  return isSaid ? address : `${words.trimEnd()} (${address})`;
}

function linesOf(nodes: ChildNode[], rules: AddressRules): string {
  let text = '';
  /** Line ends that are due before the next words. */
  let due = 0;
  const endLine = (ends = 1) => {
    due = Math.max(due, ends);
  };
  const write = (words: string) => {
    if (!due) text += words;
    else if (words.trim()) {
      const before = text.trimEnd();
      const ends = text.slice(before.length).split('\n').length - 1;
      text = (before && before + '\n'.repeat(Math.max(due, ends))) + words.trimStart();
      due = 0;
    }
  };
  const lineOf = (parts: ChildNode[]) =>
    parts
      .map((part) => linesOf([part], rules).trim())
      .filter(Boolean)
      .join(' ');
  const read = (node: ChildNode) => {
    if (isText(node)) {
      const words = node.data.replace(/\s*\n\s*/g, ' ');
      // The source often goes on in a new line after "<br>".
      return write(text.endsWith('\n') && /^\s*\n/.test(node.data) ? words.trimStart() : words);
    }
    if (!isTag(node) || !isDrawn(node)) return;
    const { name, children } = node;
    const hasOwnLine = isBlock(node);
    // Paragraphs stand apart.
    if (hasOwnLine) endLine(name === 'p' ? 2 : 1);
    if (name === 'br') due ? endLine(2) : write('\n');
    else if (name === 'a') write(withAddress(node, rules));
    else if (name === 'pre') write(textOf(node));
    else if (name === 'sup' || name === 'sub') write(movedDigits(node) ?? linesOf(children, rules));
    else if (name === 'tr') write(lineOf(children));
    else if (name === 'ul' || name === 'ol') {
      const lines = markedItems(node).map(({ item, mark }) => `${mark} ${lineOf([item])}`.trim());
      write(lines.join('\n'));
    } else children.forEach(read);
    if (hasOwnLine) endLine();
  };
  nodes.forEach(read);
  return due ? text.trimEnd() : text;
}

/** A stored text in lines to write on: without its looks, but with the addresses of its links. */
export function toTyped(stored: string, rules: AddressRules = {}): string {
  const nodes = parseHtml(stored.replace(/&nbsp;/gi, ' '));
  // Without any markup the lines are those that somebody has typed.
  if (nodes.every(isText)) return nodes.map(({ data }) => data.replace(/\r\n/g, '\n')).join('');
  return linesOf(nodes, rules);
}

/** The links of a stored text that have words of their own, each with how it reads in the typed lines. */
function namedLinks(nodes: ChildNode[], rules: AddressRules): { line: string; html: string }[] {
  return nodes.filter(isTag).flatMap((node) => {
    const target = linkOf(node);
    if (!target) return namedLinks(node.children, rules);
    const words = linesOf(node.children, rules).trim();
    const line = withAddress(node, rules).trim();
    const html = link(target, words);
    return line.startsWith(`${words} (`) && !html.includes('\n') ? { line, html } : [];
  });
}

/**
 * What was typed as the portal keeps it, with links. A stored text that nobody has changed keeps its looks, and a
 * corrected one the links whose words and address still stand there.
 */
export function toHtml(typed: string, stored = '', rules: AddressRules = {}): string {
  if (typed === toTyped(stored, rules)) return stored;
  const write = (text: string) =>
    text.replace(/\S+/g, (word) => wordToHtml(word, rules)).replace(/\r?\n/g, '<br>');
  let written = '';
  let rest = typed;
  for (const { line, html } of namedLinks(parseHtml(stored), rules)) {
    const at = rest.indexOf(line);
    if (at < 0) continue;
    written += write(rest.slice(0, at)) + html;
    rest = rest.slice(at + line.length);
  }
  return written + write(rest);
}

/** Said below the lines of a stored text, where more than its words would be lost. */
export const looksNote = (stored = '') =>
  /<(?:img|iframe|video|table|b|strong|i|em|u|h\d|font|sup|sub)\b|<[^<>]*\sstyle=/i.test(stored)
    ? 'If you change this text, it loses its formatting: bold words, tables, pictures and the like.'
    : undefined;
