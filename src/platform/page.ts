const key = 'orvastine.opened';

/** With all cookies blocked, touching the storage fails already. */
function ifAllowed<T>(work: (storage: Storage) => T): T | undefined {
  try {
    return work(sessionStorage);
  } catch {
    return undefined;
  }
}

const after = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

let openNow: () => unknown = () => undefined;
let holds = 0;
let leaving = false;

if (typeof document !== 'undefined') {
  window.addEventListener('beforeunload', (event) => {
    if (holds > 0 && !leaving) event.preventDefault();
  });
}

/** The browser's page that holds the application. A phone has none: there its code is never fetched or lost. */
export const page = {
  /** Until it is called off, the browser asks before the page is left or loaded anew. */
  hold(): () => void {
    holds += 1;
    return () => {
      holds -= 1;
    };
  },

  /** Goes where the user has just asked to go, without a question. The page stays when another application takes over. */
  leave(go: () => void) {
    leaving = true;
    // Some browsers ask only after the call.
    setTimeout(() => {
      leaving = false;
    }, 1000);
    go();
  },

  /** Told what is open, `reload` opens it again. Answers with what was open before the last one. */
  reopen<T>(now: () => T): T | undefined {
    if (typeof document === 'undefined') return undefined;
    openNow = now;
    const before = ifAllowed((storage) => storage.getItem(key));
    ifAllowed((storage) => storage.removeItem(key));
    return before ? JSON.parse(before) : undefined;
  },

  /**
   * Loads the page anew: a browser never asks again for a code file that failed once, and a new release no longer has
   * the old files. Ends with the page as it was when the server doesn't answer or the user wants to stay.
   */
  async reload(): Promise<void> {
    if (typeof document === 'undefined') return;
    const answer = await fetch(window.location.href, { cache: 'no-store' }).catch(() => undefined);
    if (!answer?.ok) return;
    ifAllowed((storage) => storage.setItem(key, JSON.stringify(openNow())));
    const isAsked = holds > 0;
    window.location.reload();
    // On a slow network the page stays for a while before the new one is there.
    const givenUp = after(60_000).then(() => ifAllowed((storage) => storage.removeItem(key)));
    await (isAsked ? after(1000) : givenUp);
  },
};
