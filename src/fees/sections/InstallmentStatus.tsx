import { Status } from '@/components';
import type { InstallmentState } from './amountDue';

interface Props {
  state: InstallmentState;
  /** Said while it isn't paid. */
  open?: string;
  /** Said in its place where it is late. */
  overdue?: string;
}

/** How an installment stands, in a word; nothing where its amounts don't tell. */
export function InstallmentStatus({ state, open, overdue }: Props) {
  if (state === 'paid') return <Status word="Paid" tone="green" icon="check" />;
  if (state === 'fined') return <Status word="Fine to pay" tone="amber" />;
  if (state === 'open' && overdue) return <Status word={overdue} tone="red" />;
  return state === 'open' && open ? <Status word={open} tone="amber" /> : null;
}
