export { resumePayments } from './earlier';
export { GatewayChoice } from './GatewayChoice';
export { gatewayAccounts } from './gateways';
export { pay } from './pay';
export { useProgress } from './progress';
export { verdictOf } from './settle';
export type * from './types';
