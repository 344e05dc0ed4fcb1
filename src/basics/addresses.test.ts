import { filesIn, nameInAddress, webAddress } from './addresses';

test('files are found by whatever names they were given', () => {
  const folder = 'https://portal.example/files';
  expect(filesIn(`${folder}/`, { 0: 'Plan #2.pdf', 1: [], 2: 'a/100 %.png' })).toEqual([
    { name: 'Plan #2.pdf', uri: `${folder}/Plan%20%232.pdf` },
    { name: 'a/100 %.png', uri: `${folder}/a/100%20%25.png` },
  ]);
  expect(filesIn(folder, ['x.pdf', `${folder}/y.pdf`]).map(({ uri }) => uri)).toEqual([
    `${folder}/x.pdf`,
    `${folder}/y.pdf`,
  ]);
  expect([filesIn(folder, ''), filesIn(undefined, undefined)]).toEqual([[], []]);
  expect(nameInAddress(`${folder}/Plan #2.pdf?key=1`)).toBe('Plan #2.pdf');
});

test('a class in room 4.12 has no address', () => {
  expect(['4.12', 'meet.example/4.12'].map(webAddress)).toEqual(['', 'https://meet.example/4.12']);
});
