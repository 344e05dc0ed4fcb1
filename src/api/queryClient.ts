import { QueryClient } from '@tanstack/react-query';

// What is known shows at once and is asked again each time a screen opens or its choice changes. Screens coming
// back into view and repeats have rules of their own, so the client leaves these alone.
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      retry: false,
      gcTime: 30 * 60_000,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
    },
    mutations: { networkMode: 'always', retry: false },
  },
});
