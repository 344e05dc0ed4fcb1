/*
 * Bundles clock, base64, wording, random number, permission and file picking helpers into one
 * object. The clock functions are spread in first, so the local convertTimeToISOString, listed
 * after them, replaces the one of the same name. Errors caught here go to log, which prints only
 * while the logger switch is on.
 */
import { appConfig } from '@/api/appConfig';
import { device } from '@/platform/device';
import { files } from '@/platform/files';
import { toWordsConvert } from './amountInWords';
import { decodeToUTF8, encodeToBase64 } from './base64';
import * as clockTime from './clockTime';
import { confirm } from './confirm';

function log(label: unknown = '', value: unknown = '') {
  if (appConfig.LoggerSwitch) console.log(label, value);
}

interface ScreenNavigation {
  isFocused(): boolean;
  canGoBack(): boolean;
}

/** The back button of a home screen: nothing lies behind it, so the user is asked before leaving. */
function handleBackPress(navigation?: ScreenNavigation): boolean {
  // Only a focused screen with nothing to go back to asks; otherwise false says the press was not
  // handled here.
  if (!navigation?.isFocused() || navigation.canGoBack()) return false;
  void confirm({ title: 'Exit App', message: 'Are you sure you want to exit?' }).then(
    (yes) => yes && device.exitApp(),
  );
  return true;
}

async function requestCameraPermission(): Promise<boolean> {
  try {
    // Imported inside the try, so a module that fails to load also ends as false.
    const { cameraPermission } = await import('@/platform/codeCamera');
    return (await cameraPermission()) === 'granted';
  } catch (error) {
    log('Error checking camera permission:', error);
    return false;
  }
}

function generateRandomNumber(digits: number): number | 'Invalid input' {
  if (!Number.isInteger(digits) || digits < 1) return 'Invalid input';
  // For 3 digits this is 100, and the 900 numbers from there on end at 999.
  const least = 10 ** (digits - 1);
  return least + Math.floor(Math.random() * (10 ** digits - least));
}

function toCamelCase(text?: string | null) {
  return text ? text.charAt(0).toUpperCase() + text.slice(1).toLowerCase() : '';
}

function convertTimeToISOString(time: string) {
  try {
    return clockTime.convertTimeToISOString(time);
  } catch (error) {
    log('Error converting time to ISO string:', error);
    // A time without readable numbers makes an invalid date, whose toISOString throws; the caller
    // still gets that error.
    throw error;
  }
}

/** Small operations that screens of every account kind share. */
export const commonFunction = {
  ...clockTime,
  convertTimeToISOString,
  log,
  encodeToBase64,
  decodeToUTF8,
  handleBackPress,
  requestCameraPermission,
  getFilePicker: () => files.pickDocument({ types: ['image/*', 'application/pdf'], multiple: true }),
  generateRandomNumber,
  getRandomNumber: (max = 10, min = 1) => Math.floor(Math.random() * (max - min + 1)) + min,
  toCamelCase,
  isEmpty: (text?: string | null) => !text?.trim(),
  toWordsConvert,
};
