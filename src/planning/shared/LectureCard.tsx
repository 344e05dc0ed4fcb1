import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, Icon, Status, space, Text, touchSize } from '@/components';
import type { Mark } from './progress';

/** What a card can tell, in this order. */
const icons = {
  day: 'calendar-alt',
  time: 'clock',
  topics: 'tag',
  group: 'users',
  attendance: 'user-check',
  person: 'user',
  kind: 'book',
  accepted: 'check',
};
type Fact = keyof typeof icons;

interface Action {
  label: string;
  icon: string;
  onPress: () => void;
}

export interface LectureCardProps {
  /** Makes what stands above the marks one button. */
  open?: () => void;
  heading: string;
  title?: string;
  facts: Partial<Record<Fact, string>>;
  marks?: (Mark | undefined)[];
  actions?: Action[];
  running?: boolean;
  /** The one among others from which the user comes. */
  marked?: boolean;
  /** Beside the heading, where a card has one mark only. */
  state?: Mark;
  /** At the very end, behind the actions. */
  end?: ReactNode;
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
export function LectureCard({
  open,
  heading,
  title,
  facts,
  marks = [],
  actions = [],
  running,
  marked,
  state,
  end,
}: LectureCardProps) {
  const only = actions.length === 1 && !open ? actions[0] : undefined;
  const words = (
    <>
      <View style={styles.head}>
        <Text kind="strong" style={styles.heading}>
          {heading}
        </Text>
        {running && <Status word="Now" tone="blue" />}
        {state && <Status {...state} />}
      </View>
      {!!title && <Text kind="heading">{title}</Text>}
      {(Object.keys(icons) as Fact[])
        .filter((fact) => facts[fact])
        .map((fact) => (
          <View key={fact} style={styles.line}>
            <Icon name={icons[fact]} size={14} color={colors.quiet} />
            <Text tone="quiet" style={{ flex: 1 }}>
              {facts[fact]}
            </Text>
          </View>
        ))}
    </>
  );
  return (
    <Card onPress={only?.onPress} style={[styles.card, marked && styles.marked]}>
      {open ? (
        <Pressable role="button" onPress={open} style={styles.words}>
          {words}
        </Pressable>
      ) : (
        words
      )}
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
          {end}
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  words: { gap: space.tiny, minHeight: touchSize },
  card: { gap: space.tiny, paddingBottom: space.small },
  marked: { backgroundColor: colors.blueTint, borderColor: colors.blue },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.tiny },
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
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: space.medium,
    maxWidth: '100%',
    marginLeft: 'auto',
  },
  action: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
