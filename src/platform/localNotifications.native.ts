/*
 * Shows the application's own notifications through expo-notifications, which is loaded only when
 * a call needs it. Showing one first awaits the setup, whose promise is shared by all callers
 * through `configured`.
 */
import { Platform } from 'react-native';
import type { LocalNotifications } from './localNotifications';

const channelId = '101';
/**
 * One identifier for every notification lets a newer one replace the older, and lets the handler
 * tell the application's own from pushed ones.
 */
const identifier = '1';
const vibration = [0, 300];

async function configure() {
  const service = await import('expo-notifications');
  service.setNotificationHandler({
    // An iPhone asks this of push messages as well, which stay unseen while the application is open.
    async handleNotification({ request }) {
      const own = request.identifier === identifier;
      return { shouldShowBanner: own, shouldShowList: own, shouldPlaySound: own, shouldSetBadge: false };
    },
  });
  if (Platform.OS === 'ios') {
    await service.requestPermissionsAsync({ ios: { allowAlert: true, allowBadge: true, allowSound: true } });
    return;
  }
  await service.setNotificationChannelAsync(channelId, {
    name: 'Notifications',
    importance: service.AndroidImportance.HIGH,
    lockscreenVisibility: service.AndroidNotificationVisibility.PRIVATE,
    vibrationPattern: vibration,
  });
}

let configured: Promise<void> | undefined;

export const localNotifications: LocalNotifications = {
  configure() {
    // Calls made during or after the setup get the same promise. A failure empties the variable
    // before it is thrown on, so the next call tries again instead of meeting the old error.
    configured ??= configure().catch((problem) => {
      configured = undefined;
      throw problem;
    });
    return configured;
  },

  async show({ title, body }) {
    await localNotifications.configure();
    const { scheduleNotificationAsync } = await import('expo-notifications');
    await scheduleNotificationAsync({
      identifier,
      content: { title, body, sound: 'default', vibrate: vibration, priority: 'high', autoDismiss: false },
      trigger: Platform.OS === 'android' ? { channelId } : null,
    });
  },

  async cancelAll() {
    const service = await import('expo-notifications');
    await service.cancelAllScheduledNotificationsAsync();
    await service.dismissAllNotificationsAsync();
  },
};
