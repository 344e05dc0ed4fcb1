const safe = /^(https?:\/\/|mailto:|tel:|market:\/\/|itms-apps:\/\/)/i;

/** Whether the system may be asked to open the address: web pages, mail, calls and the stores. */
export const isSafeAddress = (url: string) => safe.test(url);
