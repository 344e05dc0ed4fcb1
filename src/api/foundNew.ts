import { isRefused } from './ask';
import type { Reply } from './result';
import { notSure } from './useAction';

interface Rules<Input, Row> {
  /** The rows among which it would stand, read anew. */
  rows: (input: Input) => Promise<Row[]>;
  idOf: (row: Row) => unknown;
  /**
   * Whether a new row is what was sent: the same words, day and person, as far as it tells them (`saysWhatWasSent`).
   * Nothing when it doesn't tell: then the user is asked before it goes out again.
   */
  isSent: (row: Row, input: Input) => boolean | undefined;
}

/** In place of the rows that the portal has refused to list: there may have been none, or some that nobody has seen. */
const unseen = 'unseen';

/** `before` and `arrived` of an action that adds something. `done` and `earlier` get the row that was found as `found`. */
export const foundNew = <Input, Row>({ rows, idOf, isSent }: Rules<Input, Row>) => ({
  before: (input: Input) =>
    rows(input).then(
      (known) => known.map((row) => String(idOf(row))),
      (error) => {
        if (isRefused(error)) return [unseen];
        throw error;
      },
    ),
  async arrived(input: Input, before: string[]): Promise<Reply | typeof notSure | undefined> {
    const now = await rows(input);
    // Not even the old ones are listed: that tells nothing about a new one.
    if (before.length > 0 && now.length === 0) return notSure;
    const added = now.filter((row) => !before.includes(String(idOf(row))));
    const found = added.find((row) => isSent(row, input));
    if (found) return before.includes(unseen) && added.length > 1 ? notSure : { found };
    return added.some((row) => isSent(row, input) === undefined) ? notSure : undefined;
  },
});
