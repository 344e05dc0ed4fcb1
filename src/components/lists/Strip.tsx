import type { ReactElement } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { device } from '@/platform/device';
import { space } from '../theme';

interface Props<Item> {
  items: readonly Item[];
  render: (item: Item) => ReactElement;
  /** Stands after the last tile. */
  end?: ReactElement;
  /** The width of each tile, at whose edge the strip comes to rest. */
  width?: number;
  /** 0 where no tile can be pressed: the keyboard scrolls what has its focus. */
  tabIndex?: 0;
}

/** Tiles side by side, scrolled from edge to edge of the screen. */
export function Strip<Item>({ items, render, end, width, tabIndex }: Props<Item>) {
  return (
    <FlatList
      horizontal
      tabIndex={tabIndex}
      snapToInterval={width && width + space.medium}
      decelerationRate={width ? 'fast' : 'normal'}
      data={items}
      renderItem={({ item }) => render(item)}
      keyExtractor={(_, at) => String(at)}
      ListFooterComponent={end}
      ListFooterComponentStyle={styles.end}
      showsHorizontalScrollIndicator={device.hasMouse}
      style={styles.strip}
      contentContainerStyle={styles.tiles}
    />
  );
}

const styles = StyleSheet.create({
  strip: { marginHorizontal: -space.page },
  tiles: { paddingHorizontal: space.page, gap: space.medium },
  end: { flexDirection: 'row' },
});
