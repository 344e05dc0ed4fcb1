import type { Code } from './codeCamera';
import type { Symbology } from './symbologies';

type ReadCodes = (video: HTMLVideoElement) => Promise<Code[]>;

interface Detector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string; boundingBox: Code['frame'] }[]>;
}

type DetectorKind = {
  new (options: { formats: string[] }): Detector;
  getSupportedFormats(): Promise<string[]>;
};

const browserNames: Partial<Record<Symbology, string>> = {
  code128: 'code_128',
  code39: 'code_39',
  code93: 'code_93',
  datamatrix: 'data_matrix',
  ean13: 'ean_13',
  ean8: 'ean_8',
  itf14: 'itf',
  qr: 'qr_code',
};

export const nowhere = { x: 0, y: 0, width: 0, height: 0 };

/** The browser's own reader; iPhones and Firefox have none, and some that have one know no codes. */
async function ownReader(wanted: readonly Symbology[]): Promise<ReadCodes | undefined> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: DetectorKind };
  if (!BarcodeDetector) return undefined;
  const known = await BarcodeDetector.getSupportedFormats();
  const formats = wanted.map((name) => browserNames[name] ?? name).filter((name) => known.includes(name));
  if (!formats.length) return undefined;
  const detector = new BarcodeDetector({ formats });
  return async (video) =>
    (await detector.detect(video)).map((code) => ({ value: code.rawValue, frame: code.boundingBox }));
}

/** Enough for a code on a classroom's screen, and quick on a slow phone. */
const longestSide = 800;

/** Reads QR codes. */
async function packageReader(): Promise<ReadCodes> {
  const { default: readQr } = await import('jsqr');
  const canvas = document.createElement('canvas');
  const drawing = canvas.getContext('2d', { willReadFrequently: true });
  return async (video) => {
    const { videoWidth, videoHeight } = video;
    if (!drawing || !videoWidth) return [];
    const scale = Math.min(1, longestSide / Math.max(videoWidth, videoHeight));
    canvas.width = videoWidth * scale;
    canvas.height = videoHeight * scale;
    drawing.drawImage(video, 0, 0, canvas.width, canvas.height);
    const { data, width, height } = drawing.getImageData(0, 0, canvas.width, canvas.height);
    const code = readQr(data, width, height, { inversionAttempts: 'dontInvert' });
    return code?.data ? [{ value: code.data, frame: nowhere }] : [];
  };
}

/** What reads codes from a camera's picture in this browser. */
export const codeReader = async (wanted: readonly Symbology[]) =>
  (await ownReader(wanted)) ?? packageReader();
