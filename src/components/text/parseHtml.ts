/*
 * Parses HTML into nodes within limits on depth and number of tags, and rewrites formulas where
 * there are any.
 */
import { type ChildNode, DomHandler } from 'domhandler';
import { Parser } from 'htmlparser2';
import { keepTyped } from '@/basics';
import { writeFormulas } from './formulas';

/** More than anybody writes. What lies deeper or comes later stands there without its tags. */
const deepest = 40;
const most = 20_000;

class Handler extends DomHandler {
  private tags = 0;
  private leftOut = 0;

  override onopentag(name: string, attributes: Record<string, string>) {
    // Once a tag is left out, so is each tag inside it; `leftOut` counts those still open, so that
    // their closings don't close a kept tag.
    if (this.leftOut || this.tagStack.length > deepest || ++this.tags > most) this.leftOut++;
    else super.onopentag(name, attributes);
  }

  override onclosetag() {
    if (this.leftOut) this.leftOut--;
    else super.onclosetag();
  }
}

export function parseHtml(html: string): ChildNode[] {
  const handler = new Handler();
  new Parser(handler).end(keepTyped(html));
  if (/<math/i.test(html)) writeFormulas(handler.root.children);
  return handler.root.children;
}
