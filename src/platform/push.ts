export interface PushMessage {
  data?: Record<string, string>;
  notification?: { title?: string; body?: string };
}

type Handler = (message: PushMessage) => void;

export interface Push {
  /** Fails where the device can't get push messages. */
  token(): Promise<string>;
  /** Messages of the account that signed out come no more; the next one gets a token of its own. */
  forgetToken(): Promise<void>;
  /** Offline a token can't be forgotten: this makes up for it. */
  deleteLeftToken(): Promise<void>;
  register(): Promise<void>;
  requestPermission(): Promise<'authorized' | 'provisional' | 'denied'>;
  onBackgroundMessage(handler: (message: PushMessage) => void | Promise<void>): void;
  onMessage(handler: Handler): () => void;
  /** The message whose notification launched the application. */
  initialMessage(): Promise<PushMessage | null>;
  onOpened(handler: Handler): () => void;
}

const receivers = new Set<Handler>();
const openers = new Set<Handler>();
let inBackground: (message: PushMessage) => void | Promise<void> = () => {};
let launching: PushMessage | null = null;

/** Browsers get no push messages; tests send them through this. */
const standIn = {
  token: undefined as string | undefined,
  receive(message: PushMessage) {
    for (const handler of receivers) handler(message);
  },
  receiveInBackground(message: PushMessage) {
    return inBackground(message);
  },
  open(message: PushMessage) {
    for (const handler of openers) handler(message);
  },
  launchedBy(message: PushMessage | null) {
    launching = message;
  },
};

export const push: Push & { standIn: typeof standIn } = {
  standIn,

  async token() {
    if (standIn.token === undefined) throw new Error('No push messages in the browser');
    return standIn.token;
  },
  async forgetToken() {
    standIn.token = undefined;
  },
  async deleteLeftToken() {},
  async register() {},
  async requestPermission() {
    return 'denied';
  },
  onBackgroundMessage(handler) {
    inBackground = handler;
  },
  onMessage(handler) {
    receivers.add(handler);
    return () => receivers.delete(handler);
  },
  async initialMessage() {
    return launching;
  },
  onOpened(handler) {
    openers.add(handler);
    return () => openers.delete(handler);
  },
};
