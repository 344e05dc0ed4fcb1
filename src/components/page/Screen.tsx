import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { device } from '@/platform/device';
import { RefreshControl } from '../lists/RefreshControl';
import { colors, space } from '../theme';
import { Scroller } from './Scroller';
import { useInsets } from './useInsets';
import { useKeyboard } from './useKeyboard';

export interface ScreenProps {
  children?: ReactNode;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** Stays at the bottom, within the thumb's reach: the one filled button. */
  footer?: ReactNode;
  /** The content scrolls by itself: a `List`. */
  ownScroll?: boolean;
}

/** The page under the header: ground colour, room at the sides, 16 points between its children. */
export function Screen({ children, refreshing = false, onRefresh, footer, ownScroll }: ScreenProps) {
  const insets = useInsets();
  const { keyboardHeight } = useKeyboard();
  // An iPhone's scroll views make room for the keyboard by themselves.
  const covered = device.isIos ? 0 : keyboardHeight;
  const bottom = covered ? 0 : insets.bottom;
  return (
    <View style={[styles.page, { paddingBottom: covered }]}>
      {ownScroll ? (
        <View style={styles.fill}>{children}</View>
      ) : (
        <Scroller
          style={styles.fill}
          contentContainerStyle={[styles.content, { paddingBottom: space.page + (footer ? 0 : bottom) }]}
          automaticallyAdjustKeyboardInsets
          refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        >
          {children}
        </Scroller>
      )}
      {footer && <View style={[styles.footer, { paddingBottom: space.page + bottom }]}>{footer}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.ground },
  fill: { flex: 1 },
  content: { padding: space.page, gap: space.page },
  footer: { paddingHorizontal: space.page, paddingTop: space.small, gap: space.small },
});
