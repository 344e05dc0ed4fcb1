import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, SlidingSheet, space, Text, touchSize } from '@/components';

interface Props {
  /** For each question, whether it has an answer. */
  answered: boolean[];
  current: number;
  onChoose: (at: number) => void;
}

/** A button that opens the numbers of all questions: any of them can be gone to. */
export function QuestionPanel({ answered, current, onChoose }: Props) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <Pressable role="button" aria-label="All questions" onPress={() => setOpen(true)} style={styles.opener}>
        <Icon name="th" size={18} color={colors.blue} />
      </Pressable>
      <SlidingSheet open={open} onClose={close} closeOnPressMask draggable label="All questions">
        <View style={styles.grid}>
          {answered.map((done, at) => (
            <View key={at} style={styles.cell}>
              <Pressable
                role="button"
                aria-label={`Question ${at + 1}, ${done ? 'answered' : 'not answered'}`}
                aria-selected={at === current}
                onPress={() => {
                  close();
                  onChoose(at);
                }}
                style={[styles.number, done && styles.done, at === current && styles.current]}
              >
                <Text kind="strong" tone={done ? 'green' : 'plain'}>
                  {at + 1}
                </Text>
                {done && <Icon name="check" size={10} color={colors.green} />}
              </Pressable>
            </View>
          ))}
        </View>
      </SlidingSheet>
    </>
  );
}

const styles = StyleSheet.create({
  opener: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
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
  done: { backgroundColor: colors.greenTint },
  current: { borderColor: colors.blue, borderWidth: 2 },
});
