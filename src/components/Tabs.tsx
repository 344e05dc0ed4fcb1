import { type ReactNode, useState } from 'react';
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

/** Tabs above their contents. A tab is drawn on its first visit and keeps its state after that. */
export function Tabs({ tabs, first = tabs[0]?.name, value, onChange }: TabsProps) {
  const [chosen, setChosen] = useState(first);
  const current = value ?? chosen;
  const [visited, setVisited] = useState([current]);
  if (!visited.includes(current)) setVisited([...visited, current]);

  return (
    <View style={styles.all}>
      <View style={styles.bar}>
        <ScrollView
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
              aria-selected={name === current}
              onPress={() => {
                setChosen(name);
                onChange?.(name);
              }}
              style={[styles.tab, name === current && styles.current]}
            >
              <Text kind="strong" tone={name === current ? 'blue' : 'quiet'}>
                {label}
              </Text>
            </Pressable>
          ))}
        </ScrollView>
      </View>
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
