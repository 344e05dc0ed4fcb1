import type { BackCamera, Code, Symbology } from '@/platform/codeCamera';
import { symbologies } from '@/platform/symbologies';

interface Size {
  width: number;
  height: number;
}

/** The drawn frame in the middle of the camera's view. */
export const square: Size = { width: 250, height: 250 };

/** What one scanner does differently from the other. */
export interface ScannerKind {
  /** The drawn frame; a square unless given. */
  frame?: Size;
  /** Kinds of code that must be read, also where a browser has no reader of its own. */
  symbologies?: readonly Symbology[];
  /** On Android only a code whose middle lies in the drawn frame counts. */
  onlyInFrame?: boolean;
  startZoom: (camera: BackCamera) => number;
  /** The zoom after two fingers have moved apart by a factor, from the zoom at which they began. */
  pinchedZoom: (began: number, factor: number, camera: BackCamera) => number;
  /** Whether a pinch counts on all of the scanner or only where the camera's picture is free. */
  pinchOn: 'scanner' | 'picture';
}

const between = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

export const attendance: ScannerKind = {
  onlyInFrame: true,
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

/** Wide and low, as bar codes are: on a shelf one would else read the neighbour. */
export const accession: ScannerKind = {
  ...custom,
  onlyInFrame: true,
  frame: { width: 250, height: 120 },
  symbologies,
};

/** The same for labels that are met one by one: the frame only guides. */
export const label: ScannerKind = { ...accession, onlyInFrame: false };

export function liesInFrame(view: Size, frame: Size, { x, y, width, height }: Code['frame']) {
  const aside = Math.abs(x + width / 2 - view.width / 2);
  const above = Math.abs(y + height / 2 - view.height / 2);
  return aside <= frame.width / 2 && above <= frame.height / 2;
}
