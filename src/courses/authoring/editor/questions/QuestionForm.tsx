import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { foundNew, isDone, readNow, useLoad } from '@/api';
import { isSameText, show, toast } from '@/basics';
import { Button, ProgressDialog, Screen, space, TextField } from '@/components';
import { useKeptForm, useParams, useSaving } from '@/navigation';
import { useAccount } from '@/storage';
import type { TestQuestion } from '../../../testQuestions';
import { changeWords } from '../requests';
import { Stored } from '../Stored';
import { useFormPage } from '../useFormPage';
import { PictureOf } from './EntryPictures';
import { OptionFields } from './OptionFields';
import {
  emptyEntry,
  entryOf,
  problemOf,
  type QuestionEntry,
  questionKinds,
  withoutNewPictures,
} from './question';
import { addQuestion, getQuestions, questionChanges, updateQuestion } from './requests';

/** Writes the questions of a test, one after the other, or changes one. */
export default function QuestionForm() {
  const { kind, questionId, ...test } = useParams<'TestQuestionScreen'>();
  const questions = useLoad({
    ...getQuestions(useAccount(), test),
    when: questionId !== undefined,
    onReturn: false,
  });
  const close = useFormPage(questionKinds[kind].title);
  const [turn, setTurn] = useState(0);
  if (!questionId) return <Fields key={turn} close={close} next={() => setTurn(turn + 1)} />;
  return (
    <Stored load={questions} find={(known) => known.find(({ queId }) => queId === questionId)}>
      {(question) => <Fields question={question} close={close} />}
    </Stored>
  );
}

interface Props {
  /** The one that is changed. */
  question?: TestQuestion;
  close: () => void;
  /** Goes on with an empty question. */
  next?: () => void;
}

function Fields({ question, close, next }: Props) {
  const { kind, questionId, ...test } = useParams<'TestQuestionScreen'>();
  const account = useAccount();
  const [start] = useState(() => (question ? entryOf(question) : emptyEntry(kind)));
  const form = useKeptForm<QuestionEntry>({
    name: `courseQuestion.${test.testId}.${questionId ?? kind}`,
    keep: withoutNewPictures,
    start,
    check: problemOf,
    // Once they are stored options get ids, and pictures other names.
    whole: {
      options: (options) => options.map(({ text, correct }) => [text, correct]),
      picture: () => '',
      explanationPicture: () => '',
    },
  });
  const questionsNow = () => readNow(getQuestions(account, test));
  /** Another question follows once this one is saved. */
  const goesOn = useRef(false);
  const saving = useSaving<QuestionEntry, TestQuestion>({
    form,
    record: question,
    valuesOf(known) {
      const { options, ...stored } = entryOf(known);
      // Every question has answers: where none come they are missing, and those that are known stay.
      return options.length > 0 ? { ...stored, options } : stored;
    },
    now: async ({ queId }) => (await questionsNow()).find((one) => one.queId === queId),
    ask: (entry, known) =>
      known ? updateQuestion(account, test, known.queId, entry) : addQuestion(account, test, kind, entry),
    accept: isDone,
    added: foundNew({
      rows: questionsNow,
      idOf: ({ queId }) => queId,
      isSent: ({ questionText }, { text }) => isSameText(questionText, text),
    }),
    changes: questionChanges,
    done() {
      show(toast(question ? 'Updated successfully' : 'Question added successfully'));
      if (goesOn.current) next?.();
      else close();
    },
    words: {
      ...changeWords(),
      failed(message, { success, questionExistsAlready }) {
        if (success !== 'true') return toast('Something went wrong, please try again later');
        if (!question) return toast(message ?? 'The question could not be added.', 'long');
        return toast(
          questionExistsAlready === 'no'
            ? 'Could not be updated'
            : 'Same question already exists for the test.',
          'long',
        );
      },
    },
  });
  const save = (goOn: boolean) => {
    goesOn.current = goOn;
    form.submit(saving.run);
  };
  const { values, field, change, showErrors } = form;
  return (
    <Screen
      footer={
        <View style={styles.buttons}>
          {next && (
            <View style={styles.button}>
              <Button full kind="tint" label="Add and Next" onPress={() => save(true)} />
            </View>
          )}
          <View style={styles.button}>
            <Button full label={questionId ? 'Update' : 'Add'} onPress={() => save(false)} />
          </View>
        </View>
      }
    >
      <TextField
        label="Question"
        required
        multiline
        placeholder="Question text"
        maxLength={1500}
        note="Max character limit is 1500"
        autoFocus={!questionId}
        {...field('text')}
      />
      <PictureOf of="questionImage" picture={values.picture} onChange={(picture) => change({ picture })} />
      <OptionFields
        kind={kind}
        {...field('options')}
        onChange={(made) => change(({ options }) => ({ options: made(options) }))}
        onProblem={(problem) => showErrors({ options: problem })}
      />
      <TextField
        label="Explanation"
        multiline
        placeholder="Explanation"
        maxLength={500}
        note="Max character limit is 500"
        {...field('explanation')}
      />
      <PictureOf
        of="explainationImage"
        picture={values.explanationPicture}
        onChange={(explanationPicture) => change({ explanationPicture })}
      />
      <ProgressDialog open={saving.running} text="Saving the question" />
    </Screen>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.small },
  button: { flex: 1 },
});
