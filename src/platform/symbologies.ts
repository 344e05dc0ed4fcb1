/** The kinds of code that the camera reads. */
export const symbologies = [
  'code128',
  'code39',
  'code93',
  'codabar',
  'ean13',
  'ean8',
  'itf14',
  'upc_e',
  'upc_a',
  'qr',
  'pdf417',
  'aztec',
  'datamatrix',
] as const;

export type Symbology = (typeof symbologies)[number];
