export { GatewayChoice } from './GatewayChoice';
export { gatewayAccounts } from './gateways';
export { pay, resumePayments, useProgress } from './pay';
export { verdictOf } from './settle';
export type * from './types';
