import { codeReader } from './codeReader';

afterEach(() => {
  Reflect.deleteProperty(globalThis, 'BarcodeDetector');
});

test('a browser gives the code that is aimed at first, as it is printed', async () => {
  const at = (rawValue: string, x: number, format = 'code_128') => ({
    rawValue,
    format,
    boundingBox: { x, y: 300, width: 100, height: 60 },
  });
  class BarcodeDetector {
    static getSupportedFormats = async () => ['code_128', 'ean_13'];
    detect = async () => [
      at('neighbour', 100),
      at('0012345678905', 600, 'ean_13'),
      at('4006381333931', 900, 'ean_13'),
    ];
  }
  Object.assign(globalThis, { BarcodeDetector });
  const read = await codeReader(['code128', 'ean13']);
  const codes = await read({ videoWidth: 1280, videoHeight: 720 } as HTMLVideoElement);
  expect(codes.map(({ value }) => value)).toEqual(['012345678905', '4006381333931', 'neighbour']);
});
