import { Pressable, StyleSheet, View } from 'react-native';
import { Button, Card, colors, Icon, RadioButton, Status, space, touchSize } from '@/components';
import { deciders, describeInvited, type Mark } from './deciders';
import { Fact } from './Fact';
import type { CollaborationCard, Decider, Decision } from './requests';

interface Props {
  card: CollaborationCard;
  decider: Decider;
  mark: Mark;
  open: boolean;
  onOpen: (open: boolean) => void;
  /** The one of those invited who is chosen. */
  chosen?: string;
  onChoose: (id: string) => void;
  onDecide: (status: Decision['status']) => void;
}

export function RequestCard({ card, decider, mark, open, onOpen, chosen, onChoose, onDecide }: Props) {
  const { head, facts, folds, chooses } = deciders[decider];
  const top = (
    <View style={styles.top}>
      {head(card).map((fact) => (
        <Fact key={fact.label} {...fact} />
      ))}
    </View>
  );
  return (
    <Card>
      <Status {...mark} />
      {folds ? (
        <Pressable role="button" aria-expanded={open} onPress={() => onOpen(!open)} style={styles.head}>
          {top}
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={14} color={colors.quiet} />
        </Pressable>
      ) : (
        top
      )}
      {open && facts(card).map((fact, at) => <Fact key={at} {...fact} />)}
      {open && chooses && (
        <RadioButton
          label="Collaborators and Admin approval"
          options={card.others.map((one) => {
            const { text, note } = describeInvited(one);
            return { value: one.id, label: text, note };
          })}
          value={chosen}
          onChange={onChoose}
        />
      )}
      <View style={styles.buttons}>
        <Button kind="plain" label="Decline" onPress={() => onDecide('declined')} />
        <Button kind="tint" label="Approve" onPress={() => onDecide('approved')} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  top: { flex: 1, gap: space.small },
  head: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: space.small },
});
