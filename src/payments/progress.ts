import { useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';
import type { PageBeside } from '@/platform/openInPress';
import type { Attempt } from './attempts';
import type { GatewayEnd, GatewayPage } from './gateways';
import type { GatewayAccount, Outcome, Payment } from './types';

export type PageEnd = GatewayEnd | 'left';

/** The payment under way, as the screens show it. */
export interface Progress {
  /** `reporting`: the gateway has answered. `confirming`: only the portal can tell how it ended. */
  stage: 'ordering' | 'paying' | 'reporting' | 'confirming' | 'ended';
  payment: Payment;
  gateway: GatewayAccount;
  attempt?: Attempt;
  page?: GatewayPage;
  /** The window that shows it, in browsers. */
  beside?: PageBeside;
  /** The gateway's page has done its part, or the payer has left it. */
  endPage?: (end: PageEnd) => void;
  /** The payer has seen the result, or doesn't wait for it. */
  leaveResult?: () => void;
  outcome?: Outcome;
}

export const progress = sharedValue<Progress | undefined>(undefined);

export const move = (next: Partial<Progress>) => {
  const now = progress.now();
  if (now) progress.set({ ...now, ...next });
};

/** While the payer is there, the next try may still succeed. The gateway's own checkout opens while `ordering`. */
export const isAtGateway = ({ orderId }: Attempt) => {
  const { stage, attempt } = progress.now() ?? {};
  return attempt?.orderId === orderId && (stage === 'ordering' || stage === 'paying');
};

/** The payment under way; nothing when there is none. */
export const useProgress = () => useSyncExternalStore(progress.watch, progress.now);

/** The bank's own gateway never answers itself: its result is a wait for the portal. */
const isBank = ({ company }: GatewayAccount) => company.toLowerCase() === 'eazypay';
export const pageRoute = (gateway: GatewayAccount) => (isBank(gateway) ? 'EazepayGateway' : 'WebView');
export const resultRoute = ({ result }: Payment, gateway: GatewayAccount) =>
  result ?? (isBank(gateway) ? 'EazepayTimer' : 'Status');
