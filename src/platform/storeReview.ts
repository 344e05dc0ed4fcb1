export interface StoreReview {
  available(): Promise<boolean>;
  ask(): Promise<void>;
}

export const storeReview: StoreReview = {
  async available() {
    return false;
  },
  async ask() {},
};
