/** Round numbers along an axis, about five. It begins at 0, or below where something was taken away. */
export function ticksOf(top: number, bottom = 0): number[] {
  const least = Math.max(top - bottom, 1) / 4;
  const power = 10 ** Math.floor(Math.log10(least));
  const step = Math.max(1, ([1, 2, 5, 10].find((times) => times * power >= least) ?? 10) * power);
  const [first, last] = [Math.ceil(bottom / step), Math.floor(Math.max(top, 1) / step)];
  return Array.from({ length: last - first + 1 }, (_, at) => (first + at) * step);
}
