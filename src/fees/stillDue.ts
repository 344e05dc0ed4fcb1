import { readNow, type ToLoad } from '@/api';
import { addUp, type Paise } from '@/basics';
import type { Account } from '@/storage';
import { type FeeStructures, getFeeStructures } from './requests';
import { createFeeHeadObject, type PayableTemplate, payableHeads } from './sections/feeHeads';

/** What is left to pay of some fee structures. */
export const owedIn = (templates: readonly PayableTemplate[]): Paise =>
  addUp(payableHeads(templates).map(({ balance }) => balance));

/** Whether as much is owed as the payer has seen: the learner or the other parent may have paid since. */
export const stillDue =
  <T>(load: ToLoad<T>, seen: T, owed: (fees: T) => Paise) =>
  async () =>
    owed(await readNow(load)) === owed(seen);

/** The same for what the dashboard shows. */
export const stillDueOf = (account: Account, seen?: FeeStructures) =>
  seen &&
  stillDue(getFeeStructures(account), seen, ({ structures }) => owedIn(createFeeHeadObject(structures)));
