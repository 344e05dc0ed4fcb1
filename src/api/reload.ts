import { queryClient } from './queryClient';

/** Asks anew for the loads and lists with these names; those not in view ask when they are opened again. */
export const reload = (...names: string[]): Promise<void> =>
  queryClient.invalidateQueries({ predicate: ({ queryKey }) => names.includes(String(queryKey[2])) });
