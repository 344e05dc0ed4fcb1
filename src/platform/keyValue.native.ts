import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValue } from './keyValue';

export const keyValue: KeyValue = {
  async readAll() {
    const pairs = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
    return Object.fromEntries(pairs.map(([key, text]) => [key, text ?? '']));
  },
  write: (key, text) => AsyncStorage.setItem(key, text),
  // Removing key by key also works on an iPhone that has stored nothing yet.
  clear: async () => AsyncStorage.multiRemove(await AsyncStorage.getAllKeys()),
  watch: () => () => {},
};
