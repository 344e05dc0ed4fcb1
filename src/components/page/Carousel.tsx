import { Children, type ReactNode, useState } from 'react';
import {
  Dimensions,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { SideScroller } from '../lists/SideScroller';
import { colors, space } from '../theme';

export interface CarouselProps {
  /** One page each. */
  children: ReactNode;
  onChange?: (page: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** Pages swiped by hand, as wide as the place they stand in, with a dot for each. */
export function Carousel({ children, onChange, style }: CarouselProps) {
  // Until its place is measured a page is as wide as a phone: nothing is ever squeezed, not even for a moment.
  const [width, setWidth] = useState(() => Math.min(Dimensions.get('window').width, 560));
  const [active, setActive] = useState(0);
  const pages = Children.toArray(children);
  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const page = Math.round(nativeEvent.contentOffset.x / width);
    if (page === active) return;
    setActive(page);
    onChange?.(page);
  };
  return (
    <View style={style} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}>
      <SideScroller tabIndex={0} pagingEnabled scrollEventThrottle={32} onScroll={follow}>
        {pages.map((page, at) => (
          <View key={at} style={{ width, minHeight: '100%' }}>
            {page}
          </View>
        ))}
      </SideScroller>
      <View style={styles.dots} aria-hidden>
        {pages.map((_, at) => (
          <View key={at} style={[styles.dot, at === active && styles.activeDot]} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: space.small, paddingTop: space.page },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.line },
  activeDot: { width: 24, backgroundColor: colors.blue },
});
