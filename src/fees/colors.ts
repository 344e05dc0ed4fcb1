/** White words read well on each of them. */
const palette = ['#2b4fd8', '#0f766e', '#7c3aed', '#92400e', '#be185d', '#3f6212'] as const;

/** Tells apart what stands side by side, such as bank accounts or installments. */
export const colorAt = (place: number): string => palette[Math.abs(place) % palette.length] ?? palette[0];
