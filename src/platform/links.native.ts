/*
 * Opens addresses, shares texts and passes on incoming links through React Native. Addresses to be
 * opened must first get through the checks of `safeAddress`.
 */
import { Linking, Share } from 'react-native';
import type { Links } from './links';
import { isSafeAddress, paymentAppAddress } from './safeAddress';

/**
 * A rejected `openURL` becomes false, so callers get an answer rather than an exception.
 */
const openWithSystem = (url: string) =>
  Linking.openURL(url).then(
    () => true,
    () => false,
  );

export const links: Links = {
  open: async (url) => isSafeAddress(url) && openWithSystem(url),

  async openPaymentApp(url) {
    const address = paymentAppAddress(url);
    return address !== undefined && openWithSystem(address);
  },

  async share(text) {
    await Share.share({ message: text });
    return 'shared';
  },

  openSettings: () => Linking.openSettings(),

  initial: () => Linking.getInitialURL(),

  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
