export interface CheckoutOptions {
  key: string;
  /** In whole paise. */
  amount: number;
  currency: 'INR';
  name: string;
  description?: string;
  image?: string;
  /** Without one nothing can be booked: only demonstrations go without. */
  order_id?: string;
  prefill?: { name?: string; contact?: string; email?: string };
  theme: { color: string };
}

export interface CheckoutEnd {
  paid: boolean;
  /** What the gateway said, as it said it. */
  response: Record<string, unknown>;
}

export interface RazorpayCheckout {
  /** Phones bring the gateway's own checkout; browsers go to its page. Nothing when it ended without an answer. */
  open?(options: CheckoutOptions): Promise<CheckoutEnd | undefined>;
}

export const razorpayCheckout: RazorpayCheckout = {};
