import type { Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { device } from '@/platform/device';

/** What is scrolled sideways by a finger; a mouse gets a bar for it. */
export const SideScroller = (props: ScrollViewProps & { ref?: Ref<ScrollView> }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={device.hasMouse} {...props} />
);
