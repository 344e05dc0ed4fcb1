/*
 * Draws a strip of tabs and, in `Tabs`, the contents beneath it. A press in the strip goes out
 * through `onChange`: `Tabs` notes the name in its own state, then passes it on to the screen.
 * Contents visited once stay mounted and are merely hidden with `display: 'none'`, which is how
 * they keep their state.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { colors, space, touchSize } from './theme';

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

const tabWidth = 100;

/** The strip alone, for a screen that draws what belongs to the chosen tab itself. */
export function TabBar({ tabs, value, onChange }: TabBarProps) {
  const scroller = useRef<ScrollView>(null);
  // -1 when no tab has the name, as with no `value`; the strip then stays where it is and no tab
  // is marked.
  const at = tabs.findIndex(({ name }) => name === value);
  // Runs after drawing, when the ref is set, and again only when the place changes. It counts
  // `tabWidth` for each tab before the chosen one, so place 3 scrolls to 300, whatever the labels
  // really measure.
  useEffect(() => {
    if (at > 0) scroller.current?.scrollTo({ x: at * tabWidth });
  }, [at]);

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
  // A given `value` wins over the tab pressed here, so a screen that passes it must change it in
  // `onChange`, or the press shows nothing.
  const current = value ?? chosen;
  const [visited, setVisited] = useState([current]);
  // Setting state while drawing makes React draw again at once, before the contents. The
  // `includes` check ends that loop: ['a'] with current 'b' becomes ['a', 'b'], and the next pass
  // adds nothing.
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
