/*
 * Answers permission questions through React Native's PermissionsAndroid, once androidPermission
 * has found the system's name for a permission at the device's API level; without such a name the
 * answer is 'unavailable'.
 */
import { PermissionsAndroid, Platform } from 'react-native';
import { androidPermission } from './androidPermissions';
import type { Permissions } from './permissions';

const apiLevel = Number(Platform.Version);

export const permissions: Permissions = {
  async check(permission) {
    const name = androidPermission(permission, apiLevel);
    if (!name) return 'unavailable';
    return (await PermissionsAndroid.check(name)) ? 'granted' : 'denied';
  },

  async request(permission) {
    const name = androidPermission(permission, apiLevel);
    if (!name) return 'unavailable';
    const answer = await PermissionsAndroid.request(name);
    // Only 'never_ask_again' needs another word; 'granted' and 'denied' pass through as they are.
    return answer === 'never_ask_again' ? 'blocked' : answer;
  },
};
