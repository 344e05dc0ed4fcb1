const chunk = 0x8000;

export function bytesToBase64(bytes: Uint8Array): string {
  let letters = '';
  for (let start = 0; start < bytes.length; start += chunk) {
    letters += String.fromCharCode(...bytes.subarray(start, start + chunk));
  }
  return btoa(letters);
}

export const base64ToBytes = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
