import { type Reply, useLoad } from '@/api';
import { gatewayAccounts, type Payment } from '@/payments';
import { useAccount } from '@/storage';
import { getGatewayAccounts } from './requests';
import { commonAccounts } from './sections/feeHeads';

/** The gateway accounts that can take a payment: those of its fee heads, or the institute's where these name none. */
export function useGateways(
  payment: Payment | undefined,
  heads: readonly { gatewayDetails?: Record<string, Reply> }[] = [],
) {
  const hasOwn = heads.some(({ gatewayDetails = {} }) => Object.keys(gatewayDetails).length > 0);
  const institutes = useLoad({ ...getGatewayAccounts(useAccount()), when: !!payment && !hasOwn });
  if (hasOwn) return { accounts: gatewayAccounts(commonAccounts(heads), payment) };
  return {
    accounts: institutes.value && gatewayAccounts(institutes.value, payment),
    onRetry: institutes.failed ? institutes.refresh : undefined,
  };
}
