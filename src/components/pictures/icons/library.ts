import { box, circle, type Drawing } from './draw';

const book = (inner: string): Drawing => ({
  body: 'M7.5 3.5H19V20.5H7.5A2.5 2.5 0 0 1 5 18V6A2.5 2.5 0 0 1 7.5 3.5Z',
  inner: `M5.5 17A2.5 2 0 0 1 7.5 16H18.5${inner}`,
});
export const lentBook = book('M8.75 9.5H15.25M12.75 7 15.25 9.5 12.75 12');
export const returnedBook = book('M15.25 9.5H8.75M11.25 7 8.75 9.5 11.25 12');
export const renewed: Drawing = {
  outer: 'M4 11A8 8 0 0 1 18.5 7.25M18.75 3.5V7.5H14.75M20 13A8 8 0 0 1 5.5 16.75M5.25 20.5V16.5H9.25',
};
export const openBook: Drawing = {
  body: 'M12 6.5C10 5 6.5 4.5 3.5 5V18C6.5 17.5 10 18 12 19.5 14 18 17.5 17.5 20.5 18V5C17.5 4.5 14 5 12 6.5Z',
  inner: 'M12 7V19',
};

export const wallet: Drawing = {
  body: box(3.5, 7, 17, 13, 2.5),
  inner: 'M20 11.5H16.5A2 2 0 0 0 16.5 15.5H20',
  outer: 'M5.5 7 15.5 3.5V7',
};
export const rupee: Drawing = {
  body: circle(12, 12, 8.75),
  inner: 'M9 7.75H15M9 10.75H15M9 7.75H10.5A3 3 0 0 1 10.5 13.75H9L13.25 17',
};
