import { device } from './device';
import type { Documents } from './documents';
import { files } from './files';

/** A4 in points. */
const page = { width: 595, height: 842 };

const load = () => import('expo-print');

export const documents: Documents = {
  async htmlToPdf(html) {
    return (await (await load()).printToFileAsync({ html, ...page })).uri;
  },
  /** An iPhone has no such folder: there the print dialog saves and shares. */
  async keep(uri, name) {
    if (device.isAndroid) await files.saveToDownloads({ uri, name, type: 'application/pdf' });
  },
  async printFile(uri) {
    await (await load()).printAsync({ uri });
  },
};
