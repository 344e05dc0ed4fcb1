export { getLatestNotifications, type WebNotification } from './notifications/notifications';
export { handleLogout, signOut } from './session';
export { AccessLockedModal } from './signOut/AccessLockedModal';
export { UpdatePrompt } from './update/UpdatePrompt';
