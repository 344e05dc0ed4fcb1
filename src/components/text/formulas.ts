import { type ChildNode, Element, isTag, Text } from 'domhandler';
import { textOf } from './htmlRules';

const moved = (name: 'sup' | 'sub', node?: ChildNode) => (node ? [new Element(name, {}, [node])] : []);

/** "(x + 1)", but "x" and "12" as they are. */
const asOne = (node?: Element): ChildNode[] =>
  !node || /^\s*[\p{L}\d.]*\s*$/u.test(textOf(node))
    ? [node ?? []].flat()
    : [new Text('('), node, new Text(')')];

/** The same with a text between any two. */
const joined = (parts: Element[], between: string): ChildNode[] =>
  parts.flatMap((part, at) => (at > 0 && between ? [new Text(between), part] : [part]));

/** How the parts of a formula stand in one line: x², 1/2, √(x + 1), [1, 2; 3, 4]. */
const lines: Record<string, (parts: Element[], attributes: Element['attribs']) => ChildNode[]> = {
  msup: ([base, power]) => [...asOne(base), ...moved('sup', power)],
  msub: ([base, index]) => [...asOne(base), ...moved('sub', index)],
  msubsup: ([base, index, power]) => [...asOne(base), ...moved('sub', index), ...moved('sup', power)],
  munder: ([base, below]) => [base ?? [], moved('sub', below)].flat(),
  munderover: ([base, below, above]) => [base ?? [], moved('sub', below), moved('sup', above)].flat(),
  mfrac: ([above, below]) => [...asOne(above), new Text('/'), ...asOne(below)],
  // A root may hold a whole row.
  msqrt: (parts) => [new Text('√'), ...asOne(new Element('mrow', {}, parts))],
  mroot: ([under, degree]) => [...moved('sup', degree), new Text('√'), ...asOne(under)],
  mfenced: (parts, { open = '(', close = ')', separators = ',' }) => [
    new Text(open),
    ...joined(parts, separators.trim().slice(0, 1)),
    new Text(close),
  ],
  mtable: (rows) => joined(rows, '; '),
  mtr: (cells) => joined(cells, ', '),
};

/** Writes the formulas among these nodes so that they can be drawn as text. */
export function writeFormulas(nodes: ChildNode[]) {
  for (const node of nodes.filter(isTag)) {
    writeFormulas(node.children);
    if (!Object.hasOwn(lines, node.name)) continue;
    node.children = lines[node.name]?.(node.children.filter(isTag), node.attribs) ?? [];
  }
}
