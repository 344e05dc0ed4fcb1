/** Whether two plain values, such as answers or records, hold the same. */
export const isSameData = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
