import { GatewayChoice, useServiceAccounts } from '@/payments';
import { useAccount } from '@/storage';
import { type EventFee, eventPayment, eventService } from './payments';

interface Props {
  /** Whose part in which event is paid for; nothing keeps the dialog closed. */
  of: EventFee | undefined;
  /** Runs when the dialog is left, and just before a gateway opens. */
  onClose: () => void;
}

/** Pays the fee of an event. */
export function PayForEvent({ of: fee, onClose }: Props) {
  const account = useAccount();
  const gateways = useServiceAccounts(eventService(account), fee?.instituteId);
  return (
    <GatewayChoice
      {...gateways}
      about={fee?.eventTitle}
      payment={fee && eventPayment(account, fee)}
      onClose={onClose}
    />
  );
}
