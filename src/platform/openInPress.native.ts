import { links } from './links';
import type { PageBeside } from './openInPress';

/** Phones open a page whenever they are asked to. */
export const openInPress = (): PageBeside => ({
  refused: false,
  isClosed: false,
  goTo: (url) => links.open(url),
  read: () => undefined,
  close() {},
});

/** Phones show a gateway in a web view. */
export const openForGateway = (): PageBeside | undefined => undefined;
