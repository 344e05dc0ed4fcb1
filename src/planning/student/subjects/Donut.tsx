import { SvgIcon } from '@/components/SvgIcon';
import { colors } from '@/components/theme';

interface Slice {
  value: number;
  color: string;
}

/** A circle of this radius is 100 long, so that a slice is as long as its percentage. */
const radius = 50 / Math.PI;
const circle = (stroke: string) =>
  `<circle cx="20" cy="20" r="${radius}" fill="none" stroke-width="7" transform="rotate(-90 20 20)" ${stroke}/>`;

/** The parts of a whole as a ring. What they are and how many stands beside it. */
export function Donut({ slices, size = 112 }: { slices: Slice[]; size?: number }) {
  const sum = slices.reduce((total, { value }) => total + value, 0);
  let start = 0;
  const arcs = slices.map(({ value, color }) => {
    const length = sum > 0 ? (value / sum) * 100 : 0;
    const arc = circle(
      `stroke="${color}" stroke-dasharray="${length} ${100 - length}" stroke-dashoffset="${-start}"`,
    );
    start += length;
    return arc;
  });
  const ring = circle(`stroke="${colors.line}"`) + arcs.join('');
  return (
    <SvgIcon size={size} xml={`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">${ring}</svg>`} />
  );
}
