import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Icon, Screen, Spinner, space, Text, tones } from '@/components';

const marks = {
  paid: { icon: 'check-circle', tone: 'green' },
  failed: { icon: 'times-circle', tone: 'red' },
  unconfirmed: { icon: 'clock', tone: 'amber' },
} as const;

export interface ResultViewProps {
  /** How the payment stands; `waiting` while that is being found out. */
  state: keyof typeof marks | 'waiting';
  title?: string;
  /** Above the title: the amount, or the time left. */
  figure?: ReactNode;
  lines?: (string | undefined)[];
  footer?: ReactNode;
  /** Below the card. */
  children?: ReactNode;
}

/** How a payment stands, on a page of its own. */
export function ResultView({ state, title, figure, lines = [], footer, children }: ResultViewProps) {
  const mark = state === 'waiting' ? undefined : marks[state];
  return (
    <Screen footer={footer}>
      <Card style={styles.card}>
        {mark ? <Icon name={mark.icon} size={64} color={tones[mark.tone].text} /> : <Spinner large />}
        {figure}
        {title && (
          <Text kind="title" role="heading" tone={mark?.tone} center>
            {title}
          </Text>
        )}
        <View style={styles.lines}>
          {lines.filter(Boolean).map((line) => (
            <Text key={line} center>
              {line}
            </Text>
          ))}
        </View>
      </Card>
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.medium, paddingVertical: space.large * 1.5 },
  lines: { gap: space.small },
});
