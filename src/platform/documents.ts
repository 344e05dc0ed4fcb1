import { files } from '@/platform/files';
import { keepFile, readFile } from './pageFiles';
import { printPage } from './printPage';

export interface Documents {
  /** Makes a document in the cache folder that `PdfView` shows and `files` saves. */
  htmlToPdf(html: string): Promise<string>;
  /** Puts a document into the device's download folder, where it has one. */
  keep(uri: string, name: string): Promise<void>;
  print(html: string): Promise<void>;
  printFile(uri: string): Promise<void>;
  /** Offers the file to the other applications of the device. */
  share(uri: string): Promise<void>;
}

const standIn = { printed: [] as string[], shared: [] as string[] };

const pageOf = (html: string) => new File([html], 'document.html', { type: 'text/html;charset=utf-8' });

/** A browser makes no PDF file by itself: the document stays a page, which its print dialog saves as PDF. */
export const documents: Documents & { standIn: typeof standIn } = {
  /** For tests: what was printed and shared. */
  standIn,

  async htmlToPdf(html) {
    return keepFile(pageOf(html));
  },

  /** A browser downloads nothing that isn't asked for. */
  async keep() {},

  async print(html) {
    if (typeof document === 'undefined') standIn.printed.push(html);
    else await printPage(pageOf(html));
  },

  async printFile(uri) {
    if (typeof document === 'undefined') {
      standIn.printed.push(uri);
      return;
    }
    const content = await readFile(uri);
    if (content.type.startsWith('text/html')) await printPage(content);
    else window.open(uri, '_blank', 'noopener');
  },

  async share(uri) {
    if (typeof document === 'undefined') {
      standIn.shared.push(uri);
      return;
    }
    const content = await readFile(uri);
    const name = content instanceof File ? content.name : 'document';
    const file = new File([content], name, { type: content.type });
    if (navigator.canShare?.({ files: [file] })) await navigator.share({ files: [file] });
    else await files.saveToDownloads({ uri, name, type: content.type });
  },
};
