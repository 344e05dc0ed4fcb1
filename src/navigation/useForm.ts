import { useState, useSyncExternalStore } from 'react';
import { type Question, sharedValue } from '@/basics';
import { unsaved, useLeaveQuestion } from './useLeaveQuestion';

/** What is wrong, by field, in the order of the screen. */
export type Errors<Values> = { [Name in keyof Values]?: string };

interface FormOptions<Values> {
  /** The values as they open. Loaded anew, they bring up to date what nobody has touched. */
  start: Values;
  /** Judges the values before they are sent. */
  check?: (values: Values) => Errors<Values> | undefined;
  /** Asked when the screen is left with something typed in it; false where that is no loss. */
  question?: Question | false;
}

interface Held<Values> {
  typed: Partial<Values>;
  errors: Errors<Values>;
  /** The first field with an error comes into view at each attempt to send. */
  first?: keyof Values;
  attempt: number;
  sent?: Partial<Values>;
  /** The request with them is on its way. */
  sending?: boolean;
  saved?: { values: Values; start: Values };
}

const same = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '');
const namesOf = <Some extends object>(some: Some) => Object.keys(some) as (keyof Some)[];

/**
 * A form's values and errors. What was typed stays until `saved` is called, so nothing is lost when a request
 * fails: `<TextField label="Name" {...form.field('name')} />`, `<Button onPress={() => form.submit(save.run)} />`.
 */
export function useForm<Values extends object>({ start, check, question }: FormOptions<Values>) {
  // Kept outside the drawing: what runs after a request reads what is typed by then.
  const [held] = useState(() => sharedValue<Held<Values>>({ typed: {}, errors: {}, attempt: 0 }));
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
    const { typed, errors } = held.now();
    const some = typeof made === 'function' ? made({ ...baseOf(held.now()), ...typed }) : made;
    const right = Object.fromEntries(namesOf(some).map((name) => [name, undefined]));
    update({ typed: { ...typed, ...some }, errors: { ...errors, ...right }, first: undefined });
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
    submit: (send: (values: Values) => unknown, say?: (problem: string) => void) => {
      const sent = held.now().typed;
      const filled = { ...baseOf(held.now()), ...sent };
      const problem = showErrors(check?.(filled) ?? {});
      if (problem) return say?.(problem);
      update({ sent });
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
      const { [name]: now, ...others } = held.now().typed;
      update({
        typed: (same(now, value) ? others : held.now().typed) as Partial<Values>,
        saved: { values: { ...baseOf(held.now()), [name]: value }, start },
      });
    },
    /** What was sent is safe: from now on the screen can be left. */
    saved: () => {
      const { typed, sent = typed } = held.now();
      const later = Object.entries(typed).filter(([name, value]) => value !== sent[name as keyof Values]);
      update({
        typed: Object.fromEntries(later) as Partial<Values>,
        saved: { values: { ...baseOf(held.now()), ...sent }, start },
      });
    },
  };
}
