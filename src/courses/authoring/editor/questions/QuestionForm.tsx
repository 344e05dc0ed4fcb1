import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { foundNew, isDone, readNow, useAction, useLoad } from '@/api';
import { isSameText, show, toast } from '@/basics';
import { Button, ProgressDialog, Screen, space, TextField } from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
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
  if (!questionId)
    return <Fields key={turn} start={emptyEntry(kind)} close={close} next={() => setTurn(turn + 1)} />;
  return (
    <Stored load={questions} find={(known) => known.find(({ queId }) => queId === questionId)}>
      {(stored) => <Fields start={entryOf(stored)} close={close} />}
    </Stored>
  );
}

interface Props {
  start: QuestionEntry;
  close: () => void;
  /** Goes on with an empty question. */
  next?: () => void;
}

function Fields({ start: given, close, next }: Props) {
  const { kind, questionId, ...test } = useParams<'TestQuestionScreen'>();
  const account = useAccount();
  const [start] = useState(given);
  const [savedId, setSavedId] = useState(questionId);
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
  const saving = useAction({
    draft: form.draft,
    latest: async (_: QuestionEntry) => {
      const now = savedId && (await questionsNow()).find(({ queId }) => queId === savedId);
      if (!now) return form.onTop({});
      const { options, ...stored } = entryOf(now);
      // Every question has answers: where none come they are missing, and those that are known stay.
      return form.onTop(options.length > 0 ? { ...stored, options } : stored);
    },
    ask: (entry) =>
      savedId ? updateQuestion(account, test, savedId, entry) : addQuestion(account, test, kind, entry),
    accept: isDone,
    mayRepeat: savedId !== undefined,
    ...(!savedId &&
      foundNew({
        rows: questionsNow,
        idOf: ({ queId }) => queId,
        isSent: ({ questionText }, { text }: QuestionEntry) => isSameText(questionText, text),
      })),
    earlier: ({ found }) => setSavedId(found.queId),
    changes: questionChanges,
    done() {
      show(toast(questionId ? 'Updated successfully' : 'Question added successfully'));
      form.saved();
      if (goesOn.current) next?.();
      else close();
    },
    words: {
      ...changeWords(),
      failed(message, { success, questionExistsAlready }) {
        if (success !== 'true') return toast('Something went wrong, please try again later');
        if (!savedId) return toast(message ?? 'The question could not be added.', 'long');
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
