export { CentralDataProvider } from './CentralDataProvider';
export { NotificationBell } from './NotificationBell';
export { getLatestNotifications, type WebNotification } from './notifications';
