import type { BackCamera, Code } from '@/platform/codeCamera';

/** What one scanner does differently from the other. */
export interface ScannerKind {
  /** On Android only a code that lies wholly in this square of the window counts. */
  acceptanceSquare?: (window: { width: number; height: number }) => Square;
  startZoom: (camera: BackCamera) => number;
  /** The zoom after two fingers have moved apart by a factor, from the zoom at which they began. */
  pinchedZoom: (began: number, factor: number, camera: BackCamera) => number;
  /** Whether a pinch counts on all of the scanner or only where the camera's picture is free. */
  pinchOn: 'scanner' | 'picture';
}

export interface Square {
  left: number;
  top: number;
  side: number;
}

const between = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

export const attendance: ScannerKind = {
  acceptanceSquare: ({ width, height }) => ({
    left: (width - 200) / 1.5,
    top: (height - 200) / 2.7,
    side: 200,
  }),
  startZoom: ({ neutralZoom = 1 }) => neutralZoom,
  pinchedZoom: (began, factor, { minimumZoom = 1, maximumZoom = 10 }) =>
    between(minimumZoom, began * factor, maximumZoom),
  pinchOn: 'scanner',
};

/** Spreads a pinch from 1 to 10 over the whole range of the camera. */
export const custom: ScannerKind = {
  startZoom: () => 1,
  pinchedZoom: (began, factor, { minimumZoom = 1, maximumZoom = 10 }) =>
    minimumZoom + ((between(1, began * factor, 10) - 1) * (maximumZoom - minimumZoom)) / 9,
  pinchOn: 'picture',
};

export const liesIn = ({ left, top, side }: Square, { x, y, width, height }: Code['frame']) =>
  x >= left && x + width <= left + side && y >= top && y + height <= top + side;
