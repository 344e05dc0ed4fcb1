export interface Notice {
  kind: 'toast' | 'snackbar' | 'success' | 'failure';
  text: string;
  title?: string;
  /** How long it stays, in milliseconds. */
  duration: number;
  atTop?: boolean;
}

type Length = 'short' | 'long';
const lengths = { short: 2000, long: 3500 };

export const toast = (text: string, length: Length | number = 'short'): Notice => ({
  kind: 'toast',
  text,
  duration: typeof length === 'number' ? length : lengths[length],
});

export const snackbar = (text: string, length: Length = 'short'): Notice => ({
  kind: 'snackbar',
  text,
  duration: lengths[length],
});

/** After this time a notice gives way to one that waits: what answers a tap comes soon. */
const readingTime = 1500;

let queue: Notice[] = [];
/** The first of the queue once it has been drawn, and whether there was time to read it. */
let drawn: { notice: Notice; read: boolean } | undefined;
const listeners = new Set<() => void>();

function change(next: Notice[]) {
  queue = drawn?.read && drawn.notice === next[0] && next.length > 1 ? next.slice(1) : next;
  for (const listener of listeners) listener();
}

const same = (one: Notice, other: Notice) =>
  one.kind === other.kind && one.text === other.text && one.title === other.title;

/** Shows a notice after those that wait already; works outside React too. */
export function show(notice: Notice) {
  if (!notice.text && !notice.title) return;
  if (!queue.some((waiting) => same(waiting, notice))) change([...queue, { ...notice }]);
}

export function showToastMessage(status: string, title: string, message: string) {
  show({
    kind: status === 'success' ? 'success' : 'failure',
    title,
    text: message,
    duration: lengths.long,
    atTop: true,
  });
}

export const clearNotices = () => change([]);

export const currentNotice = () => queue[0];

const end = (notice: Notice) => change(queue.filter((waiting) => waiting !== notice));

/** Its time runs from when it is first drawn, whatever dialogs come and go over it. Answers whether that is now. */
export function startNotice(notice: Notice): boolean {
  if (drawn?.notice === notice) return false;
  const shown = { notice, read: false };
  drawn = shown;
  setTimeout(() => end(notice), notice.duration);
  setTimeout(() => {
    shown.read = true;
    change(queue);
  }, readingTime);
  return true;
}

export function watchNotices(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
