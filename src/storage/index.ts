export * from './accounts';
export * from './childAndYear';
export { drafts, forgetDrafts, kept, noRoom, sentFrom } from './kept';
export type * from './records';
export { storedValues } from './records';
export { store, useStored } from './store';
export { useKept } from './useKept';
export * from './workingValues';
