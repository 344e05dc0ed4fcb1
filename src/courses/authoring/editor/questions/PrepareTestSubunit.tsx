import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
import { Button, Dialog, List, Menu, ProgressDialog, QuestionView, Screen, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { solutionOf, type TestQuestion, toQuestion } from '../../../testQuestions';
import { changeWords } from '../requests';
import { useFormPage } from '../useFormPage';
import { kindOf, questionKinds, type WrittenKind } from './question';
import { deleteQuestion, getQuestions, questionChanges } from './requests';

const kinds = Object.keys(questionKinds) as WrittenKind[];

/** The questions of a test, with their right answers, as its author writes them. */
export default function PrepareTestSubunit() {
  const { title, ...test } = useParams<'PrepareTestSubunitScreen'>();
  const account = useAccount();
  useFormPage(title);
  const load = useLoad(getQuestions(account, test));
  const [choosing, setChoosing] = useState(false);
  const deleting = useAction({
    rowOf: ({ queId }: TestQuestion) => queId,
    ask: ({ queId }) => deleteQuestion(account, test, queId),
    accept: isDone,
    arrived: async ({ queId }) => {
      const left = await readNow(getQuestions(account, test));
      return left.some((question) => question.queId === queId) ? undefined : {};
    },
    changes: questionChanges,
    done: () => show(toast('Question deleted successfully')),
    words: {
      ...changeWords(),
      failed: (_, { success }) =>
        toast(
          success === 'true'
            ? 'Question could not be deleted'
            : 'Something went wrong, please try again later',
        ),
    },
  });
  const remove = async (question: TestQuestion) => {
    const message = 'Are you sure you want to delete this question?';
    if (await confirm({ title: question.questionText, message, yes: 'Yes', no: 'No' }))
      await deleting.run(question);
  };
  const add = (kind: WrittenKind) => {
    setChoosing(false);
    void go('TestQuestionScreen', { ...test, kind });
  };
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Question" onPress={() => setChoosing(true)} />}
    >
      <List
        rows={load.value ?? []}
        keyOf={({ queId }) => queId}
        loading={load.loading}
        failed={load.failed && !load.value}
        refreshing={load.refreshing}
        refresh={load.refresh}
        emptyText="No questions added, please add question by clicking on ' + ' icon"
        renderRow={(question, at) => {
          const kind = kindOf(question);
          const edit = () =>
            kind && void go('TestQuestionScreen', { ...test, kind, questionId: question.queId });
          const shown = toQuestion(question);
          return (
            <QuestionView
              question={shown}
              number={`${at + 1}.`}
              answer={solutionOf(question)}
              solved
              note={
                <View style={styles.line}>
                  <Text kind="note" tone="quiet" style={styles.kind}>
                    {shown.kindLabel}
                  </Text>
                  <Menu
                    label={`Question ${at + 1}`}
                    items={[
                      ...(kind ? [{ label: 'Edit', icon: 'pen' as const, onPress: edit }] : []),
                      { label: 'Delete', icon: 'trash', danger: true, onPress: () => void remove(question) },
                    ]}
                  />
                </View>
              }
            />
          );
        }}
      />
      <Dialog open={choosing} title="Add Question" closeOnPressMask onClose={() => setChoosing(false)}>
        {kinds.map((kind) => (
          <Button
            key={kind}
            full
            kind="tint"
            icon="clipboard-check"
            label={questionKinds[kind].title}
            onPress={() => add(kind)}
          />
        ))}
      </Dialog>
      <ProgressDialog open={deleting.running} text="Deleting the question." />
    </Screen>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', marginVertical: -12, marginRight: -12 },
  kind: { flex: 1 },
});
