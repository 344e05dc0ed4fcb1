import type { Permission } from './permissions';

/** What an Android version calls the permission; nothing when it has no such permission to ask for. */
export function androidPermission(permission: Permission, apiLevel: number) {
  switch (permission) {
    case 'notifications':
      return apiLevel >= 33 ? 'android.permission.POST_NOTIFICATIONS' : undefined;
    case 'camera':
      return 'android.permission.CAMERA';
    case 'writeStorage':
      return apiLevel < 30 ? 'android.permission.WRITE_EXTERNAL_STORAGE' : undefined;
    case 'readStorage':
      return apiLevel < 33 ? 'android.permission.READ_EXTERNAL_STORAGE' : undefined;
  }
}
