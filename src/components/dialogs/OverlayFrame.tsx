import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import {
  Animated,
  type ModalProps,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { onBack } from '@/platform/backButton';
import { device } from '@/platform/device';
import { Modal } from '@/platform/Modal';
import { Scroller } from '../page/Scroller';
import { useInsets } from '../page/useInsets';
import { useInView } from '../page/useInView';
import { useKeyboard } from '../page/useKeyboard';
import { Icon } from '../pictures/Icon';
import { colors, space, touchSize } from '../theme';
import { Notices } from './NoticeHost';
import { TapShield, viewChanged } from './TapShield';

export interface FrameProps {
  open: boolean;
  /** The back button or Escape. Without it they do nothing, and never reach the screen behind. */
  onClose?: () => void;
  /** A tap on the dimmed area calls `onClose` too. */
  closeOnPressMask?: boolean;
  /** A "page" fills the window and keeps clear of the phone's edges and the keyboard by itself. */
  place?: 'center' | 'bottom' | 'page';
  animationType?: ModalProps['animationType'];
  /** The panel: its size, background and corners. */
  style?: StyleProp<ViewStyle>;
  /** The content inside the panel: its spacing. */
  contentStyle?: StyleProp<ViewStyle>;
  /** For content that scrolls by itself, such as a `List`: it gets the panel's height. */
  ownScroll?: boolean;
  /** Said by screen readers when it opens. */
  label?: string;
  children?: ReactNode;
  /** Moves the panel up and down. */
  offset?: Animated.Value;
  /** Drawn at the panel's top edge, above what scrolls. */
  handle?: ReactNode;
  /** Stays in view below what scrolls. */
  footer?: ReactNode;
  /** Puts a cross in the panel's corner that calls `onClose`. */
  cross?: boolean;
  /** On its way out: notices and questions no longer stand on it. */
  leaving?: boolean;
  above?: ReactNode;
}

/** The one modal in the application. Screens use `Overlay` and what stands on it. */
export function OverlayFrame({
  open,
  onClose,
  closeOnPressMask,
  place = 'center',
  animationType = 'fade',
  style,
  contentStyle,
  ownScroll,
  label,
  offset,
  handle,
  footer,
  cross,
  leaving,
  above,
  children,
}: FrameProps) {
  const insets = useInsets();
  const { keyboardHeight } = useKeyboard();
  const close = useEffectEvent(() => onClose?.());
  // What opens late waits until its screen is in view again, and never stands over another one.
  const inView = useInView();
  const [stands, setStands] = useState(open && inView);
  if (stands !== (open && (stands || inView))) setStands(!stands);
  // Android takes a dialog away with its screen and brings it back.
  const gone = leaving || (device.isAndroid && !inView);

  const inUse = stands && inView && !leaving;
  useEffect(() => {
    if (!inUse) return;
    viewChanged();
    return viewChanged;
  }, [inUse]);

  // A browser's back button goes through here; a phone's goes to the modal itself.
  useEffect(() => {
    if (!stands || !inView) return;
    return onBack(() => {
      close();
      return true;
    });
  }, [stands, inView]);

  const atBottom = place === 'bottom';
  const isPage = place === 'page';
  const room = !isPage && {
    paddingTop: insets.top + space.large,
    paddingBottom: atBottom ? keyboardHeight : (keyboardHeight || insets.bottom) + space.large,
    justifyContent: atBottom ? ('flex-end' as const) : ('center' as const),
  };

  return (
    <Modal
      visible={stands}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={animationType}
      onRequestClose={() => onClose?.()}
      aria-label={label}
    >
      <View style={styles.shade}>
        <View style={[styles.frame, room]}>
          <Animated.View
            // A browser puts the focus on the first thing in here that can take it.
            tabIndex={-1}
            style={[
              styles.panel,
              atBottom && !keyboardHeight && { paddingBottom: insets.bottom },
              isPage && styles.page,
              style,
              offset && { transform: [{ translateY: offset }] },
            ]}
          >
            {handle}
            {ownScroll ? (
              <View style={[styles.fill, contentStyle]}>{children}</View>
            ) : (
              <Scroller
                style={styles.fill}
                contentContainerStyle={[{ flexGrow: 1 }, contentStyle]}
                showsVerticalScrollIndicator={device.hasMouse}
              >
                {children}
              </Scroller>
            )}
            {footer}
            {cross && onClose && (
              <Pressable role="button" aria-label="Close" onPress={() => onClose()} style={styles.cross}>
                <Icon name="times" size={18} color={colors.quiet} />
              </Pressable>
            )}
          </Animated.View>
        </View>
        <Pressable
          aria-hidden
          tabIndex={-1}
          testID="mask"
          style={StyleSheet.absoluteFill}
          onPress={() => closeOnPressMask && onClose?.()}
        />
      </View>
      {!gone && above}
      {!gone && <Notices atTop={!isPage} />}
      <TapShield />
    </Modal>
  );
}

const styles = StyleSheet.create({
  shade: { flex: 1, backgroundColor: colors.shade },
  frame: { flex: 1, zIndex: 1, alignItems: 'center', pointerEvents: 'box-none' },
  panel: {
    backgroundColor: colors.card,
    maxWidth: 560,
    maxHeight: '100%',
    overflow: 'hidden',
    // The browser's own kind of ring is drawn whatever its width.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  page: { width: '100%', height: '100%' },
  fill: { flexGrow: 1, flexShrink: 1 },
  cross: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
