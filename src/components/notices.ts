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

let queue: Notice[] = [];
const listeners = new Set<() => void>();

function change(next: Notice[]) {
  queue = next;
  for (const listener of listeners) listener();
}

const same = (one: Notice, other: Notice) =>
  one.kind === other.kind && one.text === other.text && one.title === other.title;

/** Shows a notice after those that wait already; works outside React too. */
export function show(notice: Notice) {
  if (!notice.text && !notice.title) return;
  if (!queue.some((waiting) => same(waiting, notice))) change([...queue, notice]);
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
export const endNotice = (notice: Notice) => change(queue.filter((waiting) => waiting !== notice));

export function watchNotices(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
