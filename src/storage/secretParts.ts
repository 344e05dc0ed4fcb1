/*
 * Divides a stored value into a part for the open storage and a part for the secure one, and
 * merges them again on reading; one table steers both directions.
 */
import type { StoredKey, StoredValues } from './records';

/** What lies in the device's secure storage: some members of a record, or a whole value. */
const secretMembers: Partial<Record<StoredKey, readonly string[] | 'all'>> = {
  studentData: ['userToken', 'syncToken'],
  facultyData: ['user_token', 'sync_token'],
  ParentDeatils: ['tokenDetails'],
  userToken: 'all',
  syncToken: 'all',
};

export const secretKeys = Object.keys(secretMembers) as StoredKey[];

export function splitSecrets(key: StoredKey, value: StoredValues[StoredKey]) {
  const members = secretMembers[key];
  if (!members) return { open: value };
  // An open part is returned even here, because the store asks the secure storage only for keys
  // that it finds among the open texts.
  if (members === 'all') return { open: '', secret: value };
  const entries = Object.entries(value as object);
  const part = (wanted: boolean) =>
    Object.fromEntries(entries.filter(([name]) => members.includes(name) === wanted));
  return { open: part(false), secret: part(true) };
}

export function joinSecrets(key: StoredKey, open: unknown, secret: unknown) {
  // With no secret found, the open part alone is the value.
  if (secret === undefined) return open;
  return secretMembers[key] === 'all' ? secret : { ...(open as object), ...(secret as object) };
}
