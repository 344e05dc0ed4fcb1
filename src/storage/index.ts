export * from './accounts';
export * from './childAndYear';
export type * from './records';
export { store, useStored } from './store';
export * from './workingValues';
