/*
 * Offers no field here, so whoever uses `TimeInput` must handle `undefined`.
 */
import type { TimeInput as BrowserTimeInput } from './TimeInput';

export const TimeInput: typeof BrowserTimeInput = undefined;
