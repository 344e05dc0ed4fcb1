export { resumePayments } from './earlier';
export { GatewayChoice } from './GatewayChoice';
export { gatewayAccounts } from './gateways';
export { pay } from './pay';
export { useProgress } from './progress';
export type * from './types';
export { useWhenPaid } from './useWhenPaid';
export { verdictOf } from './verdict';
