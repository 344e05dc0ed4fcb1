export { mayPay, resumePayments } from './earlier';
export { GatewayChoice } from './GatewayChoice';
export { gatewayAccounts } from './gateways';
export { pay } from './pay';
export { useProgress } from './progress';
export { ReceiptDocument } from './ReceiptDocument';
export {
  earlierFee,
  type FeeService,
  type ServiceFee,
  serviceFeePayment,
  useServiceAccounts,
} from './serviceFee';
export { useStatusCheck } from './statusCheck';
export { TransactionLog, type TransactionLogRow, toTransactionLog } from './TransactionLog';
export type * from './types';
export { useWhenPaid } from './useWhenPaid';
export { verdictOf } from './verdict';
