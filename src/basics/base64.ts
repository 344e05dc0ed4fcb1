import { base64ToBytes, bytesToBase64 } from '@/platform/bytes';

/** Base64 of the text's UTF-8 bytes. */
export const encodeToBase64 = (text: string) => bytesToBase64(new TextEncoder().encode(text));

/** Fails on a text that isn't Base64. */
export const decodeToUTF8 = (base64: string) => new TextDecoder().decode(base64ToBytes(base64));

/** A stored name for the eye: empty when there is none or it can't be read. */
export function decodedName(base64: string | undefined): string {
  try {
    return base64 ? decodeToUTF8(base64) : '';
  } catch {
    return '';
  }
}
