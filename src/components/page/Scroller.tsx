import { createContext, use, useRef } from 'react';
import { ScrollView, type ScrollViewProps, type View } from 'react-native';
import { space } from '../theme';

const ScrollTo = createContext<(part: View | null) => void>(() => {});

/** Brings a part of the page or dialog that it stands in into view. */
export const useScrollTo = () => use(ScrollTo);

/** What pages and dialogs scroll with. */
export function Scroller(props: ScrollViewProps) {
  // React Native's types leave out the content's reference.
  const scroller = useRef<ScrollView & { getInnerViewRef: () => View | null }>(null);
  const scrollTo = (part: View | null) => {
    const content = scroller.current?.getInnerViewRef();
    if (content)
      part?.measureLayout(content, (_, top) => scroller.current?.scrollTo({ y: top - space.page }));
  };
  return (
    <ScrollTo value={scrollTo}>
      <ScrollView keyboardShouldPersistTaps="handled" {...props} ref={scroller} />
    </ScrollTo>
  );
}
