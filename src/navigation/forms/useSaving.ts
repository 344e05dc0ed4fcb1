import { useRef, useState } from 'react';
import { type Action, type Reply, useAction } from '@/api';
import type { useForm } from './useForm';

type Sending<Values> = Action<Values, string[]>;

interface Saving<Values extends object, Row> extends Pick<Sending<Values>, 'changes' | 'words'> {
  form: Pick<ReturnType<typeof useForm<Values>>, 'onTop' | 'saved'> & Pick<Sending<Values>, 'draft'>;
  /** The one that is changed; none when one is added. */
  record?: Row;
  /** The record as the form holds it. */
  valuesOf: (record: Row) => Partial<Values>;
  /** The record as the portal holds it by now; nothing when it is gone. */
  now: (record: Row) => Promise<Partial<Row> | null | undefined>;
  /** Sends it; it is given the record as the portal holds it by now. */
  ask: (values: Values, record: Row | undefined, signal: AbortSignal) => ReturnType<Sending<Values>['ask']>;
  /** Finds a new one after a lost answer: `foundNew`. */
  added: Pick<Sending<Values>, 'before' | 'arrived'>;
  accept?: (reply: Reply, record?: Row) => boolean;
  /** Runs once it is saved. */
  done?: (reply: Reply, record?: Row) => unknown;
  /** Opens what comes next, as in `useAction`. */
  opens?: (reply: Reply, record?: Row) => unknown;
}

/**
 * Saves a form that adds a record, or changes one that others change too. Beside what `useAction` gives it gives the
 * record: after a lost answer, and a correction meanwhile, the one that was found is changed from then on.
 */
export function useSaving<Values extends object, Row>({
  form,
  record: opened,
  valuesOf,
  now,
  ask,
  added,
  accept,
  done,
  opens,
  ...action
}: Saving<Values, Row>) {
  const [record, setRecord] = useState(opened);
  const latest = useRef(opened);
  const saving = useAction<Values, string[]>({
    draft: form.draft,
    ...action,
    latest: async () => {
      // Nothing is there yet: the form only notes what goes out.
      if (!record) return form.onTop({});
      const news = await now(record);
      latest.current = { ...record, ...news };
      return form.onTop(news ? valuesOf(latest.current) : undefined);
    },
    ask: (values, _, signal) => ask(values, record && latest.current, signal),
    ...(record ? { mayRepeat: true } : added),
    earlier: ({ found }) => setRecord(found),
    earlierText:
      'Your first attempt has arrived after all. Save once more to add what you have changed since.',
    accept: accept && ((reply) => accept(reply, record)),
    done: (reply) => {
      form.saved();
      return done?.(reply, record);
    },
    opens: (reply) => opens?.(reply, record),
  });
  return { ...saving, record };
}
