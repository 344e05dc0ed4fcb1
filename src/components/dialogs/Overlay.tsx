import { type FrameProps, OverlayFrame } from './OverlayFrame';
import { Questions } from './Questions';

export type OverlayProps = Omit<FrameProps, 'above'>;

/** Under every sheet and dialog: dims the screen and holds one panel above everything. */
export function Overlay(props: OverlayProps) {
  return <OverlayFrame {...props} above={<Questions />} />;
}
