import { type ReactNode, useEffect } from 'react';
import { endNoticesExceptOn } from '@/basics';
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
export function FullPage({ open, title, onClose, children }: FullPageProps) {
  useEffect(() => {
    // What waits on the screen to be closed would lie over the page.
    if (open) endNoticesExceptOn('');
  }, [open]);
  return (
    <Overlay open={open} onClose={onClose} place="page" label={title} ownScroll>
      <HeaderBar title={title} onBack={onClose} />
      {children}
    </Overlay>
  );
}
