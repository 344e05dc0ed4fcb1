export interface Clipboard {
  write(text: string): Promise<void>;
}

/** For tests, which have no clipboard to look at. */
const standIn = { text: '' };

export const clipboard: Clipboard & { standIn: typeof standIn } = {
  standIn,

  async write(text) {
    if (typeof document === 'undefined') standIn.text = text;
    else await navigator.clipboard.writeText(text);
  },
};
