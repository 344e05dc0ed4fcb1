import { box, type Drawing, dot } from './draw';

const calendar = (inner: string): Drawing => ({
  body: box(3.5, 5, 17, 15.5, 2.5),
  inner: `M4 9.5H20${inner}`,
  outer: 'M8 2.75V5M16 2.75V5',
});

export const plainCalendar = calendar('');
export const lectures = calendar(`M7.5 13H12M7.5 16.75H10${dot(16.25, 13)}${dot(16.25, 16.75)}`);
export const ticked = calendar('M8.5 15 11 17.25 15.5 12.75');
export const due = calendar(`M12 12.25V15${dot(12, 17.5)}`);
export const lent = calendar('M8.5 15H15.5M13 12.5 15.5 15 13 17.5');
export const handedBack = calendar('M15.5 15H8.5M11 12.5 8.5 15 11 17.5');

export const timed: Drawing = {
  outer:
    'M20.5 10V7.5A2.5 2.5 0 0 0 18 5H6A2.5 2.5 0 0 0 3.5 7.5V18A2.5 2.5 0 0 0 6 20.5H10M3.5 9.5H12M8 2.75V5M16 2.75V5M12.25 16.75A4.5 4.5 0 1 1 21.25 16.75 4.5 4.5 0 1 1 12.25 16.75ZM16.75 14.5V16.75L18.25 17.75',
};

export const suitcase: Drawing = {
  body: box(3.5, 7.5, 17, 12.5, 2.5),
  inner: 'M4 13H10M14 13H20M10 11.5H14V14.5H10Z',
  outer: 'M8.5 7.5V6A2.5 2.5 0 0 1 11 3.5H13A2.5 2.5 0 0 1 15.5 6V7.5',
};
