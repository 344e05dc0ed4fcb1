import type { ReactNode } from 'react';
import { Overlay } from '../dialogs/Overlay';
import { HeaderBar } from './HeaderBar';

export interface FullPageProps {
  open: boolean;
  title: string;
  onClose: () => void;
  /** A `Screen`. */
  children: ReactNode;
}

/** A page that a screen opens over itself, for what is looked at and left again: a file, a lecture's polls. */
export const FullPage = ({ open, title, onClose, children }: FullPageProps) => (
  <Overlay open={open} onClose={onClose} place="page" label={title} ownScroll>
    <HeaderBar title={title} onBack={onClose} />
    {children}
  </Overlay>
);
