import { box, circle, type Drawing, dot } from './draw';

const person = `${circle(9.5, 7.5, 3.75)}M3 20A6.5 6 0 0 1 16 20Z`;
export const present: Drawing = { body: person, outer: 'M15.5 11 17.5 13 21.5 8.5' };
export const absent: Drawing = { body: person, outer: 'M16.75 8.5 21.25 13M21.25 8.5 16.75 13' };
export const removed: Drawing = { body: person, outer: 'M16.5 10.75H21.5' };
export const mentees: Drawing = {
  body: person,
  outer: 'M15.5 3.9A3.75 3.75 0 0 1 15.5 11.1M17.5 14.25A6.5 6 0 0 1 21.5 20',
};
export const talk: Drawing = {
  body: 'M5.5 3.5H14A2 2 0 0 1 16 5.5V11A2 2 0 0 1 14 13H9L5.5 16V13A2 2 0 0 1 3.5 11V5.5A2 2 0 0 1 5.5 3.5Z',
  inner: 'M7 8.25H12.5',
  outer: 'M19 8.5A2 2 0 0 1 20.5 10.5V16A2 2 0 0 1 18.5 18V20.75L15.25 18H12',
};
export const tiles: Drawing = {
  body: `${box(3.5, 3.5, 7, 9, 1.5)}${box(13.5, 3.5, 7, 5, 1.5)}${box(3.5, 15.5, 7, 5, 1.5)}${box(13.5, 11.5, 7, 9, 1.5)}`,
};

export const organisation: Drawing = {
  body: box(3.5, 7.5, 11, 13, 2),
  inner: `${dot(7, 12)}${dot(11, 12)}${dot(7, 16)}${dot(11, 16)}`,
  outer: 'M14.5 3.5H20.5V9.5M20.5 3.5 14.5 9.5',
};
export const medal: Drawing = {
  body: circle(12, 9.5, 6),
  inner: 'M9.75 9.75 11.4 11.4 14.5 8',
  outer: 'M8.25 14.5 7 21 12 18.5 17 21 15.75 14.5',
};
export const gift: Drawing = {
  body: `${box(3.5, 8, 17, 4, 1)}M5 12H19V18.5A2 2 0 0 1 17 20.5H7A2 2 0 0 1 5 18.5Z`,
  inner: 'M12 8.5V20',
  outer: 'M12 8C9 8 7 7 7 5.25 7 2.5 11 2.5 12 8 13 2.5 17 2.5 17 5.25 17 7 15 8 12 8Z',
};
