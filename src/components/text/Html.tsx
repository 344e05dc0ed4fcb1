import type { TextStyle } from 'react-native';
import { plainText, textIn } from '@/basics';
import { Later } from '../page/Later';
import { Text } from './Text';

const load = () => import('./HtmlView');

/** Fetches what draws formatted text, for a screen that must go on without a connection. */
export const preloadHtml = load;

/** A tag, or a sign that only HTML knows by its name. */
const formatted = /<|&(?!(amp|lt|gt|quot|nbsp|#\d+);)/;

interface Props {
  html?: unknown;
  /** How its letters look where the text doesn't say. */
  style?: TextStyle;
}

/** Formatted text from the server. What isn't plain formatting is left out: nothing in it can run. */
export function Html({ html: given, style }: Props) {
  const html = textIn(given).trim();
  if (!html) return null;
  if (!formatted.test(html)) {
    const lines = html.split(/\r?\n/);
    return <Text style={style}>{lines.map(plainText).join('\n')}</Text>;
  }
  return <Later load={load}>{({ HtmlView }) => <HtmlView html={html} style={style} />}</Later>;
}
