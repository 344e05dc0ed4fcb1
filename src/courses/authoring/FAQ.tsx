import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button, Card, colors, Icon, Screen, space, Text, touchSize } from '@/components';
import { faqs } from './faqs';

const all = faqs.map(({ que }) => que);
/** The questions whose answers are shown; it stays so until the application ends. */
let lastOpen: readonly string[] = [];

/** Questions about the work with courses; the answers come with the application. */
export default function FAQ() {
  const [open, setOpen] = useState(lastOpen);
  const [allExpanded, setAllExpanded] = useState(false);
  const show = (questions: readonly string[]) => {
    lastOpen = questions;
    setOpen(questions);
  };
  const toggleAll = () => {
    show(allExpanded ? [] : all);
    setAllExpanded(!allExpanded);
  };
  return (
    <Screen>
      <View style={styles.toggle}>
        <Button kind="plain" label={allExpanded ? 'Collapse All' : 'Expand All'} onPress={toggleAll} />
      </View>
      {faqs.map(({ que, ans }) => {
        const isOpen = open.includes(que);
        return (
          <Card key={que}>
            <View style={styles.question}>
              <Text kind="strong" tone="blue" style={styles.words}>
                {que}
              </Text>
              <Pressable
                role="button"
                aria-label={que}
                aria-expanded={isOpen}
                onPress={() => show(isOpen ? open.filter((one) => one !== que) : [...open, que])}
                style={styles.chevron}
              >
                <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={colors.blue} />
              </Pressable>
            </View>
            {isOpen && <Text tone="quiet">{ans}</Text>}
          </Card>
        );
      })}
    </Screen>
  );
}

const styles = StyleSheet.create({
  toggle: { flexDirection: 'row', justifyContent: 'flex-end', marginBottom: -space.small },
  question: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  words: { flex: 1 },
  // The chevron's room for the finger reaches to the card's edges.
  chevron: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: -space.small,
    marginRight: -space.medium,
  },
});
