/** "50", but "33.33". */
export const percentText = (value: number) => (Number.isInteger(value) ? String(value) : value.toFixed(2));
