/** The HTTP client isn't needed to draw the first screen, so it comes after that. */
export const loadHttp = () => import('./http');
