const chunk = 8192;

/** Base64 of the text's UTF-8 bytes. */
export function encodeToBase64(text: string): string {
  const bytes = new TextEncoder().encode(text);
  let binary = '';
  for (let at = 0; at < bytes.length; at += chunk) {
    binary += String.fromCharCode(...bytes.subarray(at, at + chunk));
  }
  return btoa(binary);
}

/** Fails on a text that isn't Base64. */
export function decodeToUTF8(base64: string): string {
  return new TextDecoder().decode(Uint8Array.from(atob(base64), (character) => character.charCodeAt(0)));
}

/** A stored name for the eye: empty when there is none or it can't be read. */
export function decodedName(base64: string | undefined): string {
  try {
    return base64 ? decodeToUTF8(base64) : '';
  } catch {
    return '';
  }
}
