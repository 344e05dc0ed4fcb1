import { type Permission, permissions } from '@/platform/permissions';
import { commonFunction } from './commonFunction';

async function checkPermission(permission: Permission) {
  try {
    return await permissions.check(permission);
  } catch (error) {
    commonFunction.log('Error checking permission:', error);
    return 'error';
  }
}

const requestPermission = (permission: Permission) => permissions.request(permission);

/** One after the other: the device shows one question at a time. */
async function askForMissing(wanted: Permission[]) {
  const answers = [];
  for (const permission of wanted) {
    const answer = await checkPermission(permission);
    const settled = answer === 'granted' || answer === 'error';
    answers.push(settled ? answer : await requestPermission(permission));
  }
  return answers;
}

/** What the home screens ask of the device. */
export const CheckPermissions = {
  checkPermission,
  requestPermission,
  checkAndRequestPermissions: () => askForMissing(['notifications', 'camera', 'writeStorage', 'readStorage']),
  checkAndRequestParentPermissions: () => askForMissing(['notifications']),
};
