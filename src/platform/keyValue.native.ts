/*
 * Keeps texts in the phone's AsyncStorage, in two areas that share one store and are told apart
 * only by how their keys begin. Clearing one area leaves the other's keys alone.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValue } from './keyValue';

const keptPrefix = 'kept.';

function area(prefix: string): KeyValue {
  // An empty prefix would match every key, so that area leaves out keys such as `kept.a` instead;
  // otherwise its `clear` would take the lasting values too.
  const ownKeys = async () =>
    (await AsyncStorage.getAllKeys()).filter((key) =>
      prefix ? key.startsWith(prefix) : !key.startsWith(keptPrefix),
    );
  return {
    async readAll() {
      const pairs = await AsyncStorage.multiGet(await ownKeys());
      return Object.fromEntries(pairs.map(([key, text]) => [key.slice(prefix.length), text ?? '']));
    },
    async write(key, text) {
      await AsyncStorage.setItem(prefix + key, text);
      return 'kept';
    },
    remove: (key) => AsyncStorage.removeItem(prefix + key),
    // Removing key by key also works on an iPhone that has stored nothing yet.
    clear: async () => AsyncStorage.multiRemove(await ownKeys()),
  };
}

export const keyValue = area('');
export const lastingValues = area(keptPrefix);

/** A phone has no tabs. */
export const tabValues: KeyValue = {
  readAll: async () => ({}),
  write: async () => 'kept',
  async remove() {},
  async clear() {},
};
export const watchOtherTabs = () => () => {};
