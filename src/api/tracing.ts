import { accountKinds, store } from '@/storage';

/** Who asks with which device, for the scripts that write that down. What the device doesn't know is left out. */
export function tracing(apiName: string, moduleName?: string) {
  const { facultyData: record } = store.now();
  const identity = accountKinds.faculty.identity(store.now());
  return {
    InputUserId: identity?.uid,
    InputUserRole: identity?.role || undefined,
    deviceId: record?.deviceId || undefined,
    apiName,
    ...(moduleName && { moduleName }),
  };
}
