export { Donut, type DonutProps } from './Donut';
export { type Figure, Figures, type FiguresProps } from './Figures';
export { Ring, type RingProps, type Slice } from './Ring';
export { ShareBar, type ShareBarProps } from './ShareBar';
