/*
 * Connects the application to Firebase messaging and reduces incoming messages to text data with a
 * title and body before a handler sees them. Token work goes through one queue, and a marker in
 * the lasting values carries an unfinished deletion over to a later call. Subscriptions start
 * through listen, which swallows a failure to start, while token, register and requestPermission
 * let theirs reach the caller.
 */
import type { RemoteMessage } from '@react-native-firebase/messaging';
import { lastingValues } from '@/platform/keyValue';
import type { Push, PushMessage } from './push';

/** Loaded on first use, yet at once: the background handler must stand before the start-up ends. */
const service = () =>
  require('@react-native-firebase/messaging') as typeof import('@react-native-firebase/messaging');

/**
 * Values that aren't strings become JSON text, so a handler can count on strings: { count: 2 }
 * arrives as { count: '2' }.
 */
function toMessage({ data = {}, notification }: RemoteMessage): PushMessage {
  const texts = Object.entries(data).map(([name, value]) => [
    name,
    typeof value === 'string' ? value : JSON.stringify(value),
  ]);
  return {
    data: Object.fromEntries(texts),
    notification: notification && { title: notification.title, body: notification.body },
  };
}

/** A build without the push service's configuration file runs without messages. */
function listen(start: () => () => void): () => void {
  try {
    return start();
  } catch {
    return () => {};
  }
}

/** Stands among the lasting values until the token of an account that has left is deleted: offline it can't be. */
const toForget = 'pushTokenToForget';

let turn: Promise<unknown> = Promise.resolve();
/** One after the other, or the next account's token might be deleted. */
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  // As turn itself never rejects, the work starts even when the one before it failed; the caller
  // still sees its own failure through result.
  const result = turn.then(work);
  turn = result.catch(() => {});
  return result;
}

async function deleteLeftToken() {
  if (!(toForget in (await lastingValues.readAll()))) return;
  const { deleteToken, getMessaging } = service();
  await deleteToken(getMessaging());
  // Reached only when the deletion succeeded; a rejection above leaves the marker for the next
  // try.
  await lastingValues.remove(toForget);
}

export const push: Push = {
  token: () =>
    inTurn(async () => {
      // A failure here keeps getToken from being reached, so the next account can't be given the
      // old token. The bare function is called because push.deleteLeftToken would queue behind
      // this very turn and both would wait forever.
      await deleteLeftToken();
      const { getMessaging, getToken } = service();
      return getToken(getMessaging());
    }),

  forgetToken: () =>
    inTurn(async () => {
      // Written before the deletion is tried, so that a failure offline is remembered.
      await lastingValues.write(toForget, 'yes');
      await deleteLeftToken();
    }),

  deleteLeftToken: () => inTurn(deleteLeftToken),

  async register() {
    const { getMessaging, registerDeviceForRemoteMessages } = service();
    await registerDeviceForRemoteMessages(getMessaging());
  },

  async requestPermission() {
    const { AuthorizationStatus, getMessaging, requestPermission } = service();
    const answer = await requestPermission(getMessaging());
    if (answer === AuthorizationStatus.AUTHORIZED) return 'authorized';
    return answer === AuthorizationStatus.PROVISIONAL ? 'provisional' : 'denied';
  },

  onBackgroundMessage(handler) {
    listen(() => {
      const { getMessaging, setBackgroundMessageHandler } = service();
      // Passing on the handler's result keeps the promise open until the handler's own work has
      // ended.
      setBackgroundMessageHandler(getMessaging(), async (message) => handler(toMessage(message)));
      return () => {};
    });
  },

  onMessage: (handler) =>
    listen(() => {
      const { getMessaging, onMessage } = service();
      return onMessage(getMessaging(), (message) => handler(toMessage(message)));
    }),

  async initialMessage() {
    try {
      const { getInitialNotification, getMessaging } = service();
      const message = await getInitialNotification(getMessaging());
      return message && toMessage(message);
    } catch {
      return null;
    }
  },

  onOpened: (handler) =>
    listen(() => {
      const { getMessaging, onNotificationOpenedApp } = service();
      return onNotificationOpenedApp(getMessaging(), (message) => handler(toMessage(message)));
    }),
};
