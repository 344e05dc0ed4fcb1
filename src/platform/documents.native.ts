import { device } from './device';
import type { Documents } from './documents';
import { files } from './files';

/** A4 in points. */
const page = { width: 595, height: 842 };

const load = () => import('expo-print');

const startOfPage = /^(\s|<!--.*?-->)*(<!doctype[^>]*>)?/is;
const noScripts = `<meta http-equiv="Content-Security-Policy" content="script-src 'none'; frame-src 'none'">`;

/** An iPhone would run the scripts of a page while it is printed. Before its doctype, the rule would change its looks. */
const sheet = (html: string) => ({ html: html.replace(startOfPage, `$&${noScripts}`), ...page });

export const documents: Documents = {
  async htmlToPdf(html) {
    return (await (await load()).printToFileAsync(sheet(html))).uri;
  },
  /** An iPhone has no such folder: there the print dialog saves and shares. */
  async keep(uri, name) {
    if (!device.isAndroid) return undefined;
    await files.saveToDownloads({ uri, name, type: 'application/pdf' });
    return `Download/${name}`;
  },
  async printFile(uri) {
    await (await load()).printAsync({ uri });
  },
};
