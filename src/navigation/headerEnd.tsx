import type { ReactNode } from 'react';
import type { Header } from './routes';

let drawBell: () => ReactNode = () => null;

/** The bell belongs to the notifications, which lie above the navigation. */
export const knowBell = (draw: () => ReactNode) => {
  drawBell = draw;
};

/** For a header with more than the bell at its end. */
export const Bell = () => drawBell();

/** What stands at the right end of a header. */
export const bellOr = ({ bell, right }: Header) => (bell ? drawBell() : right?.());
