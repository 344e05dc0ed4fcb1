const pressed = ['checkbox', 'radio', 'switch', 'option', 'tab'];

/** The space bar presses what can be marked or chosen, as it presses buttons, and doesn't scroll it away. */
function pressBySpace(event: KeyboardEvent) {
  const { target, key, repeat } = event;
  if (key !== ' ' || !(target instanceof HTMLElement)) return;
  if (!pressed.includes(target.getAttribute('role') ?? '')) return;
  event.preventDefault();
  if (!repeat) target.click();
}

/** Where the focus was last, by page. */
const places = new Map<string, WeakRef<HTMLElement>>();
let current = '';

function keepPlace({ target }: FocusEvent) {
  // A field would open the keyboard of a phone.
  if (target instanceof HTMLElement && !target.matches('input, textarea')) {
    places.set(current, new WeakRef(target));
  }
}

if (typeof document !== 'undefined') {
  document.addEventListener('keydown', pressBySpace);
  document.addEventListener('focusin', keepPlace);
}

/** What browsers don't do for the keyboard by themselves; phones have none to go through a page with. */
export const keyboard = {
  /** Told which page is in view now, puts the focus back where it was on it. */
  onPage(page: string) {
    if (typeof document === 'undefined') return;
    current = page;
    const place = places.get(page)?.deref();
    requestAnimationFrame(() => {
      const held = document.activeElement?.checkVisibility?.({ visibilityProperty: true });
      if (document.activeElement === document.body || !held) place?.focus({ preventScroll: true });
    });
  },
};
