import type { Code } from './codeCamera';
import { symbologies as all, type Symbology } from './symbologies';

type ReadCodes = (video: HTMLVideoElement) => Promise<Code[]>;

interface Detector {
  detect(
    picture: HTMLVideoElement,
  ): Promise<{ rawValue: string; format: string; boundingBox: Code['frame'] }[]>;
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

/** Twelve digits are printed where thirteen are read that begin with 0; phones give those too. */
const asPrinted = (text: string, isEan13: boolean) =>
  isEan13 && text.length === 13 ? text.replace(/^0/, '') : text;

/** What is aimed at comes before its neighbours. */
function nearestFirst(codes: Code[], width: number, height: number): Code[] {
  const distance = ({ frame }: Code) =>
    Math.hypot(frame.x + frame.width / 2 - width / 2, frame.y + frame.height / 2 - height / 2);
  return codes.sort((one, other) => distance(one) - distance(other));
}

/** The browser's own reader; iPhones and Firefox have none, and some that have one know no codes. */
async function ownReader(wanted: readonly Symbology[], needsAll: boolean): Promise<ReadCodes | undefined> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: DetectorKind };
  if (!BarcodeDetector) return undefined;
  const known = await BarcodeDetector.getSupportedFormats();
  const readable = wanted.map((name) => browserNames[name] ?? name).filter((name) => known.includes(name));
  if (!readable.length || (needsAll && readable.length < wanted.length)) return undefined;
  const detector = new BarcodeDetector({ formats: readable });
  return async (video) => {
    const codes = (await detector.detect(video)).map(({ rawValue, format, boundingBox }) => ({
      value: asPrinted(rawValue, format === 'ean_13'),
      frame: boundingBox,
    }));
    return nearestFirst(codes, video.videoWidth, video.videoHeight);
  };
}

/** The part of the camera's picture that a reader needs. */
function pictureOf(longestSide: number) {
  const canvas = document.createElement('canvas');
  const drawing = canvas.getContext('2d', { willReadFrequently: true });
  return (video: HTMLVideoElement): ImageData | undefined => {
    const { videoWidth, videoHeight } = video;
    if (!drawing || !videoWidth) return undefined;
    const scale = Math.min(1, longestSide / Math.max(videoWidth, videoHeight));
    canvas.width = videoWidth * scale;
    canvas.height = videoHeight * scale;
    drawing.drawImage(video, 0, 0, canvas.width, canvas.height);
    return drawing.getImageData(0, 0, canvas.width, canvas.height);
  };
}

async function qrReader(): Promise<ReadCodes> {
  const { default: readQr } = await import('jsqr');
  const look = pictureOf(800);
  return async (video) => {
    const { data, width, height } = look(video) ?? {};
    const code = data && readQr(data, width ?? 0, height ?? 0, { inversionAttempts: 'dontInvert' });
    return code?.data ? [{ value: code.data, frame: nowhere }] : [];
  };
}

const formats = {
  code128: 'Code128',
  code39: 'Code39',
  code93: 'Code93',
  codabar: 'Codabar',
  ean13: 'EAN13',
  ean8: 'EAN8',
  itf14: 'ITF',
  upc_e: 'UPCE',
  upc_a: 'UPCA',
  qr: 'QRCode',
  pdf417: 'PDF417',
  aztec: 'Aztec',
  datamatrix: 'DataMatrix',
} as const satisfies Record<Symbology, string>;

function frameAround(corners: { x: number; y: number }[]): Code['frame'] {
  const [across, down] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
  const [x, y] = [Math.min(...across), Math.min(...down)];
  return { x, y, width: Math.max(...across) - x, height: Math.max(...down) - y };
}

/** Reads bar codes too: far larger, so only for scanners that need them. */
async function barCodeReader(wanted: readonly Symbology[]): Promise<ReadCodes> {
  const [{ prepareZXingModule, readBarcodes }, { default: file }] = await Promise.all([
    import('zxing-wasm/reader'),
    import('zxing-wasm/reader/zxing_reader.wasm?url'),
  ]);
  // It would fetch this from elsewhere.
  await prepareZXingModule({ overrides: { locateFile: () => file }, fireImmediately: true });
  const look = pictureOf(1280);
  return async (video) => {
    const picture = look(video);
    if (!picture) return [];
    const found = await readBarcodes(picture, { formats: wanted.map((name) => formats[name]) });
    const codes = found
      .filter(({ text }) => text)
      .map(({ text, format, position }) => ({
        value: asPrinted(text, format === 'EAN13' || format === 'UPCA'),
        frame: frameAround(Object.values(position)),
      }));
    return nearestFirst(codes, picture.width, picture.height);
  };
}

/**
 * What reads codes from a camera's picture in this browser. Without a list of kinds it reads what the browser can, and QR
 * codes everywhere.
 */
export const codeReader = async (wanted?: readonly Symbology[]) =>
  (await ownReader(wanted ?? all, wanted !== undefined)) ?? (wanted ? barCodeReader(wanted) : qrReader());
