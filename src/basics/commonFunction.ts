import { device } from '@/platform/device';
import { files } from '@/platform/files';
import { toWordsConvert } from './amountInWords';
import { appConfig } from './appConfig';
import { decodeToUTF8, encodeToBase64 } from './base64';
import { confirm } from './confirm';
import { formatDate, readTime, timeIn } from './dates';
import { textIn } from './texts';

function log(label: unknown = '', value: unknown = '') {
  if (appConfig.LoggerSwitch) console.log(label, value);
}

interface ScreenNavigation {
  isFocused(): boolean;
  canGoBack(): boolean;
}

/** The back button of a home screen: nothing lies behind it, so the user is asked before leaving. */
function handleBackPress(navigation?: ScreenNavigation): boolean {
  if (!navigation?.isFocused() || navigation.canGoBack()) return false;
  void confirm({ title: 'Exit App', message: 'Are you sure you want to exit?' }).then(
    (yes) => yes && device.exitApp(),
  );
  return true;
}

async function requestCameraPermission(): Promise<boolean> {
  try {
    const { cameraPermission } = await import('@/platform/codeCamera');
    return (await cameraPermission()) === 'granted';
  } catch (error) {
    log('Error checking camera permission:', error);
    return false;
  }
}

function generateRandomNumber(digits: number): number | 'Invalid input' {
  if (!Number.isInteger(digits) || digits < 1) return 'Invalid input';
  const least = 10 ** (digits - 1);
  return least + Math.floor(Math.random() * (10 ** digits - least));
}

function toCamelCase(word?: unknown) {
  const text = textIn(word);
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
}

/** Hours on the 24-hour clock, and minutes. */
function parseTime(time: string): [number, number] {
  const { hours, minutes } = readTime(time) ?? { hours: 0, minutes: 0 };
  return [hours, minutes];
}

function calculateWorkingHours(start: string, end: string): { hours: number; minutes: number } {
  if (!start || !end) return { hours: 0, minutes: 0 };
  const [startHours, startMinutes] = parseTime(start);
  const [endHours, endMinutes] = parseTime(end);
  const difference = (endHours - startHours) * 60 + endMinutes - startMinutes;
  return { hours: Math.floor(difference / 60), minutes: difference % 60 };
}

/** Today at that time, taken as a time in UTC. */
function convertTimeToISOString(time: string): string {
  const moment = new Date();
  moment.setUTCHours(...parseTime(time), 0, 0);
  return moment.toISOString();
}

/** Small operations that screens of every account kind share. */
export const commonFunction = {
  getCurrentTime: () => formatDate(new Date(), 'HH:mm:ss'),
  /** "14:05:00" as "02:05 pm". */
  convertTimeTo12HourFormat: (time?: string) => formatDate(time, 'hh:mm a'),
  /** "07:05 pm" as "19:05". */
  convertTimeTo24HourFormat: (time?: string) => timeIn(time),
  parseTime,
  calculateWorkingHours,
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
