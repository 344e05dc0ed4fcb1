import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { textIn } from '@/basics';
import { Card, EmptyState, Loaded, QuestionView, Row, Screen, Text } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getExamReview } from './requests';
import type { ReviewedQuestion } from './review';
import { negativeMarking } from './scoring';

/** A completed exam, question by question, with the right answers. */
export default function ExamPerformanceScreen() {
  const { examId, examname, examscore, negativemarking } = useParams<'ExamPerformanceScreen'>();
  const { learnerId } = useAccount();
  const review = useLoad(getExamReview(learnerId, examId));
  return (
    <Screen>
      <Loaded load={review} height={180}>
        {({ refusal, score, questions }) =>
          refusal !== undefined ? (
            <EmptyState text={refusal} />
          ) : (
            <>
              <Text kind="title" center role="heading">
                {examname}
              </Text>
              <Card>
                <Row label="Total Marks: " value={textIn(examscore)} />
                <Row label="Your Score: " value={score} />
                <Row label="Negative Marking: " value={negativeMarking[negativemarking]?.label ?? ''} />
              </Card>
              {questions.map((one, at) => (
                <Question key={one.question.id} {...one} number={at + 1} />
              ))}
            </>
          )
        }
      </Loaded>
    </Screen>
  );
}

const Question = ({ question, answer, isCorrect, number }: ReviewedQuestion & { number: number }) => (
  <QuestionView
    solved
    number={`${number})`}
    question={question}
    answer={answer}
    note={
      <View style={styles.note}>
        <Text tone="quiet">{question.marks ? `${question.marks} mark` : ''}</Text>
        <Text tone="quiet">{`(${question.kindLabel ?? ''})`}</Text>
      </View>
    }
  >
    <Text>
      Answer status:{' '}
      <Text kind="strong" tone={isCorrect ? 'green' : 'red'}>
        {isCorrect ? 'Correct' : 'Incorrect'}
      </Text>
    </Text>
  </QuestionView>
);

const styles = StyleSheet.create({
  note: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
});
