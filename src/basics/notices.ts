import { sharedValue } from './sharedValue';

export interface Notice {
  kind: 'toast' | 'snackbar' | 'success' | 'failure';
  text: string;
  title?: string;
  /** How long it stays, in milliseconds; without it until its `close` is pressed. */
  duration?: number;
  /** The word on the button that ends it, and the key of the screen with which it ends too. */
  close?: { word: string; screen?: string };
  /** It stays all its time, whatever else there is to say. */
  stays?: boolean;
  atTop?: boolean;
}

type Length = 'short' | 'long';
/** The least; long sentences get the time that it takes to read them. */
const lengths = { short: 2000, long: 3500 };
const timePerLetter = 60;

const timeFor = (text: string, length: Length) => Math.max(lengths[length], text.length * timePerLetter);

export const toast = (text: string, length: Length | number = 'short'): Notice => ({
  kind: 'toast',
  text,
  duration: typeof length === 'number' ? length : timeFor(text, length),
});

export const snackbar = (text: string, length: Length = 'short'): Notice => ({
  kind: 'snackbar',
  text,
  duration: timeFor(text, length),
});

/** After this time a notice gives way to one that waits: what answers a tap comes soon. */
const readingTime = 1500;

const queue = sharedValue<Notice[]>([]);
/** The first of the queue once it has been drawn, and whether there was time to read it. */
let drawn: { notice: Notice; read: boolean } | undefined;

const change = (next: Notice[]) =>
  queue.set(drawn?.read && drawn.notice === next[0] && next.length > 1 ? next.slice(1) : next);

const same = (one: Notice, other: Notice) =>
  one.kind === other.kind && one.text === other.text && one.title === other.title;

/** Shows a notice after those that wait already, and anew what is in view; works outside React too. */
export function show(notice: Notice) {
  if (!notice.text && !notice.title) return;
  const waiting = queue.now();
  const [first, ...others] = waiting;
  if (first && first === drawn?.notice && same(first, notice)) queue.set([{ ...notice }, ...others]);
  else if (!waiting.some((other) => same(other, notice))) change([...waiting, { ...notice }]);
}

export function showToastMessage(status: string, title: string, message: string) {
  show({
    kind: status === 'success' ? 'success' : 'failure',
    title,
    text: message,
    duration: timeFor(title + message, 'long'),
    atTop: true,
  });
}

export const clearNotices = () => change([]);

export const currentNotice = () => queue.now()[0];

export const watchNotices = queue.watch;

export const endNotice = (notice: Notice) => change(queue.now().filter((waiting) => waiting !== notice));

/** Ends what was to be closed on another screen than the one in view. */
export const endNoticesExceptOn = (screen: string) =>
  change(queue.now().filter(({ close }) => !close || close.screen === screen));

/** Its time runs from when it is first drawn, whatever dialogs come and go over it. Answers whether that is now. */
export function startNotice(notice: Notice): boolean {
  if (drawn?.notice === notice) return false;
  const shown = { notice, read: false };
  drawn = shown;
  if (notice.duration !== undefined) setTimeout(() => endNotice(notice), notice.duration);
  setTimeout(
    () => {
      shown.read = true;
      change(queue.now());
    },
    notice.stays ? notice.duration : readingTime,
  );
  return true;
}
