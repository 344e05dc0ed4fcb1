import { type ReactNode, useRef, useState } from 'react';
import { type RefreshControlProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Spinner } from '../page/Spinner';

const enough = 72;

interface Props extends Pick<RefreshControlProps, 'refreshing' | 'onRefresh'> {
  style?: StyleProp<ViewStyle>;
  /** The scroll view, which puts itself in here. */
  children?: ReactNode;
}

/** Pulling down to refresh in a browser, which react-native-web leaves out. */
export function RefreshControl({ refreshing, onRefresh, style, children }: Props) {
  const start = useRef<number | undefined>(undefined);
  const [pulled, setPulled] = useState(0);

  const down = (event: React.TouchEvent) => {
    const scroller = event.currentTarget.lastElementChild;
    start.current = scroller && scroller.scrollTop <= 0 ? event.touches[0]?.clientY : undefined;
  };
  const move = (event: React.TouchEvent) => {
    if (start.current === undefined || refreshing) return;
    const way = (event.touches[0]?.clientY ?? 0) - start.current;
    setPulled(Math.min(enough, Math.max(0, way / 2)));
  };
  const up = () => {
    if (pulled >= enough) onRefresh?.();
    setPulled(0);
  };

  const height = refreshing ? 48 : pulled;
  return (
    <View style={style}>
      <div
        onTouchStart={down}
        onTouchMove={move}
        onTouchEnd={up}
        onTouchCancel={() => setPulled(0)}
        style={{
          display: 'flex',
          flexDirection: 'column',
          flex: 1,
          minHeight: 0,
          overscrollBehavior: 'contain',
        }}
      >
        <View style={[styles.spinner, { height }]}>{height > 24 && <Spinner />}</View>
        {children}
      </div>
    </View>
  );
}

const styles = StyleSheet.create({
  spinner: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
