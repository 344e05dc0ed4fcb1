/**
 * Declares the one method of react-native-razorpay that the checkout calls.
 */
declare module 'react-native-razorpay' {
  const checkout: { open(options: object): Promise<Record<string, unknown>> };
  export default checkout;
}
