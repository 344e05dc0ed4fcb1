const safe = /^(https?:\/\/|mailto:|tel:|market:\/\/|itms-apps:\/\/)/i;

/** Whether the system may be asked to open the address: web pages, mail, calls and the stores. */
export const isSafeAddress = (url: string) => safe.test(url);

/** Any payment app, and those that iPhones call by their names. */
const paymentApps = /^(upi|phonepe|gpay|tez|paytmmp):/i;

/** Whether a payment page calls a payment app with this address, in place of leading on to another page. */
export const callsPaymentApp = (url: string) => paymentApps.test(url) || /^intent:/i.test(url);

const local = ['file', 'content', 'javascript', 'data', 'intent', 'http', 'https'];

/**
 * The address by which a payment page calls a payment app. Android pages write it as
 * "intent://...#Intent;scheme=upi;...;end", which the system opens only as "upi://...".
 */
export function paymentAppAddress(url: string): string | undefined {
  if (paymentApps.test(url)) return url;
  const [, path, scheme = ''] = /^intent:(.*?)#Intent;(?:.*;)?scheme=([a-z][a-z0-9+.-]*);/i.exec(url) ?? [];
  return path === undefined || local.includes(scheme.toLowerCase()) ? undefined : `${scheme}:${path}`;
}
