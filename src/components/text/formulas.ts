import { type ChildNode, Element, isTag, Text } from 'domhandler';
import { textOf } from './htmlRules';

const moved = (name: 'sup' | 'sub', node?: ChildNode) => (node ? [new Element(name, {}, [node])] : []);

/** "(x + 1)", but "x" and "12" as they are. */
const asOne = (node?: Element): ChildNode[] =>
  !node || /^\s*[\p{L}\d.]*\s*$/u.test(textOf(node))
    ? [node ?? []].flat()
    : [new Text('('), node, new Text(')')];

type Part = Element | undefined;

/** How the parts of a formula stand in one line: x², 1/2, √(x + 1). */
const lines: Record<string, (first: Part, second: Part, third: Part) => ChildNode[]> = {
  msup: (base, power) => [...asOne(base), ...moved('sup', power)],
  msub: (base, index) => [...asOne(base), ...moved('sub', index)],
  msubsup: (base, index, power) => [...asOne(base), ...moved('sub', index), ...moved('sup', power)],
  mfrac: (above, below) => [...asOne(above), new Text('/'), ...asOne(below)],
  msqrt: (under) => [new Text('√'), ...asOne(under)],
  mroot: (under, degree) => [...moved('sup', degree), new Text('√'), ...asOne(under)],
};

/** Writes the formulas among these nodes so that they can be drawn as text. */
export function writeFormulas(nodes: ChildNode[]) {
  for (const node of nodes.filter(isTag)) {
    writeFormulas(node.children);
    if (!Object.hasOwn(lines, node.name)) continue;
    const parts = node.children.filter(isTag);
    // A root may hold a whole row.
    const [first, second, third] = node.name === 'msqrt' ? [new Element('mrow', {}, parts)] : parts;
    node.children = lines[node.name]?.(first, second, third) ?? [];
  }
}
