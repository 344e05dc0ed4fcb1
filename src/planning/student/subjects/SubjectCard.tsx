/*
 * Draws one subject as a card that can be pressed, with its name, type, choice and a line on
 * attendance. That line depends on what the caller knows: it is absent while undecided, a notice
 * when restricted, and the figures otherwise.
 */
import { StyleSheet, View } from 'react-native';
import { Card, colors, Icon, space, Text } from '@/components';
import { attendanceIn } from './attendance';
import type { LearnerSubject } from './subjects';

interface Props {
  subject: LearnerSubject;
  /** Whether the institute shows the attendance; not known at first. */
  displayed?: boolean;
  onPress: () => void;
}

function attendanceText(subject: LearnerSubject) {
  // The divisor is present plus absent, without lectures not yet updated: 5 and 3 give "5 / 8 |
  // 62.50%".
  const { present, updated, percent } = attendanceIn(subject);
  return `Attendance : ${present} / ${updated} | ${percent}%`;
}

export function SubjectCard({ subject, displayed, onPress }: Props) {
  const { subject_name, subject_type, subject_choice } = subject;
  // Turns "regular" into "Regular"; an empty text stays empty, but the field must be a text.
  const choice = subject_choice.charAt(0).toUpperCase() + subject_choice.slice(1);
  return (
    <Card onPress={onPress} style={styles.card}>
      <View style={styles.texts}>
        <Text kind="heading">{subject_name}</Text>
        <Text tone="quiet">{`${subject_type} | ${choice}`}</Text>
        {displayed !== undefined && (
          <Text style={styles.figures}>{displayed ? attendanceText(subject) : 'Attendance Restricted'}</Text>
        )}
      </View>
      <Icon name="chevron-right" size={16} color={colors.quiet} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: space.tiny },
  figures: { fontVariant: ['tabular-nums'] },
});
