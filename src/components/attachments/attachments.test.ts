/*
 * Checks `judgeFiles` with the usual rules: which files are taken, and which texts are said in
 * which order.
 */
import { judgeFiles, usualRules } from './chooseFiles';

const file = (name: string, size = 1000) => ({ uri: `file:///${name}`, name, type: '', size });
const names = (count: number) => Array.from({ length: count }, (_, place) => file(`${place}.png`));

// Each row gives a title, the count held, the files picked, the names taken and the texts. With 4
// held, 2 more exceed 5, so neither is taken.
test.each([
  ['a fifth file', 4, [file('SCAN.PDF', 10_000_000)], ['SCAN.PDF'], []],
  ['a sixth file', 4, names(2), [], ['Maximum 5 files are allowed to upload.']],
  [
    'a large file and one of another kind',
    0,
    [file('a.jpg'), file('b.jpg', 10_000_001), file('c.docx')],
    ['a.jpg'],
    [
      'Only files smaller than 10 MB are allowed.',
      'Allowed extensions are .jpg, .jpeg, .png, .svg, .bmp, .pdf only.',
    ],
  ],
])('choosing %s', (_, held, picked, taken, texts) => {
  const { accepted, said } = judgeFiles(picked, held, usualRules);
  expect(accepted.map(({ name }) => name)).toEqual(taken);
  expect(said.map(({ text }) => text)).toEqual(texts);
});
