type Handler = () => boolean;

const handlers: Handler[] = [];

/** Runs on the back button, the latest handler first; one that answers true has dealt with it. */
export function onBack(handler: Handler): () => void {
  handlers.push(handler);
  return () => void handlers.splice(handlers.indexOf(handler), 1);
}

export const pressBack = (otherwise: Handler) =>
  [...handlers].reverse().some((handler) => handler()) || otherwise();

const spare = 'spare';

/**
 * Makes the browser's back button act like a phone's: one spare history entry lies ahead of the page, and
 * each step back from it becomes a back press. When the application has nowhere to go back to, the next
 * press leaves the page. Browsers skip entries made without a touch of the user.
 */
export function listenForBack(otherwise: Handler) {
  if (typeof window === 'undefined' || !window.history?.pushState) return;
  const addSpare = () => window.history.state !== spare && window.history.pushState(spare, '');
  for (const touch of ['click', 'keydown']) window.addEventListener(touch, addSpare, { capture: true });
  window.addEventListener('popstate', () => {
    if (window.history.state !== spare && pressBack(otherwise)) window.history.forward();
  });
}
