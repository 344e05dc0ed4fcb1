import { Pressable, StyleSheet } from 'react-native';
import { Status, type Tone, touchSize } from '@/components';
import { go } from '@/navigation';
import { type CourseUnit, plainState } from './content';

const tones: Record<string, Tone> = {
  approved: 'green',
  'requested for approval': 'amber',
  'requested for change': 'red',
};

/** For the state of a unit or a whole course, in either way in which the portal writes it. */
export function toneOf(status: string) {
  const known = plainState(status);
  return Object.hasOwn(tones, known) ? tones[known] : undefined;
}

/** How far a unit has come on its way to the learners. A press shows that way. */
export const UnitStatus = ({ courseId, unit }: { courseId: string; unit: CourseUnit }) => (
  <Pressable
    role="button"
    onPress={() => void go('ApprovalHistoryScreen', { courseId, unitId: unit.unitId })}
    style={styles.touch}
  >
    <Status word={unit.unitStatus || 'Approval history'} tone={toneOf(unit.unitStatus)} icon="history" />
  </Pressable>
);

const styles = StyleSheet.create({ touch: { minHeight: touchSize, justifyContent: 'center' } });
