/*
 * Meets the browser keyboard's type with a call that does nothing.
 */
import type { keyboard as browserKeyboard } from './keyboard';

export const keyboard: typeof browserKeyboard = { onPage() {} };
