import { colors } from '../../theme';

/**
 * One drawing on a grid of 24 by 24, as path data. `body` is what a filled icon fills, `inner` lies
 * on the body and turns white there, `outer` stands beside it.
 */
export type Drawing = { body?: string; inner?: string; outer?: string };

const picture = (color: string, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24"><g fill="none" stroke="${color}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round">${shapes}</g></svg>`;

const path = (data = '', look = '') => (data ? `<path${look} d="${data}"/>` : '');

export const outline = ({ body = '', inner = '', outer = '' }: Drawing, color: string = colors.quiet) =>
  picture(color, path(body + inner + outer));

export const filled = ({ body, inner, outer }: Drawing, color: string = colors.blue) =>
  picture(color, path(body, ` fill="${color}"`) + path(outer) + path(inner, ` stroke="${colors.white}"`));

/** A picture in one colour with its own size. */
export const silhouette = (width: number, height: number, color: string, path: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><path fill="${color}" fill-rule="evenodd" d="${path}"/></svg>`;

export const box = (x: number, y: number, width: number, height: number, corner: number) => {
  const arc = (dx: number, dy: number) => `a${corner} ${corner} 0 0 1 ${dx} ${dy}`;
  const [w, h] = [width - 2 * corner, height - 2 * corner];
  return `M${x + corner} ${y}h${w}${arc(corner, corner)}v${h}${arc(-corner, corner)}h${-w}${arc(-corner, -corner)}v${-h}${arc(corner, -corner)}Z`;
};

export const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 1 ${2 * radius} 0a${radius} ${radius} 0 1 1 ${-2 * radius} 0Z`;

export const dot = (x: number, y: number) => `M${x} ${y}h.01`;
