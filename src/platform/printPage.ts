/** The document's own scripts never run. Without margins of the page browsers print no head line of their own. */
const head = `<!doctype html><meta charset="utf-8"><meta http-equiv="Content-Security-Policy" content="script-src 'none'">
<style>@page { margin: 0 } @media print { body { margin: 0; padding: 12mm; -webkit-box-decoration-break: clone; box-decoration-break: clone } }</style>`;

/** Fills a window just opened with a document, and opens the print dialog there, which also saves it as PDF. */
export function printPage(sheet: Window, html: string, name: string): void {
  sheet.opener = null;
  sheet.document.open();
  sheet.document.write(head + html);
  sheet.document.title = name;
  sheet.addEventListener('load', () => sheet.print());
  sheet.document.close();
}
