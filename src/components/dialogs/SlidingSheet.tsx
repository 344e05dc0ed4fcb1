import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { device } from '@/platform/device';
import { touchSize } from '../theme';
import { Overlay, type OverlayProps } from './Overlay';

type Passed =
  | 'open'
  | 'onClose'
  | 'closeOnPressMask'
  | 'style'
  | 'contentStyle'
  | 'ownScroll'
  | 'label'
  | 'footer'
  | 'children';

export interface SlidingSheetProps extends Pick<OverlayProps, Passed> {
  /** A handle at the top: pulled down or pressed, it calls `onClose`. */
  draggable?: boolean;
  /** After the sheet has gone, however it was closed. */
  onClosed?: () => void;
}

const slideTime = 300;

/** The moving part of every sheet that comes up from the bottom. */
export function SlidingSheet({ open, onClose, draggable, onClosed, style, ...rest }: SlidingSheetProps) {
  const below = useWindowDimensions().height;
  const isPhone = device.isAndroid || device.isIos;
  const [offset] = useState(() => new Animated.Value(below));
  const [drawn, setDrawn] = useState(open);
  if (open && !drawn) setDrawn(true);

  const gone = useEffectEvent(() => {
    setDrawn(false);
    offset.setValue(below);
    onClosed?.();
  });
  const slide = (toValue: number) =>
    Animated.timing(offset, {
      toValue,
      duration: slideTime,
      useNativeDriver: isPhone,
    });

  useEffect(() => {
    if (!drawn) return;
    // While it slides away, a browser would still hold the focus in it.
    if (!open && !isPhone) return gone();
    slide(open ? 0 : below).start();
    if (open) return;
    const timer = setTimeout(() => gone(), slideTime);
    return () => clearTimeout(timer);
  }, [open, drawn]);

  // A browser reports a press at the end of a pull as well.
  const pulled = useRef(false);
  const pull = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dy }) => dy > 4,
    onPanResponderMove: (_, { dy }) => {
      pulled.current = true;
      offset.setValue(Math.max(0, dy));
    },
    onPanResponderRelease: (_, { dy, vy }) => {
      if (dy > 120 || vy > 0.8) onClose?.();
      else slide(0).start();
    },
    onPanResponderTerminate: () => slide(0).start(),
  });

  return (
    <Overlay
      {...rest}
      open={drawn}
      leaving={!open}
      onClose={onClose}
      place="bottom"
      offset={offset}
      style={[styles.sheet, style]}
      handle={
        draggable && (
          <View {...pull.panHandlers}>
            <Pressable
              role="button"
              aria-label="Close"
              onPressIn={() => {
                pulled.current = false;
              }}
              onPress={() => !pulled.current && onClose?.()}
              style={styles.handle}
            >
              <View style={styles.grip} />
            </Pressable>
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  sheet: { width: '100%', borderTopLeftRadius: 20, borderTopRightRadius: 20 },
  handle: { height: touchSize, marginBottom: -16, alignItems: 'center', paddingTop: 10 },
  grip: { width: 40, height: 4, borderRadius: 2, backgroundColor: '#cbd3e1' },
});
