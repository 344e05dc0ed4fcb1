import { type Paise, readRupees, toRupees } from '@/basics';
import { rupees } from '@/components';
import type { Id } from '@/storage';

/** "₹ 1500.50/-", as everything about fees is written. An amount that can't be read is "-". */
export const money = (amount?: Paise): string =>
  amount === undefined ? '-' : `${rupees(toRupees(amount))}/-`;

/** The same for an amount as the portal sends it. */
export const moneyOf = (amount?: Id): string => money(readRupees(amount));

/** The same for what a structure or a head asks, which may not be known. */
export const knownMoney = ({ known }: { known: boolean }, amount: Paise): string =>
  money(known ? amount : undefined);

/** What a button says that pays: exactly this is taken. */
export const payLabel = (due: Paise): string => `Pay (${money(due)})`;
