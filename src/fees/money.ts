import { type Paise, toPaise, toRupees } from '@/basics';
import { rupees } from '@/components';
import type { Id } from '@/storage';

/** "₹ 1500.50/-", as everything about fees is written. */
export const money = (amount: Paise): string => `${rupees(toRupees(amount))}/-`;

/** The same for an amount as the portal sends it. */
export const moneyOf = (amount?: Id): string => money(toPaise(amount));

/** What a button says that pays: exactly this is taken. */
export const payLabel = (due: Paise): string => `Pay (${money(due)})`;
