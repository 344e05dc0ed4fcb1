export * from './accounts';
export type * from './records';
export { store, useStored } from './store';
export * from './workingValues';
