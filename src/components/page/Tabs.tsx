import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, type ScrollView, StyleSheet, View } from 'react-native';
import { SideScroller } from '../lists/SideScroller';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { Swipe } from './Swipe';

export interface Tab {
  name: string;
  label: string;
  render: () => ReactNode;
}

export interface TabsProps {
  tabs: Tab[];
  /** The tab shown first; the first of the list unless given. */
  first?: string;
  /** Given when the screen itself decides which tab shows. */
  value?: string;
  onChange?: (name: string) => void;
  /** A sideways stroke leads to the next tab too. */
  swipes?: boolean;
}

interface TabBarProps {
  tabs: Pick<Tab, 'name' | 'label'>[];
  value?: string;
  onChange: (name: string) => void;
  /** Among a page's other parts it reaches over the margins, from edge to edge. */
  inPage?: boolean;
}

/** Leaves the end of the tab before in sight. */
const scrollOf = (place = 0) => ({ x: Math.max(0, place - touchSize) });

/** Broken at the space nearest to its middle. */
function inTwoLines(label: string) {
  const fromMiddle = (at: number) => Math.abs(at - label.length / 2);
  const spaces = [...label.matchAll(/ /g)].map(({ index }) => index);
  const [at] = spaces.sort((one, other) => fromMiddle(one) - fromMiddle(other));
  return at === undefined ? label : `${label.slice(0, at)}\n${label.slice(at + 1)}`;
}

/** The strip alone, for a screen that draws what belongs to the chosen tab itself. */
export function TabBar({ tabs, value, onChange, inPage }: TabBarProps) {
  const scroller = useRef<ScrollView>(null);
  const places = useRef<Record<string, number>>({});
  const [room, setRoom] = useState(0);
  /** What the labels take on one line each. */
  const [needed, setNeeded] = useState(0);
  const narrow = needed > room;
  useEffect(() => {
    if (value) scroller.current?.scrollTo(scrollOf(places.current[value]));
  }, [value]);

  return (
    <View style={[styles.bar, inPage && { marginHorizontal: -space.page }]}>
      <SideScroller
        ref={scroller}
        onLayout={({ nativeEvent }) => setRoom(Math.ceil(nativeEvent.layout.width))}
        onContentSizeChange={(width) => !narrow && setNeeded(Math.floor(width))}
        contentContainerStyle={{ flexGrow: 1 }}
        role="tablist"
      >
        {tabs.map(({ name, label }) => (
          <Pressable
            key={name}
            role="tab"
            aria-label={label}
            aria-selected={name === value}
            onPress={() => onChange(name)}
            onLayout={({ nativeEvent }) => {
              places.current[name] = nativeEvent.layout.x;
              if (name === value) scroller.current?.scrollTo(scrollOf(nativeEvent.layout.x));
            }}
            style={[styles.tab, narrow && styles.narrow, name === value && styles.current]}
          >
            <Text center kind="strong" tone={name === value ? 'blue' : 'quiet'}>
              {narrow ? inTwoLines(label) : label}
            </Text>
          </Pressable>
        ))}
      </SideScroller>
    </View>
  );
}

/** Tabs above their contents. A tab is drawn on its first visit and keeps its state after that. */
export function Tabs({ tabs, first = tabs[0]?.name, value, onChange, swipes }: TabsProps) {
  const [chosen, setChosen] = useState(first);
  const current = value ?? chosen;
  const [visited, setVisited] = useState([current]);
  if (!visited.includes(current)) setVisited([...visited, current]);

  const change = (name: string) => {
    setChosen(name);
    onChange?.(name);
  };
  return (
    <View style={styles.all}>
      <TabBar tabs={tabs} value={current} onChange={change} />
      <Swipe off={!swipes} names={tabs.map(({ name }) => name)} value={current} onChange={change}>
        {tabs
          .filter(({ name }) => visited.includes(name))
          .map(({ name, render }) => (
            <View key={name} style={[styles.all, name !== current && { display: 'none' }]}>
              {render()}
            </View>
          ))}
      </Swipe>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  bar: { backgroundColor: colors.card, borderBottomWidth: 1, borderColor: colors.line },
  tab: {
    flexGrow: 1,
    minHeight: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.page,
    borderBottomWidth: 3,
    borderColor: 'transparent',
  },
  narrow: { paddingHorizontal: space.small, paddingVertical: space.tiny },
  current: { borderColor: colors.blue },
});
