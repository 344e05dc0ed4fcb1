import { QueryClient } from '@tanstack/react-query';

// A screen that is opened shows the last known answer while it asks again. The hooks reload it when it comes back
// into view and repeat its requests by their own rules, so the client does neither.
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
