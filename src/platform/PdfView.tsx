/*
 * Shows a PDF in a browser by drawing its pages on canvases, and tells beforehand whether a file
 * can be opened. The file is read first; an HTML answer goes into an iframe, anything else to
 * pdf.js. Every failure ends as `protected` or `damaged`. One abort signal for each `uri` ties the
 * waiting steps to the component, so that a late result is dropped once the address changes or the
 * view is gone.
 */
import { useEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { readFile } from './pageFiles';
import { type PdfProblem, problemOfBytes } from './pdfProblem';

export type { PdfProblem };

export interface PdfViewProps {
  uri: string;
  style?: StyleProp<ViewStyle>;
  onError?(problem: PdfProblem): void;
}

const isPage = (content: Blob) => content.type.startsWith('text/html');

/** The library's build for older browsers, which older iPhones need. */
async function openPdf(content: Blob) {
  const [pdf, worker] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url'),
  ]);
  // The worker's address has to be set before `getDocument`, which starts the worker.
  pdf.GlobalWorkerOptions.workerSrc = worker.default;
  return pdf.getDocument({ data: await content.arrayBuffer(), isEvalSupported: false }).promise;
}

const problemOf = (failure: unknown): PdfProblem =>
  failure instanceof Error && failure.name === 'PasswordException' ? 'protected' : 'damaged';

export async function checkPdf(uri: string): Promise<'fine' | PdfProblem> {
  try {
    const content = await readFile(uri);
    if (isPage(content)) return 'fine';
    // Without a DOM the file isn't opened by pdf.js; its bytes alone are judged.
    if (typeof document === 'undefined') return problemOfBytes(new Uint8Array(await content.arrayBuffer()));
    const opened = await openPdf(content);
    // Opening was the whole test, so the document and its worker's memory are given back at once.
    await opened.loadingTask.destroy();
    return 'fine';
  } catch (failure) {
    return problemOf(failure);
  }
}

/** Puts the document's pages into the frame; each is drawn when it scrolls near the window. */
async function showPdf(frame: HTMLElement, uri: string, closed: AbortSignal): Promise<void> {
  const content = await readFile(uri);
  // The view may have closed or changed its address during the read; going on would overwrite the
  // newer content.
  if (closed.aborted) return;
  if (isPage(content)) {
    const page = document.createElement('iframe');
    // An empty `sandbox` grants nothing: the page's scripts don't run and its forms can't be sent.
    page.setAttribute('sandbox', '');
    page.title = 'Document';
    page.style.cssText = 'width:100%;height:100%;border:0';
    page.srcdoc = await content.text();
    frame.replaceChildren(page);
    return;
  }

  const opened = await openPdf(content);
  if (closed.aborted) return opened.loadingTask.destroy();
  // The first page lends its proportions to all canvases, so that they have a height to scroll
  // through before they are drawn; `draw` then sets each page's own.
  const first = (await opened.getPage(1)).getViewport({ scale: 1 });
  const numbers = new Map<Element, number>();

  const draw = async (canvas: HTMLCanvasElement, number: number) => {
    const page = await opened.getPage(number);
    const natural = page.getViewport({ scale: 1 });
    // A page 600 wide on a canvas of 900 CSS pixels at a pixel ratio of 3 gives 1.5 * 2 = 3, thus
    // a bitmap 1800 wide. The cap of 2 limits the memory for each page.
    const scale = (canvas.clientWidth / natural.width) * Math.min(window.devicePixelRatio, 2);
    const viewport = page.getViewport({ scale });
    canvas.width = viewport.width;
    canvas.height = viewport.height;
    canvas.style.aspectRatio = `${natural.width} / ${natural.height}`;
    const canvasContext = canvas.getContext('2d');
    if (canvasContext) await page.render({ canvasContext, viewport }).promise;
  };

  // The margin of 100% counts a page as visible one frame height before it scrolls in.
  const watcher = new IntersectionObserver(
    (entries) => {
      for (const { isIntersecting, target } of entries) {
        const number = numbers.get(target);
        if (!isIntersecting || !number) continue;
        // Each page is drawn once; later scrolling finds it finished.
        watcher.unobserve(target);
        // A page that can't be drawn stays blank and the others go on; `onError` isn't told.
        draw(target as HTMLCanvasElement, number).catch(() => {});
      }
    },
    { root: frame, rootMargin: '100%' },
  );
  closed.addEventListener('abort', () => {
    watcher.disconnect();
    opened.loadingTask.destroy();
  });

  const pages = Array.from({ length: opened.numPages }, (_, index) => {
    const canvas = document.createElement('canvas');
    canvas.setAttribute('role', 'img');
    canvas.setAttribute('aria-label', `Page ${index + 1}`);
    canvas.style.cssText = 'display:block;width:100%;margin-bottom:8px;background:#fff';
    canvas.style.aspectRatio = `${first.width} / ${first.height}`;
    numbers.set(canvas, index + 1);
    return canvas;
  });
  frame.replaceChildren(...pages);
  for (const page of pages) watcher.observe(page);
}

export function PdfView({ uri, style, onError }: PdfViewProps) {
  const frame = useRef<HTMLDivElement>(null);
  // Holds the latest callback, so that a new `onError` doesn't load the file again: the effect
  // below depends on `uri` alone.
  const report = useRef(onError);
  useEffect(() => {
    report.current = onError;
  });

  useEffect(() => {
    const closing = new AbortController();
    const tell = (problem: PdfProblem) => {
      if (!closing.signal.aborted) report.current?.(problem);
    };
    if (frame.current && typeof document !== 'undefined') {
      showPdf(frame.current, uri, closing.signal).catch((failure) => tell(problemOf(failure)));
    } else {
      checkPdf(uri).then((answer) => answer !== 'fine' && tell(answer));
    }
    return () => closing.abort();
  }, [uri]);

  return (
    <View style={[{ flex: 1 }, style]}>
      {typeof document === 'undefined' ? null : (
        <section
          ref={frame}
          aria-label="Document"
          // biome-ignore lint/a11y/noNoninteractiveTabindex: whoever has no mouse scrolls it by the keys.
          tabIndex={0}
          style={{ position: 'absolute', inset: 0, overflow: 'auto' }}
        />
      )}
    </View>
  );
}
