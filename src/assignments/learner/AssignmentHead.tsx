import { StyleSheet, View } from 'react-native';
import { Card, colors, Icon, type IconName, space, Text } from '@/components';
import { type AssignmentItem, dayOf, hoursOf, marksText, subjectLine, titleLine } from '../assignment';

/** What an assignment is about, until when it is due and what it brings. */
export function AssignmentHead({ item }: { item: AssignmentItem }) {
  return (
    <Card>
      <View style={styles.top}>
        <View style={styles.words}>
          <Text kind="heading">{titleLine(item)}</Text>
          <Text tone="quiet">{subjectLine(item)}</Text>
        </View>
        <View accessible style={styles.marks}>
          <Text kind="heading">{marksText(item)}</Text>
          <Text kind="note" tone="quiet">
            Marks
          </Text>
        </View>
      </View>
      <IconLine icon="calendar-alt" text={dayOf(item.displayEndDate)} />
      <IconLine icon="clock" text={hoursOf(item)} />
    </Card>
  );
}

export const IconLine = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.line}>
    <Icon name={icon} size={14} color={colors.quiet} />
    <Text style={styles.words}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  top: { flexDirection: 'row', gap: space.medium },
  words: { flex: 1, minWidth: 0 },
  marks: { alignItems: 'flex-end' },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
