import { page } from './page';
import { isSafeAddress, paymentAppAddress } from './safeAddress';

export interface Links {
  /** Opens web pages, mail, calls and store pages; false when the address is none of these or nothing opens it. */
  open(url: string): Promise<boolean>;
  /** Hands a payment page's call for a payment app ("upi:", "phonepe:", "intent:" ...) to the system; false when no app takes it. */
  openPaymentApp(url: string): Promise<boolean>;
  /** Offers a text, such as a page's address, to the other applications; some browsers can only copy it. */
  share(text: string): Promise<'shared' | 'copied'>;
  /** The application's own page in the device's settings; a browser has none. */
  openSettings(): Promise<void>;
  /** The address that launched the application. */
  initial(): Promise<string | null>;
  onLink(listener: (url: string) => void): () => void;
}

const listeners = new Set<(url: string) => void>();

/** Browsers can't open the application by its own links; tests send them through this. */
const standIn = {
  launchedBy: null as string | null,
  opened: [] as string[],
  shared: [] as string[],
  receive(url: string) {
    for (const listener of listeners) listener(url);
  },
};

export const links: Links & { standIn: typeof standIn } = {
  standIn,

  async open(url) {
    if (!isSafeAddress(url)) return false;
    if (typeof document === 'undefined') standIn.opened.push(url);
    else if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else page.leave(() => window.location.assign(url));
    return true;
  },

  async openPaymentApp(url) {
    const address = paymentAppAddress(url);
    if (!address) return false;
    if (typeof document === 'undefined') standIn.opened.push(address);
    else page.leave(() => window.location.assign(address));
    return true;
  },

  async share(text) {
    if (typeof document === 'undefined') standIn.shared.push(text);
    else if (navigator.share) await navigator.share({ text });
    else {
      await navigator.clipboard.writeText(text);
      return 'copied';
    }
    return 'shared';
  },

  async openSettings() {},

  /** A page opened with "?link=" stands for a launch by that link. */
  async initial() {
    if (typeof document === 'undefined') return standIn.launchedBy;
    return new URLSearchParams(window.location.search).get('link');
  },

  onLink(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
