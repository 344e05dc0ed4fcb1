import { useState, useSyncExternalStore } from 'react';
import { Problem, type Try } from '@/api';
import {
  chosenIn,
  confirm,
  dateText,
  isKeptAs,
  merged,
  plainText,
  type Question,
  saysOf,
  sharedValue,
  shortened,
} from '@/basics';
import { unsaved, useLeaveQuestion } from '../useLeaveQuestion';

/** What is wrong, by field, in the order of the screen. */
export type Errors<Values> = { [Name in keyof Values]?: string };

interface FormOptions<Values> {
  /** The values as they open. Loaded anew, they bring up to date what nobody has touched. */
  start: Values;
  /** Judges the values before they are sent. */
  check?: (values: Values) => Errors<Values> | undefined;
  /** Asked when the screen is left with something typed in it; false where that is no loss. */
  question?: Question | false;
  /** For `onTop`: names the rows of a list that have no `id`. */
  rowIds?: { [Name in keyof Values]?: Values[Name] extends (infer Row)[] ? (row: Row) => unknown : never };
  /**
   * For `onTop`: lists and records that make sense only as a whole, such as a choice of which only so many may be taken.
   * Where both have changed one it is asked about, not merged; what is given of it tells whether somebody has.
   */
  whole?: { [Name in keyof Values]?: (value: Values[Name]) => unknown };
}

/** What stood in a field when somebody began to write there, and what has been sent from it since. */
export type Stood<Values> = { [Name in keyof Values]?: Values[Name][] };

interface Held<Values> {
  typed: Partial<Values>;
  errors: Errors<Values>;
  /** The first field with an error comes into view at each attempt to send. */
  first?: keyof Values;
  attempt: number;
  stood: Stood<Values>;
  sent?: Partial<Values>;
  /** The same on top of what others have saved. */
  together?: Values;
  /** What was typed for each attempt, and what the portal held just before it. */
  attempts: { sent: Partial<Values>; now: Partial<Values>; attempt: Try }[];
  /** Sends once more what was sent last. */
  again?: () => void;
  say?: (problem: string) => void;
  /** What others have written, and the user has agreed to write over. */
  agreed?: string;
  /** The request with them is on its way. */
  sending?: boolean;
  saved?: { values: Values; start: Values };
}

const same = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '');
const namesOf = <Some extends object>(some: Some) => Object.keys(some) as (keyof Some)[];

/** A value as one reads it; ids and lists say nothing to anybody. */
function wordsOf(value: unknown) {
  const text = plainText(value);
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return dateText(text);
  return /\p{L}{2}|^\d\d:\d\d/u.test(text) && !text.startsWith('{') ? `“${shortened(text, 80)}”` : '';
}

const changedMeanwhile = (theirs: unknown[]): Question => {
  const words = theirs.map(wordsOf).filter(Boolean);
  return {
    title: 'Changed in the meantime',
    message: [
      'What you have changed here has been saved differently since you opened it, perhaps by a colleague.',
      ...(words.length > 0 ? [`It says now: ${words.join(', ')}.`] : []),
      'Yours would take the place of it.',
    ].join(' '),
    yes: 'Save mine',
    no: 'Not yet',
  };
};

/**
 * A form's values and errors. What was typed stays until `saved` is called, so nothing is lost when a request
 * fails: `<TextField label="Name" {...form.field('name')} />`, `<Button onPress={() => form.submit(save.run)} />`.
 */
export function useForm<Values extends object>({
  start,
  check,
  question,
  rowIds,
  whole,
}: FormOptions<Values>) {
  // Kept outside the drawing: what runs after a request reads what is typed by then.
  const [held] = useState(() =>
    sharedValue<Held<Values>>({ typed: {}, stood: {}, attempts: [], errors: {}, attempt: 0 }),
  );
  const update = (change: Partial<Held<Values>>) => held.set({ ...held.now(), ...change });

  /** The values without what is typed. What was saved shows until something newer is loaded. */
  const baseOf = ({ saved }: Held<Values>): Values => {
    const kept = saved && namesOf(saved.values).filter((name) => same(start[name], saved.start[name]));
    return { ...start, ...Object.fromEntries(kept?.map((name) => [name, saved?.values[name]]) ?? []) };
  };
  const isChanged = (form: Held<Values>) => {
    const base = baseOf(form);
    return namesOf(form.typed).some((name) => !same(form.typed[name], base[name]));
  };

  const form = useSyncExternalStore(held.watch, held.now);
  const values = { ...baseOf(form), ...form.typed };
  const changed = isChanged(form);
  useLeaveQuestion(question !== false && changed, question || unsaved, () => isChanged(held.now()));

  /** A function is given the values as they are by then, however long ago it was written. */
  const change = (made: Partial<Values> | ((now: Values) => Partial<Values>)) => {
    const { typed, stood, errors } = held.now();
    const base = baseOf(held.now());
    const some = typeof made === 'function' ? made({ ...base, ...typed }) : made;
    const right = Object.fromEntries(namesOf(some).map((name) => [name, undefined]));
    const began = namesOf(some).filter((name) => !(name in typed));
    update({
      typed: { ...typed, ...some },
      stood: { ...stood, ...Object.fromEntries(began.map((name) => [name, [base[name]]])) },
      errors: { ...errors, ...right },
      first: undefined,
    });
  };

  /** What may stand at the portal from now on without being anybody else's. */
  const withSent = (sent: Partial<Values>): Stood<Values> => {
    const { stood } = held.now();
    const left = namesOf(sent).map((name) => [name, [...(stood[name] ?? [start[name]]), sent[name]]]);
    return { ...stood, ...Object.fromEntries(left) };
  };

  /** One that was touched here, with what others have made of it. What an attempt of one's own has left is nobody else's. */
  const mergedField = <Name extends keyof Values>(name: Name, now: Values[Name], to: Values[Name]) => {
    const { stood, attempts } = held.now();
    // What stood there first, and what has been sent from here since.
    const own = (stood[name] ?? [start[name]]) as [Values[Name], ...Values[Name][]];
    const tried = attempts.filter(({ sent, attempt }) => attempt.isOut && name in sent);
    const holds = (some: Partial<Values>, address: string) => saysOf(some[name]).includes(address);
    // What stood there before a file was first sent isn't that file.
    const mayBe = (address: string, stored: string) => {
      const first = tried.find(({ sent }) => holds(sent, address));
      return first && !holds(first.now, stored);
    };
    const tells = whole?.[name] ?? ((value: Values[Name]) => value);
    const lay = (from: Values[Name], to: Values[Name]) => {
      if (!whole?.[name]) return merged(now, { from, to, mayBe }, rowIds?.[name] as never);
      const clash = saysOf(to) !== saysOf(from);
      return { value: clash ? to : now, clash };
    };
    // What an attempt has changed is there when it would change nothing more: then only what came after it goes on top.
    let [from] = own;
    for (const { sent } of tried) {
      const { value } = lay(from, sent[name] as Values[Name]);
      // A file that would still have to be sent isn't there, though one of its name may be.
      if (isKeptAs(now, value) && chosenIn(value).length === 0) from = sent[name] as Values[Name];
    }
    const { value, clash } = lay(from, to);
    const isOwn = [...own, to].some((one) => isKeptAs(tells(now), tells(one)));
    return { value, clash: clash && !isOwn };
  };

  /**
   * For what others change too, just before it is sent: what the portal holds by now, with only one's own changes on
   * top. Where both have changed the same, the user is asked first, and then it is sent again. A member that didn't
   * come stays as it is known here.
   */
  const onTop = (now: Partial<Values> | undefined, attempt: Try): Values => {
    const { typed, sent = typed, stood, again, say, agreed } = held.now();
    const base = baseOf(held.now());
    const mine = { ...base, ...sent };
    // It is gone, which the portal says itself.
    if (!now) return mine;
    const news = { ...now };
    for (const name of namesOf(news)) if (news[name] === undefined) delete news[name];
    const both = namesOf(sent)
      .filter((name) => name in news)
      .map((name) => ({ name, ...mergedField(name, news[name] as never, sent[name] as never) }));
    const theirs = both.filter(({ clash }) => clash).map(({ name }) => news[name]);
    if (theirs.length > 0 && saysOf(theirs) !== agreed) {
      void confirm(changedMeanwhile(theirs)).then((sure) => {
        if (!sure) return;
        update({ agreed: saysOf(theirs) });
        again?.();
      });
      throw new Problem('ended');
    }
    const own = Object.fromEntries(both.map(({ name, value }) => [name, value])) as Partial<Values>;
    const all = { ...mine, ...news, ...own };
    // Each may be right alone, such as a new start and somebody else's new end.
    const problem = saysOf(all) !== saysOf(mine) && showErrors(check?.(all) ?? {});
    if (problem) {
      const found = Object.fromEntries(both.map(({ name }) => [name, [news[name]]]));
      update({
        typed: { ...typed, ...own },
        stood: { ...stood, ...found },
        attempts: [],
        saved: { values: { ...base, ...news }, start },
      });
      say?.(problem);
      throw new Problem('ended');
    }
    update({
      stood: withSent(own),
      together: all,
      attempts: [...held.now().attempts, { sent, now: news, attempt }],
    });
    return all;
  };

  /** Says at the fields what is wrong, such as what the portal has refused. Gives the first error. */
  const showErrors = (errors: Errors<Values>) => {
    const first = namesOf(errors).find((name) => errors[name]);
    update({ errors, first, attempt: held.now().attempt + 1 });
    return first && errors[first];
  };

  return {
    values,
    /** The fields that were touched. */
    typed: form.typed,
    errors: form.errors,
    /** Something was typed that isn't saved. */
    changed,
    change,
    onTop,
    showErrors,
    /** What every field takes. While the form is sent nothing can be typed that wouldn't go with it. */
    field: <Name extends keyof Values>(name: Name) => ({
      value: values[name],
      error: form.errors[name],
      attempt: name === form.first ? form.attempt : undefined,
      onChange: (value: Values[Name]) => change({ [name]: value } as unknown as Partial<Values>),
      ...(form.sending && { disabled: true }),
    }),
    /** Sends the values when they are right; else shows the first error, which `say` may tell besides. */
    submit: function submit(send: (values: Values) => unknown, say?: (problem: string) => void) {
      const sent = held.now().typed;
      const filled = { ...baseOf(held.now()), ...sent };
      const problem = showErrors(check?.(filled) ?? {});
      if (problem) return void say?.(problem);
      update({ sent, stood: withSent(sent), together: undefined, say, again: () => submit(send, say) });
      const work = send(filled);
      if (!(work instanceof Promise)) return;
      update({ sending: true });
      const end = () => update({ sending: false });
      work.then(end, end);
    },
    /** Forgets what is typed. */
    reset: () => update({ typed: {}, errors: {}, first: undefined }),
    /** One field was sent by itself and is safe; what is typed in the others still waits. */
    savedField: <Name extends keyof Values>(name: Name, value: Values[Name]) => {
      const { typed, stood } = held.now();
      const { [name]: now, ...others } = typed;
      update({
        typed: (same(now, value) ? others : typed) as Partial<Values>,
        stood: { ...stood, [name]: [value] },
        saved: { values: { ...baseOf(held.now()), [name]: value }, start },
      });
    },
    /** What was sent is safe: from now on the screen can be left. */
    saved: () => {
      const { typed, sent = typed, together, stood } = held.now();
      const later = namesOf(typed).filter((name) => typed[name] !== sent[name]);
      const those = (of: (name: keyof Values) => unknown) =>
        Object.fromEntries(later.map((name) => [name, of(name)]));
      update({
        typed: those((name) => typed[name]) as Partial<Values>,
        stood: those((name) => (name in sent ? [sent[name]] : stood[name])) as Stood<Values>,
        attempts: [],
        agreed: undefined,
        saved: { values: { ...baseOf(held.now()), ...sent, ...together }, start },
      });
    },
    /** From now on that counts as sent from here, as after a restart. */
    hasArrived: (sent: Partial<Values>) =>
      update({ attempts: [...held.now().attempts, { sent, now: {}, attempt: { isOut: true } }] }),
    /** What was written earlier, and what stood there then. */
    takeUp: (earlier: Pick<Held<Values>, 'typed' | 'stood'>) => {
      change(earlier.typed);
      update({ stood: { ...held.now().stood, ...earlier.stood } });
    },
    stood: form.stood,
  };
}
