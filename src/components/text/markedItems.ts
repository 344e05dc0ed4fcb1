/*
 * Pairs what stands in a list with its mark, in the order of the source. The numbers come from one
 * counter that each mark moves on, so the marks have to be made once each and in that order.
 */
import { type ChildNode, type Element, isTag, isText } from 'domhandler';

const romans: [number, string][] = [
  [1000, 'm'],
  [900, 'cm'],
  [500, 'd'],
  [400, 'cd'],
  [100, 'c'],
  [90, 'xc'],
  [50, 'l'],
  [40, 'xl'],
  [10, 'x'],
  [9, 'ix'],
  [5, 'v'],
  [4, 'iv'],
  [1, 'i'],
];

function roman(number: number): string {
  // The largest value that fits comes first: 14 gives "x", then 4 gives "iv". At 0 nothing fits,
  // which ends the recursion.
  const [value, sign] = romans.find(([least]) => least <= number) ?? [];
  return value && sign ? sign + roman(number - value) : '';
}

/** 1 gives "a", 27 "aa". */
const letters = (number: number): string =>
  number > 0 ? letters(Math.floor((number - 1) / 26)) + String.fromCharCode(97 + ((number - 1) % 26)) : '';

const numerals: Record<string, (number: number) => string> = {
  a: letters,
  'lower-alpha': letters,
  'lower-latin': letters,
  i: roman,
  'lower-roman': roman,
  A: (number) => letters(number).toUpperCase(),
  'upper-alpha': (number) => letters(number).toUpperCase(),
  'upper-latin': (number) => letters(number).toUpperCase(),
  I: (number) => roman(number).toUpperCase(),
  'upper-roman': (number) => roman(number).toUpperCase(),
};

/** What stands in a list, and what before it: "3.", "c.", "iii." or a dot; nothing before what is no item. */
export function markedItems({ name, attribs, children }: Element): { item: ChildNode; mark: string }[] {
  // The style wins over the `type` attribute.
  const kind = /list-style(?:-type)?\s*:\s*([a-z-]+)/i.exec(attribs.style ?? '')?.[1] ?? attribs.type ?? '';
  let next = Number.parseInt(attribs.start ?? '1', 10) || 0;
  const markOf = (item: ChildNode) => {
    if (!isTag(item) || item.name !== 'li' || kind === 'none') return '';
    if (name !== 'ol') return '•';
    // An item's own number also moves those after it: 1, then `value="5"`, then 6.
    next = Number.parseInt(item.attribs.value ?? '', 10) || next;
    const number = next++;
    // Outside 1 to 3999, or with an unknown kind, plain digits stand: "0."
    const isWritten = number > 0 && number < 4000 && Object.hasOwn(numerals, kind);
    return `${(isWritten && numerals[kind]?.(number)) || number}.`;
  };
  // Blank text between items is dropped; other loose text stays without a mark.
  return children
    .filter((child) => isTag(child) || (isText(child) && child.data.trim()))
    .map((item) => ({ item, mark: markOf(item) }));
}
