// The bars and spaces of each symbol, in modules: "212222" is a bar of 2, a space of 1, a bar of 2, ...
const patterns =
  `212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212 112232 122132 122231 113222
   123122 123221 223211 221132 221231 213212 223112 312131 311222 321122 321221 312212 322112 322211 212123 212321
   232121 111323 131123 131321 112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121
   313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111 314111 221411 431111 111224
   111422 121124 121421 141122 141221 112214 112412 122114 122411 142112 142211 241211 221114 413111 241112 134111
   111242 121142 121241 114212 124112 124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113
   114311 411113 411311 113141 114131 311141 411131 211412 211214 211232 2331112`.split(/\s+/);

const [toDigits, toText, startText, startDigits, stop] = [99, 100, 104, 105, 106];

/** The code words of a printable text: from four digits on, each pair of them takes one symbol. */
export function codeWords(text: string): number[] | undefined {
  if (!/^[ -~]+$/.test(text)) return undefined;
  const words: number[] = [];
  for (const part of text.split(/((?:\d\d){2,})/).filter(Boolean)) {
    const digits = /^(\d\d){2,}$/.test(part);
    if (words.length === 0) words.push(digits ? startDigits : startText);
    else words.push(digits ? toDigits : toText);
    if (digits) words.push(...(part.match(/\d\d/g) ?? []).map(Number));
    else words.push(...Array.from(part, (letter) => letter.charCodeAt(0) - 32));
  }
  const sum = words.reduce((total, word, place) => total + word * Math.max(place, 1), 0);
  return [...words, sum % 103, stop];
}

/** The widths of bars and spaces in turn, the first a bar; nothing for a text that Code 128 can't hold. */
export const code128 = (text: string): number[] | undefined =>
  codeWords(text)?.flatMap((word) => Array.from(patterns[word] ?? '', Number));
