/** Round numbers from 0 up to the top of an axis, at most five. */
export function ticksOf(top: number): number[] {
  const least = Math.max(top, 1) / 4;
  const power = 10 ** Math.floor(Math.log10(least));
  const step = Math.max(1, ([1, 2, 5, 10].find((times) => times * power >= least) ?? 10) * power);
  return Array.from({ length: Math.floor(Math.max(top, 1) / step) + 1 }, (_, at) => at * step);
}
