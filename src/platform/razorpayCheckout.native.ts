/*
 * Opens the gateway's checkout and boils its outcome down to paid, unpaid with a response, or
 * undefined when no answer came. On Android a timer runs beside it while the application is in
 * front, and whichever ends first settles the promise.
 */
import { AppState, Platform } from 'react-native';
import type { CheckoutEnd, CheckoutOptions, RazorpayCheckout } from './razorpayCheckout';

/** On Android the checkout covers the application. In front for so long, it has failed to open or to answer. */
const patience = 10_000;

async function openCheckout(options: CheckoutOptions): Promise<CheckoutEnd | undefined> {
  const { default: checkout } = await import('react-native-razorpay');
  // A rejection with an Error counts as no answer; any other rejected value is taken for the
  // gateway's response to an unpaid checkout.
  return checkout.open(options).then(
    (response) => ({ paid: true, response }),
    (response) => (response instanceof Error ? undefined : { paid: false, response }),
  );
}

export const razorpayCheckout: RazorpayCheckout = {
  open: (options) =>
    new Promise((resolve) => {
      let timer: ReturnType<typeof setTimeout> | undefined;
      const watch = () => {
        // Each change of state starts the wait afresh: after 6 seconds in front and a spell behind
        // the checkout, the full 10 seconds count again.
        clearTimeout(timer);
        const inFront = Platform.OS === 'android' && AppState.currentState === 'active';
        timer = inFront ? setTimeout(() => end(undefined), patience) : undefined;
      };
      const watching = AppState.addEventListener('change', watch);
      const end = (result: CheckoutEnd | undefined) => {
        clearTimeout(timer);
        watching.remove();
        resolve(result);
      };
      // The listener hears only of changes, so the state at the start is looked at here.
      watch();
      openCheckout(options).then(end, () => end(undefined));
    }),
};
