import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { capitalised, wordIn } from '@/basics';
import { Button, Card, EmptyState, List, Screen, Status, space, Text, type Tone } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getQuestions, isReviewed } from '../requests';

const tones: Record<string, Tone> = { approved: 'green', rejected: 'red' };

export default function MyPostedQuestions() {
  const questions = useLoad(getQuestions(useAccount(), 'self'));
  return (
    <Screen ownScroll>
      <List
        {...questions}
        rows={questions.value ?? []}
        keyOf={({ pid }) => String(pid)}
        renderRow={(question) => {
          const { subject, status, count, type, timestamp } = question;
          return (
            <Card>
              <View style={styles.line}>
                <Text tone="quiet" style={{ flex: 1 }}>{`${count || 0} Answers`}</Text>
                {!!status && <Status word={capitalised(status)} tone={tones[wordIn(status)] ?? 'amber'} />}
              </View>
              <Text kind="heading">{subject}</Text>
              <Text tone="quiet">{[capitalised(type), timestamp].filter(Boolean).join(' · ')}</Text>
              {question.postId !== undefined && !isReviewed(question) && (
                <Button
                  kind="tint"
                  icon="edit"
                  label="Edit"
                  onPress={() => void go('EditQuestionScreen', { value: question, question: subject ?? '' })}
                />
              )}
            </Card>
          );
        }}
        empty={<EmptyState icon="comments" text="You've not posted any questions." />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
