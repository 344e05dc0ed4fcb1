export type Permission = 'notifications' | 'camera' | 'writeStorage' | 'readStorage';
export type PermissionAnswer = 'granted' | 'denied' | 'blocked' | 'unavailable';

/** The run-time permissions of Android. Everywhere else they are unavailable. */
export interface Permissions {
  check(permission: Permission): Promise<PermissionAnswer>;
  request(permission: Permission): Promise<PermissionAnswer>;
}

export const permissions: Permissions = {
  async check() {
    return 'unavailable';
  },
  async request() {
    return 'unavailable';
  },
};
