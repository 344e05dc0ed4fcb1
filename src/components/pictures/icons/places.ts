import { box, circle, type Drawing, dot, silhouette } from './draw';

export const fingerprint: Drawing = {
  body: box(3.5, 3.5, 17, 17, 5),
  inner: 'M8 15V12A4 4 0 0 1 16 12V13.5M12 11.75V13.5Q12 15.75 10.75 17M15.5 16.5 15.25 17',
};

const frame =
  'M3.5 8V6A2.5 2.5 0 0 1 6 3.5H8M16 3.5H18A2.5 2.5 0 0 1 20.5 6V8M20.5 16V18A2.5 2.5 0 0 1 18 20.5H16M8 20.5H6A2.5 2.5 0 0 1 3.5 18V16';
export const scannedPass: Drawing = { body: box(7.5, 7.5, 9, 9, 2), inner: 'M10 12H14', outer: frame };
export const scannedAsset: Drawing = { outer: `${frame}M7.5 8V16M10.5 8V16M13.5 8V16M16.5 8V16` };
export const scannedAssetActive: Drawing = {
  body: box(3.5, 3.5, 17, 17, 2.5),
  inner: 'M7.5 8V16M10.5 8V16M13.5 8V16M16.5 8V16',
};

export const hostelHouse: Drawing = {
  body: box(5, 3.5, 14, 17, 2),
  inner: `M10 20V16H14V20${dot(9, 8)}${dot(15, 8)}${dot(9, 12)}${dot(15, 12)}`,
  outer: 'M2.75 20.5H21.25',
};
export const pass: Drawing = {
  body: box(4.5, 6.5, 15, 14, 2.5),
  inner: `${circle(12, 11.75, 1.9)}M8.5 17.5A3.5 3 0 0 1 15.5 17.5`,
  outer: 'M9 2.75 12 6.5 15 2.75',
};
const doorway = 'M12 3.5H6.5A2 2 0 0 0 4.5 5.5V18.5A2 2 0 0 0 6.5 20.5H12';
export const leaving: Drawing = { outer: `${doorway}M9.5 12H20.5M17 8.5 20.5 12 17 15.5` };
export const comingBack: Drawing = { outer: `${doorway}M20.5 12H9.5M13 8.5 9.5 12 13 15.5` };

const pin = 'M12 21C8 17 5 13.75 5 10A7 7 0 0 1 19 10C19 13.75 16 17 12 21Z';
export const stop: Drawing = { body: pin, inner: circle(12, 10, 2.25) };
export const lastStop: Drawing = { body: pin, inner: 'M8.75 10 12 7 15.25 10M10 9.5V13H14V9.5' };
export const bus: Drawing = {
  body: box(4, 3.5, 16, 14.5, 3),
  inner: `M4.5 11.5H19.5M12 7V11${dot(8, 14.75)}${dot(16, 14.75)}`,
  outer: 'M7 18V20.5M17 18V20.5',
};

export const drop: Drawing = {
  body: 'M12 3C15.5 7 18.5 10.5 18.5 14.25A6.5 6.5 0 0 1 5.5 14.25C5.5 10.5 8.5 7 12 3Z',
  inner: 'M12 17.25A3 3 0 0 1 9 14.25',
};
export const crate: Drawing = {
  body: 'M12 3 20 7.25V16.75L12 21 4 16.75V7.25Z',
  inner: 'M4.5 7.5 12 11.75 19.5 7.5M12 11.75V20.5',
};
export const takenOut: Drawing = {
  body: 'M3.5 12.5H8L9.5 15H14.5L16 12.5H20.5V18A2.5 2.5 0 0 1 18 20.5H6A2.5 2.5 0 0 1 3.5 18Z',
  outer: 'M12 11V3.5M8.75 6.75 12 3.5 15.25 6.75',
};

export const roomPicture = silhouette(
  18,
  18,
  '#454E52',
  'M9 .75 17.25 7.25V17.25H.75V7.25ZM2.25 8V15.75H15.75V8L9 2.65ZM4 8.25H5.25V11.25H7.75V9.75H12.5A1.5 1.5 0 0 1 14 11.25V14.5H12.75V13H5.25V14.5H4Z',
);
