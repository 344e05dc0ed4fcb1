const chunk = 0x8000;

/** One letter for each byte, as `btoa` takes them. */
export function bytesToLetters(bytes: Uint8Array): string {
  let letters = '';
  for (let start = 0; start < bytes.length; start += chunk) {
    // Four times as fast as spreading them.
    letters += Reflect.apply(String.fromCharCode, undefined, bytes.subarray(start, start + chunk));
  }
  return letters;
}

export const bytesToBase64 = (bytes: Uint8Array) => btoa(bytesToLetters(bytes));

export const base64ToBytes = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

/** What is too long to be held at once is read in pieces of so many bytes. */
export const pieceSize = 768 * 1024;

/** Base64 of something too long to be held at once: takes its letters, and hands the text on, piece by piece. */
export function base64Writer(next: (text: string) => void) {
  let rest = '';
  return {
    write(letters: string) {
      const all = rest + letters;
      const whole = all.length - (all.length % 3);
      rest = all.slice(whole);
      next(btoa(all.slice(0, whole)));
    },
    end() {
      next(btoa(rest));
    },
  };
}
