/**
 * Shows notifications through the browser's `Notification`, but only where permission is granted
 * already, since it never asks. The latest one is held in `shown` so that `cancelAll` can close
 * it.
 */
export interface LocalNotifications {
  configure(): Promise<void>;
  /** A newer notification takes the place of an older one. */
  show(notification: { title?: string; body?: string }): Promise<void>;
  cancelAll(): Promise<void>;
}

let shown: Notification | undefined;

export const localNotifications: LocalNotifications = {
  async configure() {},

  async show({ title, body }) {
    if (typeof Notification === 'undefined' || Notification.permission !== 'granted') return;
    shown = new Notification(title ?? '', { body, tag: '1' });
  },

  async cancelAll() {
    shown?.close();
    shown = undefined;
  },
};
