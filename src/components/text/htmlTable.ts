import { type Element, isTag } from 'domhandler';
import { textOf } from './htmlRules';

/** A place in a row, over one or several columns; a cell that reaches over rows has one in each of them. */
export interface Place {
  /** None where the row ends early, and where a cell goes on from the row above. */
  cell?: Element;
  /** The cell goes on in the next row. */
  goesOn: boolean;
  /** Its width: this many points, and this share of what the table has left. */
  least: number;
  share: number;
}

export interface TableRow {
  element: Element;
  places: Place[];
}

const rowsOf = (element: Element): Element[] =>
  element.children.filter(isTag).flatMap((child) => (child.name === 'tr' ? [child] : rowsOf(child)));

const span = (written = '', most: number) => Math.min(Math.max(Number.parseInt(written, 10) || 1, 1), most);

interface Spread {
  cell?: Element;
  left: number;
  columns: number;
  goesOn: boolean;
}

/** So many places may go on from the rows above, more than a timetable needs; then cells stay in their row. */
const mostGoingOn = 2000;

/** Puts the cells where they belong: those that reach down push the next rows' cells aside. */
function spreadCells(rows: Element[]): Spread[][] {
  const grid: Spread[][] = rows.map(() => []);
  let goingOn = 0;
  rows.forEach((row, top) => {
    let left = 0;
    for (const cell of row.children.filter(isTag)) {
      const taken = () => grid[top]?.find((other) => other.left <= left && left < other.left + other.columns);
      for (let other = taken(); other; other = taken()) left = other.left + other.columns;
      const columns = span(cell.attribs.colspan, 50);
      const height = goingOn < mostGoingOn ? span(cell.attribs.rowspan, rows.length - top) : 1;
      goingOn += height - 1;
      for (let down = 0; down < height; down++) {
        grid[top + down]?.push({ cell: down ? undefined : cell, left, columns, goesOn: down + 1 < height });
      }
    }
  });
  return grid.map((places) => places.sort((one, other) => one.left - other.left));
}

const padding = 17;

/** About as wide as a bold word of the usual size. */
const widthOf = (word: string) =>
  [...word].reduce((width, letter) => {
    if (/[fijlrt.,:;'()/ -]/.test(letter)) return width + 5.5;
    if (/[mwMW%]/.test(letter)) return width + 14;
    return width + (/[A-Z]/.test(letter) ? 10 : 8.8);
  }, 0);

/** A column has room for its longest word, within reason, and grows with its longest text. */
function measureColumns(grid: Spread[][]) {
  const count = Math.max(0, ...grid.flat().map(({ left, columns }) => left + columns));
  const widths = Array.from({ length: count }, () => ({ least: 44, share: 4 }));
  for (const { cell, left, columns } of grid.flat()) {
    const width = widths[left];
    if (!cell || !width || columns > 1) continue;
    const text = textOf(cell).trim();
    const longest = Math.max(...text.split(/\s+/).map((word) => widthOf(word.slice(0, 20))));
    width.least = Math.max(width.least, Math.min(longest + padding, 120));
    width.share = Math.max(width.share, Math.min(text.length, 40));
  }
  return widths;
}

/** The rows of a table, each as wide as the others. */
export function layOutTable(table: Element): TableRow[] {
  const rows = rowsOf(table);
  const grid = spreadCells(rows);
  const widths = measureColumns(grid);
  const between = (left: number, right: number) =>
    widths
      .slice(left, right)
      .reduce((sum, { least, share }) => ({ least: sum.least + least, share: sum.share + share }), {
        least: 0,
        share: 0,
      });

  return rows.map((element, at) => {
    const places: Place[] = [];
    let reached = 0;
    for (const { cell, left, columns, goesOn } of grid[at] ?? []) {
      if (left > reached) places.push({ ...between(reached, left), goesOn: false });
      places.push({ ...between(left, left + columns), cell, goesOn });
      reached = left + columns;
    }
    if (reached < widths.length) places.push({ ...between(reached, widths.length), goesOn: false });
    return { element, places };
  });
}
