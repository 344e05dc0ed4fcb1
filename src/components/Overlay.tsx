import { Questions } from './confirm';
import { type FrameProps, OverlayFrame } from './OverlayFrame';

export type OverlayProps = Omit<FrameProps, 'above'>;

/** Under every sheet and dialog: dims the screen and holds one panel above everything. */
export function Overlay(props: OverlayProps) {
  return <OverlayFrame {...props} above={<Questions />} />;
}
