import { SvgIcon } from '../pictures/SvgIcon';
import { colors } from '../theme';
import { shareOf } from './shares';

export interface DonutProps {
  slices: { value: number; color: string }[];
  size?: number;
}

/** A circle of this radius is 100 long, so that a slice is as long as its percentage. */
const radius = 50 / Math.PI;
const circle = (more: string) =>
  `<circle cx="20" cy="20" r="${radius}" fill="none" stroke-width="6" transform="rotate(-90 20 20)" ${more}/>`;

/** The parts of a whole as a ring alone. What they are and how many stands beside it. */
export function Donut({ slices, size = 112 }: DonutProps) {
  const sum = slices.reduce((all, { value }) => all + value, 0);
  let start = 0;
  const arcs = slices.map(({ value, color }) => {
    const length = shareOf(value, sum) * 100;
    const arc = `stroke="${color}" stroke-dasharray="${length} ${100 - length}" stroke-dashoffset="${-start}"`;
    start += length;
    return circle(arc);
  });
  const ring = circle(`stroke="${colors.line}"`) + arcs.join('');
  return (
    <SvgIcon size={size} xml={`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">${ring}</svg>`} />
  );
}
