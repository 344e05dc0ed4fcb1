import { chosenIn, dateText, isKeptAs, merged, plainText, type Question, saysOf, shortened } from '@/basics';

export const namesOf = <Some extends object>(some: Some) => Object.keys(some) as (keyof Some)[];

export const pick = <Values extends object>(some: Partial<Values>, names: (keyof Values)[]) =>
  Object.fromEntries(names.map((name) => [name, some[name]])) as Partial<Values>;

/** What somebody has made of a record, by its fields. */
export interface Changes<Values> {
  typed: Partial<Values>;
  /** What the record said there when it was last looked at. */
  stood: Partial<Values>;
  /** What has gone out last, and may be there by now. */
  out?: Partial<Values>;
}

export interface MergeRules<Values> {
  /** Names the rows of a list that have no `id`. */
  rowIds?: { [Name in keyof Values]?: Values[Name] extends (infer Row)[] ? (row: Row) => unknown : never };
  /**
   * Lists and records that make sense only as a whole, such as a choice of which only so many may be taken. Where both
   * have changed one it is asked about, not merged. Each function gives the part by which somebody else's change is
   * known, such as an id.
   */
  whole?: { [Name in keyof Values]?: (value: Values[Name]) => unknown };
}

/**
 * Lays what was changed here on top of what the record says by now: gives the fields that were touched, and names those
 * in which somebody else has changed the same.
 */
export function laidOnTop<Values extends object>(
  now: Partial<Values>,
  { typed, stood, out = {} }: Changes<Values>,
  { rowIds, whole }: MergeRules<Values>,
) {
  const own: Partial<Values> = {};
  const clashing: (keyof Values)[] = [];
  for (const name of namesOf(typed).filter((name) => name in now)) {
    const tells = whole?.[name] as ((value: unknown) => unknown) | undefined;
    const lay = (from: unknown, to: unknown) => {
      if (!tells) return merged<unknown>(now[name], { from, to, out: out[name] }, rowIds?.[name] as never);
      const isChanged = saysOf(to) !== saysOf(from);
      return { value: isChanged ? to : now[name], clash: isChanged };
    };
    const isThere = (value: unknown) => isKeptAs(now[name], value) && chosenIn(value).length === 0;
    const sent = name in out ? out[name] : stood[name];
    // What has gone out is there when it would change nothing more: then only what came after it goes on top.
    const from = isThere(lay(stood[name], sent).value) ? sent : stood[name];
    const { value, clash } = lay(from, typed[name]);
    own[name] = value as Values[typeof name];
    const says = (one: unknown) => (tells ? tells(one) : one);
    if (clash && ![from, sent, typed[name]].some((one) => isKeptAs(says(now[name]), says(one))))
      clashing.push(name);
  }
  return { own, clashing };
}

/** A value as one reads it; ids and lists say nothing to anybody. */
function wordsOf(value: unknown) {
  const text = plainText(value);
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return dateText(text);
  return /\p{L}{2}|^\d\d:\d\d/u.test(text) && !text.startsWith('{') ? `“${shortened(text, 80)}”` : '';
}

export const changedMeanwhile = (theirs: unknown[]): Question => {
  const words = theirs.map(wordsOf).filter(Boolean);
  return {
    title: 'Changed in the meantime',
    message: [
      'What you have changed here has been saved differently since you opened it, by somebody else or on another device.',
      ...(words.length > 0 ? [`It says now: ${words.join(', ')}.`] : []),
      'Yours would take the place of it.',
    ].join(' '),
    yes: 'Save mine',
    no: 'Not yet',
  };
};
