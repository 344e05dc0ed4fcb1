import { keepFile, readFile } from './pageFiles';
import { printPage } from './printPage';

export interface Documents {
  /** Makes a document in the cache folder that `PdfView` shows and `files` saves. */
  htmlToPdf(html: string): Promise<string>;
  /** Puts a document into the device's download folder, where it has one, and tells where it is. */
  keep(uri: string, name: string): Promise<string | undefined>;
  /** Prints it, or saves it under this name where the print dialog does that. */
  printFile(uri: string, name: string): Promise<void>;
}

const standIn = { printed: [] as string[] };

const pageOf = (html: string) => new File([html], 'document.html', { type: 'text/html;charset=utf-8' });

/** A browser makes no PDF file by itself: the document stays a page, which its print dialog saves as PDF. */
export const documents: Documents & { standIn: typeof standIn } = {
  /** For tests: what was printed. */
  standIn,

  async htmlToPdf(html) {
    return keepFile(pageOf(html));
  },

  /** A browser downloads nothing that isn't asked for. */
  keep: async () => undefined,

  /** Phones' browsers print whole pages only, and open one only in the press itself. */
  async printFile(uri, name) {
    if (typeof document === 'undefined') {
      standIn.printed.push(uri);
      return;
    }
    const sheet = window.open('', '_blank');
    if (!sheet) throw new Error('The browser opened no page to print from');
    const content = await readFile(uri);
    if (content.type.startsWith('text/html')) printPage(sheet, await content.text(), name);
    else sheet.location.replace(uri);
  },
};
