import { Later } from '../page/Later';

const load = () => import('./HtmlView');

/** Formatted text from the server. What isn't plain formatting is left out: nothing in it can run. */
export function Html({ html }: { html?: string | null }) {
  if (!html) return null;
  return <Later load={load}>{({ HtmlView }) => <HtmlView html={html} />}</Later>;
}
