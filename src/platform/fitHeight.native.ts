/** Phones do so by themselves. */
export function fitHeight(_field: unknown): void {}
