import { type ReactNode, useEffect } from 'react';
import { Keyboard } from 'react-native';
import { FrontLayer } from '@/platform/FrontLayer';
import { useInView } from '../page/useInView';
import { Notices } from './NoticeHost';

/** Holds a screen that no dialog may cover. The dialogs come back as they were left, with all that was typed. */
export function InFront({ children }: { children: ReactNode }) {
  const inView = useInView();
  useEffect(() => {
    if (inView) Keyboard.dismiss();
  }, [inView]);
  if (!inView) return null;
  return (
    <FrontLayer>
      {children}
      <Notices />
    </FrontLayer>
  );
}
