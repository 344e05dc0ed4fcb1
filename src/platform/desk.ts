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

function scrollerAround(element?: Element | null): Element | undefined {
  for (let around = element; around; around = around.parentElement) {
    const scrolls = around.scrollHeight > around.clientHeight;
    if (scrolls && /auto|scroll/.test(getComputedStyle(around).overflowY)) return around;
  }
  return undefined;
}

/** The wheel moves the page also where the pointer is beside it. */
function scrollFromBeside({ target, deltaX, deltaY, deltaMode, ctrlKey }: WheelEvent) {
  if (ctrlKey || Math.abs(deltaX) > Math.abs(deltaY) || scrollerAround(target as Element)) return;
  const middle = document.elementFromPoint(window.innerWidth / 2, window.innerHeight / 2);
  scrollerAround(middle)?.scrollBy(0, deltaMode === WheelEvent.DOM_DELTA_LINE ? deltaY * 20 : deltaY);
}

const focusable =
  'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), iframe, video, [tabindex="0"]';
const madeFocusable = new WeakSet<Element>();

const scrolls = (element: Element) => {
  const { scrollHeight, clientHeight, scrollWidth, clientWidth } = element;
  if (scrollHeight <= clientHeight && scrollWidth <= clientWidth) return false;
  const { overflowX, overflowY } = getComputedStyle(element);
  return /auto|scroll/.test(scrollHeight > clientHeight ? overflowY : overflowX);
};

/** In Safari keys scroll only what has the focus, or something in it. */
function focusScrollers({ key }: KeyboardEvent) {
  if (key !== 'Tab') return;
  for (const element of document.querySelectorAll('div')) {
    if (madeFocusable.has(element)) {
      if (element.querySelector(focusable)) element.removeAttribute('tabindex');
      else element.tabIndex = 0;
    } else if (!element.hasAttribute('tabindex') && scrolls(element) && !element.querySelector(focusable)) {
      element.tabIndex = 0;
      madeFocusable.add(element);
    }
  }
}

if (typeof document !== 'undefined') {
  document.addEventListener('keydown', focusScrollers, { capture: true });
  document.addEventListener('keydown', pressBySpace);
  document.addEventListener('focusin', keepPlace);
  document.addEventListener('wheel', scrollFromBeside, { passive: true });
}

/** What a browser at a desk doesn't do for mouse and keyboard by itself. */
export const desk = {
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
