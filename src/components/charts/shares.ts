/** The part that a number is of a whole; none of nothing. Numbers may come as texts. */
export function shareOf(value: unknown, whole: unknown): number {
  const share = Number(value ?? 0) / Number(whole ?? 0);
  return Number.isFinite(share) ? share : 0;
}

export function percentText(share: number): string {
  const percent = Math.round(share * 100);
  return share > 0 && percent === 0 ? '< 1%' : `${percent}%`;
}
