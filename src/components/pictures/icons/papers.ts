import { box, type Drawing, dot, silhouette } from './draw';

const page = (inner: string): Drawing => ({
  body: 'M7.5 3.5H14L19 8.5V18A2.5 2.5 0 0 1 16.5 20.5H7.5A2.5 2.5 0 0 1 5 18V6A2.5 2.5 0 0 1 7.5 3.5Z',
  inner,
});
const bubble = (inner: string): Drawing => ({
  body: 'M6 4H18A2.5 2.5 0 0 1 20.5 6.5V14A2.5 2.5 0 0 1 18 16.5H12L7.5 20.5V16.5H6A2.5 2.5 0 0 1 3.5 14V6.5A2.5 2.5 0 0 1 6 4Z',
  inner,
});

export const describedPage = page('M8.5 12H15.5M8.5 16H13');
export const finedPage = page(`M12 9V13.5${dot(12, 16.75)}`);
export const remarks = bubble('M8 8.5H16M8 12H13');
export const question = bubble(`M9.75 8.5A2.25 2.25 0 1 1 13 10.5Q12 11 12 11.75${dot(12, 14.1)}`);

export const note: Drawing = {
  body: 'M6 3.5H18A2.5 2.5 0 0 1 20.5 6V14L14 20.5H6A2.5 2.5 0 0 1 3.5 18V6A2.5 2.5 0 0 1 6 3.5Z',
  inner: 'M8 8.5H16M8 12.5H12M14 20V16A2 2 0 0 1 16 14H20',
};
export const edit: Drawing = {
  body: 'M17 3.75 20.25 7 12 15.25 8 16 8.75 12Z',
  outer: 'M10.5 4.5H6A2.5 2.5 0 0 0 3.5 7V18A2.5 2.5 0 0 0 6 20.5H17A2.5 2.5 0 0 0 19.5 18V13.5',
};
export const clip: Drawing = {
  outer:
    'M20 11.25 12 19.25A4.95 4.95 0 0 1 5 12.25L13 4.25A3.3 3.3 0 0 1 17.65 8.9L9.75 16.8A1.65 1.65 0 0 1 7.4 14.45L14.5 7.35',
};
export const checklist: Drawing = {
  outer: 'M3.5 6.5 5 8 8 5M3.5 16.5 5 18 8 15M12 6.5H20.5M12 16.5H20.5',
};
export const funnel: Drawing = { outer: 'M4 6.5H20M7 12H17M10 17.5H14' };

const ticket = (inner: string): Drawing => ({
  body: 'M5.5 5H18.5A2 2 0 0 1 20.5 7V9.25A2.75 2.75 0 0 0 20.5 14.75V17A2 2 0 0 1 18.5 19H5.5A2 2 0 0 1 3.5 17V14.75A2.75 2.75 0 0 0 3.5 9.25V7A2 2 0 0 1 5.5 5Z',
  inner,
});
export const discount = ticket(`M9.5 14.5 14.5 9.5${dot(9.5, 9.75)}${dot(14.5, 14.25)}`);
export const usedTicket = ticket('M9 12.25 11.25 14.5 15.25 10');
export const waitingTicket = ticket('M12 8.75V12L14.25 13.75');

const clipboard = (inner: string): Drawing => ({
  body: box(4.5, 3.5, 15, 17, 2.5),
  inner: `M9 4V6.5H15V4${inner}`,
});
export const indent = clipboard('M8.5 11H15.5M8.5 15.5H13');
export const approvedIndent = clipboard('M8.5 13.5 11 16 15.5 11');
export const newIndent = clipboard('M12 10.25V16.75M8.75 13.5H15.25');
export const issuedIndent = clipboard('M8.5 13.5H15.5M13 11 15.5 13.5 13 16');

export const documentPicture = silhouette(
  28,
  34,
  '#000000',
  'M3 0H18L28 10V31A3 3 0 0 1 25 34H3A3 3 0 0 1 0 31V3A3 3 0 0 1 3 0ZM6 9V11.5H14V9ZM6 15.5V18H22V15.5ZM6 21V23.5H22V21ZM6 26.5V29H17V26.5Z',
);
export const musicPicture = silhouette(
  55,
  55,
  '#000000',
  'M24 5H29C30 15 43 17 43 29 43 34 41 38 38 41 39 32 35 26 29 24V41C29 46 25 50 19 50 14 50 10 47 10 43 10 38 15 34 20 34 21.5 34 23 34.3 24 35Z',
);
export const playPicture = silhouette(
  55,
  55,
  '#000000',
  'M27.5 3A24.5 24.5 0 1 1 27.5 52 24.5 24.5 0 1 1 27.5 3ZM21 16.5V38.5A1.5 1.5 0 0 0 23.3 39.8L41 28.8A1.5 1.5 0 0 0 41 26.2L23.3 15.2A1.5 1.5 0 0 0 21 16.5Z',
);
