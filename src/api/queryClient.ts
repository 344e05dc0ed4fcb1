import { QueryClient } from '@tanstack/react-query';

// Screens reload when they come into view and repeat by their own rules, so the client does neither.
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      retry: false,
      staleTime: Number.POSITIVE_INFINITY,
      // A screen opened again shows what was known and asks anew.
      refetchOnMount: 'always',
      gcTime: 30 * 60_000,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
    },
    mutations: { networkMode: 'always', retry: false },
  },
});
