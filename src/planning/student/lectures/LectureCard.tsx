import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, Icon, Status, space, Text, touchSize } from '@/components';
import type { Mark } from '../marks';

interface Line {
  icon: string;
  text?: string;
}

interface Action {
  label: string;
  icon: string;
  onPress: () => void;
}

export interface LectureCardProps {
  heading: string;
  title?: string;
  lines: Line[];
  marks: (Mark | undefined)[];
  actions?: Action[];
  running?: boolean;
}

const ActionLabel = ({ label, icon }: Action) => (
  <>
    <Icon name={icon} size={16} color={colors.blue} />
    <Text kind="strong" tone="blue">
      {label}
    </Text>
  </>
);

/** One lecture in a list. Where it opens only one thing, all of it is the button. */
export function LectureCard({ heading, title, lines, marks, actions = [], running }: LectureCardProps) {
  const only = actions.length === 1 ? actions[0] : undefined;
  const spoken = [only?.label, title, heading, ...marks.map((mark) => mark?.word)];
  return (
    <Card onPress={only?.onPress} label={spoken.filter(Boolean).join(', ')} style={styles.card}>
      <View style={styles.head}>
        <Text kind="strong" style={styles.heading}>
          {heading}
        </Text>
        {running && <Status word="Now" tone="blue" />}
      </View>
      {!!title && <Text kind="heading">{title}</Text>}
      {lines
        .filter(({ text }) => text)
        .map(({ icon, text }) => (
          <View key={icon} style={styles.line}>
            <Icon name={icon} size={14} color={colors.quiet} />
            <Text tone="quiet" style={{ flex: 1 }}>
              {text}
            </Text>
          </View>
        ))}
      <View style={styles.foot}>
        <View style={styles.marks}>{marks.map((mark) => mark && <Status key={mark.word} {...mark} />)}</View>
        <View style={styles.actions}>
          {only ? (
            <View style={styles.action}>
              <ActionLabel {...only} />
            </View>
          ) : (
            actions.map((action) => (
              <Pressable
                key={action.label}
                role="button"
                aria-label={action.label}
                onPress={action.onPress}
                style={styles.action}
              >
                <ActionLabel {...action} />
              </Pressable>
            ))
          )}
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.tiny, paddingBottom: space.small },
  head: { flexDirection: 'row', flexWrap: 'wrap', gap: space.tiny },
  heading: { flexGrow: 1, fontVariant: ['tabular-nums'] },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.small },
  marks: {
    flexGrow: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: space.small,
    paddingVertical: space.small,
  },
  actions: { flexDirection: 'row', gap: space.medium, marginLeft: 'auto' },
  action: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
