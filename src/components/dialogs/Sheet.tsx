/*
 * Gives callers two ready-made panels that fill themselves by calling `WrapperComponent`: one
 * slides up from the bottom, the other fills the height and can hold its content back behind a
 * spinner.
 */
import { type ReactNode, useEffect, useState } from 'react';
import type { ModalProps, StyleProp, ViewStyle } from 'react-native';
import { Spinner } from '../page/Spinner';
import { Overlay } from './Overlay';
import { SlidingSheet } from './SlidingSheet';

export interface BottomSheetProps {
  open: boolean;
  close?: () => void;
  WrapperComponent: () => ReactNode;
}

export function BottomSheet({ open, close, WrapperComponent }: BottomSheetProps) {
  return (
    <SlidingSheet open={open} onClose={close} style={{ width: '98%' }} contentStyle={{ paddingTop: 20 }}>
      {WrapperComponent()}
    </SlidingSheet>
  );
}

export interface SheetProps {
  open: boolean;
  /** Called by the back button, which does nothing without it. */
  close?: () => void;
  animationType?: ModalProps['animationType'];
  sheetSize?: StyleProp<ViewStyle>;
  /**
   * Called as a plain function, and only once `ready`, so a hook used directly in it would change
   * the order of hooks between renders.
   */
  WrapperComponent?: () => ReactNode;
}

export function Sheet({ open, close, animationType = 'none', sheetSize, WrapperComponent }: SheetProps) {
  // Opened together with its screen, the panel stands before its heavy content is drawn.
  const [ready, setReady] = useState(false);
  // Runs while closed too, and `ready` never turns false again: opened 300 ms or more after
  // mounting, a sheet has its content at once.
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), 300);
    return () => clearTimeout(timer);
  }, [open]);

  return (
    <Overlay
      open={open}
      onClose={close}
      animationType={animationType}
      style={[{ width: '98%', height: '100%', borderRadius: 10 }, sheetSize]}
      contentStyle={!ready && { padding: 40 }}
    >
      {ready ? WrapperComponent?.() : <Spinner large />}
    </Overlay>
  );
}
