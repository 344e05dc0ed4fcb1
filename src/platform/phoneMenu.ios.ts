/*
 * Wraps the iOS action sheet in a promise of the chosen index, with the last option as the cancel
 * button.
 */
import { ActionSheetIOS } from 'react-native';
import type { PhoneMenu } from './phoneMenu';

export const phoneMenu: PhoneMenu = (options, destructive) =>
  new Promise((resolve) =>
    ActionSheetIOS.showActionSheetWithOptions(
      { options, destructiveButtonIndex: destructive, cancelButtonIndex: options.length - 1 },
      resolve,
    ),
  );
