import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';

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
}

interface TabBarProps {
  tabs: Pick<Tab, 'name' | 'label'>[];
  value?: string;
  onChange: (name: string) => void;
}

/** Leaves the end of the tab before in sight. */
const scrollOf = (place = 0) => ({ x: Math.max(0, place - touchSize) });

/** The strip alone, for a screen that draws what belongs to the chosen tab itself. */
export function TabBar({ tabs, value, onChange }: TabBarProps) {
  const scroller = useRef<ScrollView>(null);
  const places = useRef<Record<string, number>>({});
  useEffect(() => {
    if (value) scroller.current?.scrollTo(scrollOf(places.current[value]));
  }, [value]);

  return (
    <View style={styles.bar}>
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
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
            style={[styles.tab, name === value && styles.current]}
          >
            <Text kind="strong" tone={name === value ? 'blue' : 'quiet'}>
              {label}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/** Tabs above their contents. A tab is drawn on its first visit and keeps its state after that. */
export function Tabs({ tabs, first = tabs[0]?.name, value, onChange }: TabsProps) {
  const [chosen, setChosen] = useState(first);
  const current = value ?? chosen;
  const [visited, setVisited] = useState([current]);
  if (!visited.includes(current)) setVisited([...visited, current]);

  return (
    <View style={styles.all}>
      <TabBar
        tabs={tabs}
        value={current}
        onChange={(name) => {
          setChosen(name);
          onChange?.(name);
        }}
      />
      {tabs
        .filter(({ name }) => visited.includes(name))
        .map(({ name, render }) => (
          <View key={name} style={[styles.all, name !== current && { display: 'none' }]}>
            {render()}
          </View>
        ))}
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
  current: { borderColor: colors.blue },
});
