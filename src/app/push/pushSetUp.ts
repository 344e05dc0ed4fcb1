import { commonFunction } from '@/basics';
import { device } from '@/platform/device';
import { localNotifications } from '@/platform/localNotifications';
import { push } from '@/platform/push';
import { handleInitialNotification } from './openedMessages';

/** Done once, before anything is drawn: messages in the background become notifications. */
export function preparePush() {
  push.onBackgroundMessage(async ({ notification }) => {
    if (notification) await localNotifications.show(notification);
  });
}

async function step(name: string, work: () => Promise<unknown>) {
  try {
    await work();
  } catch (error) {
    commonFunction.log(`Error ${name}:`, error);
  }
}

/** Gets the device ready for messages. The token itself goes to the portal with the sign-in. */
export async function setupFirebase(): Promise<void> {
  void step('configuring notifications', localNotifications.configure);
  await step('getting token', push.token);
  if (!device.isIos) return;
  await step('registering for messages', push.register);
  await step('requesting permissions', push.requestPermission);
}

export function listenForMessages(): () => void {
  const stopReceived = push.onMessage((message) =>
    commonFunction.log('Foreground notification:', JSON.stringify(message, null, 2)),
  );
  const stopOpened = push.onOpened((message) => void handleInitialNotification(message));
  void push.initialMessage().then(handleInitialNotification);
  return () => {
    stopReceived();
    stopOpened();
  };
}
