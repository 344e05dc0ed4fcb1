import type { StoreReview } from './storeReview';

const load = () => import('expo-store-review');

export const storeReview: StoreReview = {
  available: async () => (await load()).isAvailableAsync(),
  ask: async () => (await load()).requestReview(),
};
