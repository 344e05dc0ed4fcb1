import { Clipboard as system } from 'react-native';
import type { Clipboard } from './clipboard';

export const clipboard: Clipboard = {
  write: async (text) => system.setString(text),
};
