import { toRupees } from '@/basics';
import { Amount, Button, Dialog, ErrorState, Spinner, Text } from '@/components';
import { pay } from './pay';
import { useProgress } from './progress';
import type { GatewayAccount, Outcome, Payment } from './types';
import { useWhenPaid } from './useWhenPaid';

interface Props {
  /** What is to be paid; nothing keeps the choice closed. */
  payment: Payment | undefined;
  /** As `gatewayAccounts` gives them; nothing while they aren't known. */
  accounts?: GatewayAccount[];
  /** They could not be loaded: asks for them again. */
  onRetry?: () => void;
  title?: string;
  /** What is paid for, where the screen behind shows several things. */
  about?: string;
  /** Shows the earlier attempts, where there are any. */
  onTransactions?: () => void;
  onClose: () => void;
  /** Runs when the payment has ended, or nobody waits for it any more. */
  onEnd?: (outcome: Outcome) => void;
}

/** Lets the payer choose the gateway, and pays. */
export function GatewayChoice({
  payment,
  accounts,
  onRetry,
  title = 'Select Payment Gateway',
  about,
  onTransactions,
  onClose,
  onEnd,
}: Props) {
  const progress = useProgress();
  const starting = progress?.stage === 'ordering';
  useWhenPaid((isSame) => payment && isSame(payment) && onClose());
  const start = async (account: GatewayAccount) => {
    if (!payment) return;
    const outcome = await pay(payment, account, onClose);
    if (outcome) onEnd?.(outcome);
  };
  return (
    <Dialog
      open={payment !== undefined}
      onClose={starting ? undefined : onClose}
      closeOnPressMask
      title={title}
      message={accounts?.length === 0 ? 'No payment gateway is set up for these fees.' : about}
    >
      {payment && <Amount value={toRupees(payment.due)} end="/-" />}
      {onRetry && !accounts && <ErrorState onRetry={onRetry} />}
      {starting || (!accounts && !onRetry) ? (
        <>
          <Spinner large />
          {starting && (
            <Text tone="quiet" center>
              Redirecting to the payment gateway...
            </Text>
          )}
        </>
      ) : (
        accounts?.map((account) => (
          <Button
            key={account.id}
            full
            kind="tint"
            label={account.label ?? account.company}
            onPress={() => void start(account)}
          />
        ))
      )}
      {onTransactions && !starting && (
        <Button full kind="plain" label="View Transaction" onPress={onTransactions} />
      )}
    </Dialog>
  );
}
