import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import type { TextStyle } from 'react-native';
import { colors, type } from '../theme';

const bold: TextStyle = { fontWeight: '700' };
const italic: TextStyle = { fontStyle: 'italic' };
const underline: TextStyle = { textDecorationLine: 'underline' };
const struck: TextStyle = { textDecorationLine: 'line-through' };
const heading: TextStyle = { ...type.heading };
const small: TextStyle = { fontSize: 12.5 };

/** Tags that stand in the run of the text. */
const inlineTags: Record<string, TextStyle> = {
  a: {},
  abbr: {},
  b: bold,
  br: {},
  cite: italic,
  code: {},
  del: struck,
  em: italic,
  font: {},
  i: italic,
  ins: underline,
  mark: { backgroundColor: '#fff3b0' },
  s: struck,
  small,
  span: {},
  strike: struck,
  strong: bold,
  sub: {},
  sup: {},
  u: underline,
};

/** Tags that take a line of their own. */
const blockTags: Record<string, TextStyle> = {
  address: italic,
  article: {},
  blockquote: {},
  caption: bold,
  center: { textAlign: 'center' },
  dd: {},
  div: {},
  dl: {},
  dt: bold,
  figcaption: small,
  figure: {},
  footer: {},
  h1: { ...type.title },
  h2: { ...type.title, fontSize: 18 },
  h3: heading,
  h4: heading,
  h5: { ...type.strong },
  h6: { ...type.strong },
  header: {},
  hr: {},
  img: {},
  li: {},
  main: {},
  ol: {},
  p: {},
  pre: {},
  section: {},
  table: {},
  tbody: {},
  td: {},
  tfoot: {},
  th: bold,
  thead: {},
  tr: {},
  ul: {},
};

/** Left out with everything inside; any other tag that isn't known leaves its text behind. */
const barred = new Set(
  'script style head title iframe object embed noscript template svg annotation annotation-xml canvas audio video select option textarea button'.split(
    ' ',
  ),
);

export const isDrawn = (node: ChildNode) => isText(node) || (isTag(node) && !barred.has(node.name));

export const textOf = ({ children }: Element): string =>
  children.map((node) => (isText(node) ? node.data : isTag(node) ? textOf(node) : '')).join('');

const digits = { sup: '⁰¹²³⁴⁵⁶⁷⁸⁹', sub: '₀₁₂₃₄₅₆₇₈₉' };

/** Raised and lowered numbers have letters of their own; other such letters are missing on many phones. */
export function movedDigits(element: Element): string | undefined {
  const text = textOf(element);
  const letters = digits[element.name as 'sup' | 'sub'];
  return /^\d+$/.test(text) ? text.replace(/\d/g, (digit) => letters[Number(digit)] ?? digit) : undefined;
}

/** The size that a picture's tag gives, in points. */
export function sizeOf({ attribs }: Element) {
  const points = (name: string) => {
    const given =
      new RegExp(`(?:^|[;\\s])${name}\\s*:\\s*([\\d.]+)px`, 'i').exec(attribs.style ?? '')?.[1] ??
      attribs[name];
    return /^\s*[\d.]+(px)?\s*$/.test(given ?? '') ? Number.parseFloat(given ?? '') : undefined;
  };
  return { width: points('width'), height: points('height') };
}

/** A formula or a sign stands in its line. */
function isSmallPicture(element: Element) {
  const { width, height } = sizeOf(element);
  return element.name === 'img' && !!width && !!height && height <= 40 && width <= 200;
}

/** An inline tag around a picture or a paragraph takes a line of its own too. */
export const isBlock = (node: ChildNode): node is Element =>
  isTag(node) &&
  !isSmallPicture(node) &&
  (Object.hasOwn(blockTags, node.name) || node.children.some(isBlock));

const color = /^(#[0-9a-f]{3,8}|[a-z]+|rgba?\([\d\s.,%]+\))$/i;

/** The few styles that only colour or shape the text itself. */
export function ownStyle(element: Element): TextStyle {
  const style: TextStyle = {};
  const known = inlineTags[element.name] ?? blockTags[element.name];
  const given = [
    ['color', element.attribs.color],
    ['text-align', element.attribs.align],
    ...(element.attribs.style ?? '').split(';').map((part) => part.split(':')),
  ];
  for (const [name = '', text = ''] of given) {
    const value = text.replace('!important', '').trim().toLowerCase();
    switch (name.trim().toLowerCase()) {
      case 'color':
        if (color.test(value)) style.color = value;
        break;
      case 'background':
      case 'background-color':
        if (color.test(value)) style.backgroundColor = value;
        break;
      case 'text-align':
        if (/^(left|right|center|justify)$/.test(value)) style.textAlign = value as TextStyle['textAlign'];
        break;
      case 'font-weight':
        if (/^(bold|bolder|[6-9]00)$/.test(value)) style.fontWeight = '700';
        break;
      case 'font-style':
        if (value === 'italic') style.fontStyle = 'italic';
        break;
      case 'text-decoration':
        if (/^(underline|line-through)$/.test(value)) {
          style.textDecorationLine = value as TextStyle['textDecorationLine'];
        }
    }
  }
  return { ...known, ...(linkOf(element) && { color: colors.blue, ...underline }), ...style };
}

/** Web pages, mail and calls; a link to anything else is plain text. */
export function linkOf({ name, attribs }: Element) {
  const address = attribs.href?.trim() ?? '';
  return name === 'a' && /^(https?:\/\/|mailto:|tel:)/i.test(address) ? address : undefined;
}

export const isSafePicture = (address = '') =>
  /^(https?:\/\/|data:image\/(png|jpe?g|gif|webp);base64,)/i.test(address.trim());
