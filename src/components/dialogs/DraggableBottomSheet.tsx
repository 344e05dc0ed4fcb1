/*
 * Wraps SlidingSheet so that a parent opens and closes it through a ref instead of a prop. Both
 * handle methods and the sheet's own closing set the same open state.
 */
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { SlidingSheet } from './SlidingSheet';

export interface DraggableBottomSheetHandle {
  openBottomSheet: () => void;
  closeBottomSheet: () => void;
}

export interface DraggableBottomSheetProps {
  ref?: Ref<DraggableBottomSheetHandle>;
  height?: number;
  closeOnPressMask?: boolean;
  /**
   * Passed on as the sheet's onClosed, not its onClose, which is taken up by resetting the state
   * here.
   */
  onClose?: () => void;
  /**
   * Comes after the padding of 20 in the style list, so it can override it.
   */
  bSConatiner?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Keeps its own open state: `sheet.current.openBottomSheet()`. */
export function DraggableBottomSheet({
  ref,
  height = 725,
  closeOnPressMask,
  onClose,
  bSConatiner,
  children,
}: DraggableBottomSheetProps) {
  const [open, setOpen] = useState(false);
  useImperativeHandle(ref, () => ({
    openBottomSheet: () => setOpen(true),
    closeBottomSheet: () => setOpen(false),
  }));
  return (
    <SlidingSheet
      open={open}
      onClose={() => setOpen(false)}
      onClosed={onClose}
      closeOnPressMask={closeOnPressMask}
      draggable
      style={{ height, borderTopLeftRadius: 10, borderTopRightRadius: 10 }}
      contentStyle={[{ padding: 20 }, bSConatiner]}
    >
      {children}
    </SlidingSheet>
  );
}
