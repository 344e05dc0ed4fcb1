/** Opens the browser's print dialog, which also saves as PDF. The page's own scripts never run. */
export function printPage(page: Blob): Promise<void> {
  return new Promise((resolve, reject) => {
    const frame = document.createElement('iframe');
    const address = URL.createObjectURL(page);
    frame.setAttribute('sandbox', 'allow-same-origin allow-modals');
    frame.style.cssText = 'position:fixed;width:0;height:0;border:0';
    frame.onload = () => {
      try {
        const sheet = frame.contentWindow;
        if (!sheet) throw new Error('The browser shows no print dialog');
        sheet.onafterprint = () => {
          frame.remove();
          URL.revokeObjectURL(address);
        };
        sheet.focus();
        sheet.print();
        resolve();
      } catch (problem) {
        frame.remove();
        reject(problem);
      }
    };
    frame.src = address;
    document.body.append(frame);
  });
}
