/*
 * Checks the encoder against worked code words and against the widths of its symbols.
 */
import { code128, codeWords } from './code128';

test('the code words of a text', () => {
  const cases: [string, number[] | undefined][] = [
    // Letters, then digits in pairs, then letters again.
    ['CS2024-117', [104, 35, 51, 99, 20, 24, 100, 13, 17, 17, 23, 94, 106]],
    ['Wikipedia', [104, 55, 73, 75, 73, 80, 69, 68, 73, 65, 88, 106]],
    ['123456', [105, 12, 34, 56, 44, 106]],
    ['आशा', undefined],
    ['', undefined],
  ];
  for (const [text, words] of cases) expect([text, codeWords(text)]).toEqual([text, words]);
});

test('every symbol has a pattern of its own, eleven modules wide', () => {
  const letters = Array.from({ length: 95 }, (_, at) => String.fromCharCode(at + 32));
  // A single character encodes as start, letter, check and stop. The start symbol takes the first
  // six widths, so places 6 to 11 are the letter's own.
  const patterns = letters.map((letter) => code128(letter)?.slice(6, 12) ?? []);
  for (const pattern of patterns) expect(pattern.reduce((sum, width) => sum + width, 0)).toBe(11);
  expect(new Set(patterns.map(String)).size).toBe(95);
});
