import { links } from '@/platform/links';
import { page } from './page';
import { isSafeAddress } from './safeAddress';

/** A page beside the application whose address may come later. */
export interface PageBeside {
  /**
   * Opens the address there, posting the fields if there are any. Where the browser refused the window, the
   * application's own page goes there. False when the address may not be opened, or the user has closed the window.
   */
  goTo(url: string, fields?: Record<string, string>): Promise<boolean>;
  /** What it shows by now, where that belongs to this site: browsers hide all others. */
  read(): { url: string; html: string } | undefined;
  /** Once it shows another site only a `closable` one closes. */
  close(): void;
  /**
   * Sites may hide their windows from others: theirs look closed from then on, though they aren't. So a window counts as
   * closed only once the user is back.
   */
  readonly isClosed: boolean;
  /** The browser opened no window. */
  readonly refused: boolean;
}

/** For tests, where nothing opens: `refuses` holds for the next windows, and `windows` lists the earlier ones. */
export const standInWindows = {
  refuses: false,
  windows: [] as { url?: string; fields?: Record<string, string>; isClosed: boolean }[],
};

function pretend(): PageBeside {
  const state: (typeof standInWindows.windows)[number] = { isClosed: standInWindows.refuses };
  const refused = standInWindows.refuses;
  standInWindows.windows.push(state);
  return {
    refused,
    async goTo(url, fields) {
      if (!isSafeAddress(url)) return false;
      Object.assign(state, { url, fields });
      links.standIn.opened.push(url);
      return true;
    },
    read: () => undefined,
    close() {
      state.isClosed = true;
    },
    get isClosed() {
      return state.isClosed;
    },
  };
}

/** A page that has no address yet says that one is coming. */
function sayWaiting({ document: empty }: Window) {
  empty.title = 'One moment ...';
  empty.body.textContent = empty.title;
  empty.body.style.cssText = 'font:18px system-ui,sans-serif;text-align:center;margin:40vh 24px 0;color:#555';
}

function post(from: Document, url: string, fields: Record<string, string>) {
  const form = Object.assign(from.createElement('form'), { method: 'post', action: url, hidden: true });
  for (const [name, value] of Object.entries(fields)) {
    form.append(Object.assign(from.createElement('input'), { type: 'hidden', name, value }));
  }
  from.body.append(form);
  // A field named "submit" would hide the form's own.
  HTMLFormElement.prototype.submit.call(form);
  form.remove();
}

/**
 * Opens a window straight from a press, before anything is awaited, and lets it wait for its address: after a request a
 * browser opens none any more. A `closable` one closes whatever it shows. For that it knows the application's window
 * and could send it elsewhere, so its site must be trusted.
 */
export function openInPress({ closable = false } = {}): PageBeside {
  if (typeof document === 'undefined') return pretend();
  const opened = window.open('', '_blank');
  if (opened) {
    if (!closable) opened.opener = null;
    sayWaiting(opened);
  }
  return {
    refused: !opened,
    async goTo(url, fields) {
      if (!isSafeAddress(url) || opened?.closed) return false;
      const go = (there: Window) =>
        fields ? post(there.document, url, fields) : there.location.replace(url);
      if (opened) go(opened);
      else page.leave(() => (fields ? go(window) : window.location.assign(url)));
      return true;
    },
    read() {
      try {
        const shown = opened?.document;
        if (shown?.readyState !== 'complete') return undefined;
        return { url: shown.location.href, html: shown.body.innerHTML };
      } catch {
        return undefined;
      }
    },
    close: () => opened?.close(),
    get isClosed() {
      return !opened || (opened.closed && !document.hidden);
    },
  };
}

/** In browsers a gateway gets a window of its own: a framed page of another site may keep no session in a cookie. */
export const openForGateway = (): PageBeside | undefined =>
  typeof document === 'undefined' ? undefined : openInPress({ closable: true });
