import { useState, useSyncExternalStore } from 'react';
import { Problem } from '@/api';
import { confirm, type Question, saysOf, sharedValue } from '@/basics';
import { unsaved, useLeaveQuestion } from '../useLeaveQuestion';
import { type Changes, changedMeanwhile, laidOnTop, type MergeRules, namesOf, pick } from './onTop';

/** What is wrong, by field, in the order of the screen. */
export type Errors<Values> = { [Name in keyof Values]?: string };

interface FormOptions<Values> extends MergeRules<Values> {
  /** The values as they open. Loaded anew, they bring up to date what nobody has touched. */
  start: Values;
  /** Judges the values before they are sent. */
  check?: (values: Values) => Errors<Values> | undefined;
  /** Asked when the screen is left with something typed in it; false where that is no loss. */
  question?: Question | false;
}

interface Held<Values> extends Changes<Values> {
  errors: Errors<Values>;
  /** The first field with an error comes into view at each attempt to send. */
  first?: keyof Values;
  attempt: number;
  /** What of `typed` was sent last: what is typed after that isn't saved with it. */
  sent?: Partial<Values>;
  /** Sends once more what was sent last. */
  again?: () => void;
  say?: (problem: string) => void;
  /** The request with them is on its way. */
  sending?: boolean;
  /** What the portal is known to hold, until `start` is loaded anew. */
  saved?: { values: Values; start: Values };
}

const same = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '');

/**
 * A form's values and errors. What was typed stays until `saved` is called, so nothing is lost when a request
 * fails: `<TextField label="Name" {...form.field('name')} />`, `<Button onPress={() => form.submit(save.run)} />`.
 */
export function useForm<Values extends object>({ start, check, question, ...rules }: FormOptions<Values>) {
  // Kept outside the drawing: what runs after a request reads what is typed by then.
  const [held] = useState(() => sharedValue<Held<Values>>({ typed: {}, stood: {}, errors: {}, attempt: 0 }));
  const update = (change: Partial<Held<Values>>) => held.set({ ...held.now(), ...change });

  /** The values without what is typed. What was saved shows until something newer is loaded. */
  const baseOf = ({ saved }: Held<Values>): Values => {
    const kept = saved && namesOf(saved.values).filter((name) => same(start[name], saved.start[name]));
    return { ...start, ...(saved && kept && pick(saved.values, kept)) };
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
      stood: { ...stood, ...pick<Values>(base, began) },
      errors: { ...errors, ...right },
      first: undefined,
    });
  };

  /**
   * For what others change too, just before it is sent: what the portal holds by now, with only one's own changes on
   * top. Where both have changed the same, the user is asked first, and then it is sent again. A member that didn't
   * come stays as it is known here.
   */
  const onTop = (now: Partial<Values> | undefined): Values => {
    const { typed, sent = typed, stood, out, again, say } = held.now();
    const base = baseOf(held.now());
    // The record is gone, which the portal says itself.
    if (!now) return { ...base, ...sent };
    const news = pick(
      now,
      namesOf(now).filter((name) => now[name] !== undefined),
    );
    const { own, clashing } = laidOnTop(news, { typed: sent, stood, out }, rules);
    /** From now on the form shows both, as a change of what the portal holds by now. */
    const goOn = () => {
      const { typed, sent = typed, stood } = held.now();
      const still = namesOf(own).filter((name) => typed[name] === sent[name]);
      update({
        typed: { ...typed, ...pick(own, still) },
        sent: { ...sent, ...pick(own, still) },
        stood: { ...stood, ...pick(news, still) },
        saved: { values: { ...base, ...news }, start },
      });
    };
    if (clashing.length > 0) {
      void confirm(changedMeanwhile(clashing.map((name) => news[name]))).then((sure) => {
        if (!sure) return;
        goOn();
        again?.();
      });
      throw new Problem('ended');
    }
    goOn();
    const all = { ...base, ...news, ...sent, ...own };
    // Each may be right alone, such as a new start and somebody else's new end.
    const problem = saysOf(all) !== saysOf({ ...base, ...sent }) && showErrors(check?.(all) ?? {});
    if (problem) {
      say?.(problem);
      throw new Problem('ended');
    }
    update({ out: { ...sent, ...own } });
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
      update({ sent, say, again: () => submit(send, say) });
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
        stood: { ...stood, [name]: value },
        saved: { values: { ...baseOf(held.now()), [name]: value }, start },
      });
    },
    /** What was sent is safe: from now on the screen can be left. */
    saved: () => {
      const { typed, sent = typed, stood } = held.now();
      const later = namesOf(typed).filter((name) => typed[name] !== sent[name]);
      update({
        typed: pick(typed, later),
        stood: pick({ ...stood, ...sent }, later),
        out: undefined,
        saved: { values: { ...baseOf(held.now()), ...sent }, start },
      });
    },
    /** What has gone out last, and may be there by now. */
    out: form.out,
    /** For `useKeptForm`, like the one that follows. */
    stood: form.stood,
    /** What was written before a restart, and had gone out by then. */
    takeUp: (typed: Partial<Values>, out?: Partial<Values>) => {
      change(typed);
      update({ out });
    },
  };
}
