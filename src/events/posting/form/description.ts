import { escapeHtml, unescapeHtml } from '@/basics';

/** What reads as an address of the web, also without "https://". */
const address = /((?:https?:\/\/)?[\w-]+(?:\.[\w-]+)+\.?(?::\d+)?(?:\/\S*)?)/i;

const link = (text: string) => {
  const target = /^https?:\/\//i.test(text) ? text : `http://${text}`;
  return `<a href="${escapeHtml(target)}">${escapeHtml(text)}</a>`;
};

/** A typed description as the portal keeps it: HTML with links and line breaks. */
export const toHtml = (text: string) =>
  text
    .split(address)
    .map((part, at) => (at % 2 ? link(part) : escapeHtml(part)))
    .join('')
    .replace(/\r?\n/g, '<br>');

/** Only what HTML knows is markup: "<your name>" is what somebody typed. */
const tag =
  /<\/?(?:a|b|big|blockquote|br|center|code|div|em|font|h[1-6]|hr|i|img|li|ol|p|pre|s|small|span|strike|strong|sub|sup|table|tbody|td|th|thead|tr|u|ul)(?:\s[^>]*)?\/?>/gi;
const lineEnd = /<br\s*\/?>(?:\r?\n)?|<\/(?:p|div|li|h[1-6]|tr)>(?:\r?\n)?(?=.)/gi;

/** A stored description to be typed on: its lines, without their looks. */
export const toPlainLines = (html: string) => unescapeHtml(html.replace(lineEnd, '\n').replace(tag, ''));
