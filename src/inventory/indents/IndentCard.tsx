import { Pressable, StyleSheet, View } from 'react-native';
import { Card, CheckMark, colors, Icon, Status, space, Text, type Tone, touchSize } from '@/components';
import { decisionState, type Indent, indentTitle, isLent, quantityText } from '../records';

interface Props {
  indent: Indent;
  /** What the badge says; the approvers' decision unless given. */
  state?: { word: string; tone: Tone };
  /** Below the title; when it was raised and what was asked for unless given. */
  lines?: string[];
  onPress?: () => void;
  onLongPress?: () => void;
  /** While several are being chosen: whether this one is. */
  selected?: boolean;
  onSelect?: () => void;
}

/** An indent in any of the lists. */
export function IndentCard({ indent, state = decisionState(indent), selected, onSelect, ...props }: Props) {
  const { raisedOn = '', requestedQuantity, UoM } = indent;
  const [first = '', ...others] = props.lines ?? [raisedOn, quantityText(requestedQuantity, UoM)];
  const title = indentTitle(indent);
  return (
    <Card onPress={props.onPress} onLongPress={props.onLongPress} style={styles.card}>
      {selected !== undefined && (
        <Pressable
          role="checkbox"
          aria-label={`Select ${title}`}
          aria-checked={selected}
          onPress={onSelect}
          style={styles.tick}
        >
          <CheckMark on={selected} />
        </Pressable>
      )}
      <View style={styles.icon}>
        <Icon name={isLent(indent) ? 'box' : 'tint'} size={16} color={colors.quiet} />
      </View>
      <View style={styles.text}>
        <Text kind="strong" numberOfLines={2}>
          {title}
        </Text>
        <View style={styles.line}>
          <Text tone="quiet" style={{ flex: 1 }}>
            {first}
          </Text>
          {!!state.word && <Status {...state} />}
        </View>
        {others.filter(Boolean).map((line) => (
          <Text key={line} tone="quiet">
            {line}
          </Text>
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: space.medium },
  icon: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ground,
  },
  text: { flex: 1, gap: space.tiny },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  tick: {
    width: touchSize,
    height: touchSize,
    margin: -space.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
