/*
 * Shows the staff rules as a page of cards that unfold. The cards come from the fixed
 * `staffRules`, so nothing is loaded and there is no waiting or failed state. A press on a head
 * stores that module's name, and the render compares each card with it to decide which one shows
 * its rules.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, FullPage, Icon, Screen, space, Text, touchSize } from '@/components';
import { CreditRule } from '../CreditRule';
import { staffRules } from './staffRules';

/** What earns staff credits in each module; one at a time is open. */
export function Distribution({ open, onClose }: { open: boolean; onClose: () => void }) {
  // The name of the open module; the empty text stands for none. One value rather than a flag for
  // each card is what closes the old card when another is opened. It isn't reset on closing the
  // page here.
  const [shown, setShown] = useState('');
  return (
    <FullPage open={open} title="Green Credits Distribution" onClose={onClose}>
      <Screen>
        <Text>Please refer to the Green Credits Distribution system as mentioned below.</Text>
        <Text tone="quiet">Note : Credits will be deducted after deleting any updated information.</Text>
        {staffRules.map(({ name, icon, once, each }) => {
          // The name serves as identity here and as the key of the card, so two modules with the
          // same name would open together. Pressing the open card stores the empty text and closes
          // it.
          const isOpen = name === shown;
          return (
            <Card key={name} style={styles.card}>
              <Pressable
                role="button"
                aria-expanded={isOpen}
                onPress={() => setShown(isOpen ? '' : name)}
                style={styles.head}
              >
                <Icon name={icon} color={colors.blue} />
                <View style={styles.words}>
                  <Text kind="strong">{name}</Text>
                  <Text kind="note" tone="quiet">
                    {[once.length > 0 && 'Static', each.length > 0 && 'Dynamic'].filter(Boolean).join(', ')}
                  </Text>
                </View>
                <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={14} color={colors.quiet} />
              </Pressable>
              {isOpen &&
                once.map((text) => <CreditRule key={text} text={text} type="Static" points="Once" />)}
              {isOpen &&
                each.map((text) => <CreditRule key={text} text={text} type="Dynamic" points="Each" />)}
            </Card>
          );
        })}
      </Screen>
    </FullPage>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: space.small },
  head: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, minWidth: 0 },
});
