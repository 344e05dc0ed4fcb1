import { Pressable, StyleSheet, View } from 'react-native';
import { pressedState } from '../buttons/pressedState';
import { SlidingSheet } from '../dialogs/SlidingSheet';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, corners, space, touchSize } from '../theme';

export interface QuestionMark {
  /** Its number, where the questions aren't just counted. */
  label?: string;
  answered: boolean;
  /** To be looked at again. */
  flagged?: boolean;
}

interface Props {
  open: boolean;
  onClose: () => void;
  /** One for each question, in order. */
  questions: QuestionMark[];
  current: number;
  onChoose: (at: number) => void;
}

/** The numbers of all questions: any of them can be gone to. */
export function QuestionPanel({ open, onClose, questions, current, onChoose }: Props) {
  return (
    <SlidingSheet open={open} onClose={onClose} closeOnPressMask draggable label="All questions">
      <View style={styles.grid}>
        {questions.map(({ label, answered, flagged }, at) => (
          <View key={at} style={styles.cell}>
            <Pressable
              role="button"
              aria-label={`Question ${label ?? at + 1}, ${answered ? 'answered' : 'not answered'}${flagged ? ', flagged' : ''}`}
              {...pressedState(at === current)}
              onPress={() => {
                onClose();
                onChoose(at);
              }}
              style={[
                styles.number,
                answered && { backgroundColor: colors.greenTint },
                flagged && { backgroundColor: colors.amberTint },
                at === current && styles.current,
              ]}
            >
              <Text kind="strong" tone={flagged ? 'amber' : answered ? 'green' : 'plain'}>
                {label ?? at + 1}
              </Text>
              {flagged && <Icon name="flag" size={10} color={colors.amber} />}
              {answered && <Icon name="check" size={10} color={flagged ? colors.amber : colors.green} />}
            </Pressable>
          </View>
        ))}
      </View>
    </SlidingSheet>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: space.medium },
  cell: { width: '20%', padding: space.tiny },
  number: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.tiny,
    borderWidth: 1,
    borderRadius: corners.control,
    borderColor: colors.line,
  },
  current: { borderColor: colors.blue, borderWidth: 2 },
});
