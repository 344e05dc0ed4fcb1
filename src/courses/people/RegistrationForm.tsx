import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { confirm, merged, show, toast } from '@/basics';
import {
  AskedField,
  Button,
  Card,
  colors,
  Icon,
  Loaded,
  PageTitle,
  ResultDialog,
  Screen,
  Section,
  space,
  Text,
  TextField,
  touchSize,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import {
  askedOf,
  getRegistrationForm,
  type RegistrationFormQuestion,
  registrationForm,
} from '../registrationForm';
import { askLms, saveWords } from '../requests';
import { QuestionDialog } from './QuestionDialog';
import { draftOf, newDraft, type QuestionDraft, type QuestionType, written } from './questionDraft';

const fixed = ['Designation*', 'Name*', 'Email*', 'Contact No.*', 'Organization*'];
const most = 10;
const byLabel = ({ labelText }: RegistrationFormQuestion) => labelText;

const types: { type: QuestionType; label: string }[] = [
  { type: 'dropDown', label: 'Drop down' },
  { type: 'checkbox', label: 'Checkbox' },
  { type: 'textField', label: 'Textfield' },
  { type: 'radio', label: 'Radio button' },
];

interface Writing {
  among: RegistrationFormQuestion[];
  at: number;
  start: QuestionDraft;
}

/** The questions that learners of other institutes answer when they enrol; the first five are always asked. */
export default function RegistrationForm() {
  const account = useAccount();
  const { courseId, courseTitle } = useParams<'RegistrationFormScreen'>();
  const load = useLoad(getRegistrationForm(account, courseId));
  const form = useKeptForm({
    name: `registrationForm.${courseId}`,
    keep: (typed) => typed,
    when: load.value !== undefined,
    start: { questions: load.value ?? [] },
    rowIds: { questions: byLabel },
  });
  const { questions } = form.values;
  const change = (changed: RegistrationFormQuestion[]) => form.change({ questions: changed });
  /** The question in the dialog, and its place among those of that moment: the end for a new one. */
  const [writing, setWriting] = useState<Writing>();
  const [message, setMessage] = useState<string>();

  const save = useAction({
    latest: async () => {
      const now = await readNow(getRegistrationForm(account, courseId));
      // One that comes back empty may just be missing: nothing is thrown away for that.
      return form.onTop({ questions: now.length > 0 ? now : undefined });
    },
    ask: ({ questions }: typeof form.values) =>
      askLms(account, 'lms_updateCustomizedRegistrationFormJson', {
        institute_id: account.instituteId,
        course_id: courseId,
        faculty_id: account.userId,
        customForm_json: JSON.stringify(questions),
      }),
    accept: isDone,
    // The whole form is sent each time.
    mayRepeat: true,
    changes: [registrationForm],
    words: saveWords,
    done(reply) {
      form.saved();
      setMessage(reply.message || 'The registration form has been saved.');
    },
  });

  const add = (type: QuestionType) =>
    questions.length < most
      ? setWriting({ among: questions, at: questions.length, start: newDraft(type) })
      : show(toast(`Maximum ${most} questions can be added.`));
  const remove = async (at: number) => {
    const message = 'Are you sure you want to delete this question?';
    if (await confirm({ message, yes: 'Yes', no: 'No' }))
      change(questions.filter((_, place) => place !== at));
  };

  // Nothing is written over a form that a colleague has changed since the last visit.
  const known = {
    ...load,
    value: load.isFresh || form.changed ? questions : undefined,
    loading: load.asking,
  };
  return (
    <Screen
      footer={
        known.value && (
          <Button full label="Save" loading={save.running} onPress={() => form.submit(save.run)} />
        )
      }
    >
      <PageTitle text={courseTitle} />
      <Loaded load={known}>
        {() => (
          <>
            <Section title="Information">
              {fixed.map((label) => (
                <TextField key={label} placeholder={label} value="" disabled />
              ))}
            </Section>
            <Section title="Custom Fields">
              <Text tone="quiet">{`Maximum ${most} questions can be added.`}</Text>
              {questions.map((question, at) => (
                <QuestionCard
                  key={at}
                  question={question}
                  at={at}
                  onEdit={() => setWriting({ among: questions, at, start: draftOf(question) })}
                  onRemove={() => void remove(at)}
                />
              ))}
              <View style={styles.types}>
                {types.map(({ type, label }) => (
                  <Button key={type} kind="tint" icon="plus" label={label} onPress={() => add(type)} />
                ))}
              </View>
            </Section>
          </>
        )}
      </Loaded>
      {writing && (
        <QuestionDialog
          name={`registrationQuestion.${courseId}.${writing.at}.${writing.start.type}`}
          start={writing.start}
          onClose={() => setWriting(undefined)}
          onSave={(draft) => {
            const { among: from, at } = writing;
            const to = [...from.slice(0, at), written(draft), ...from.slice(at + 1)];
            // A colleague's may have come between them while the dialog was open.
            change(merged(questions, { from, to }, byLabel).value);
            setWriting(undefined);
          }}
        />
      )}
      <ResultDialog
        open={message !== undefined}
        text={message}
        closeAfter={2000}
        onClose={() => setMessage(undefined)}
      />
    </Screen>
  );
}

interface QuestionProps {
  question: RegistrationFormQuestion;
  at: number;
  onEdit: () => void;
  onRemove: () => void;
}

/** A question with a look at how it is answered. */
function QuestionCard({ question, at, onEdit, onRemove }: QuestionProps) {
  const { type, labelText, mandatory } = question;
  const asked = askedOf(question, at);
  return (
    <Card>
      <View style={styles.head}>
        <View style={styles.words}>
          <Text kind="strong">{`${at + 1}. ${labelText}`}</Text>
          <Text kind="note" tone="quiet">
            {mandatory ? 'Mandatory' : 'Not mandatory'}
          </Text>
        </View>
        <Pressable role="button" aria-label={`Edit question ${at + 1}`} onPress={onEdit} style={styles.sign}>
          <Icon name="pencil-alt" size={16} color={colors.blue} />
        </Pressable>
        <Pressable
          role="button"
          aria-label={`Delete question ${at + 1}`}
          onPress={onRemove}
          style={styles.sign}
        >
          <Icon name="trash-alt" size={16} color={colors.red} />
        </Pressable>
      </View>
      <AskedField
        asked={{
          ...asked,
          label: '',
          placeholder: type === 'dropDown' ? 'Select options' : 'Text here',
          options: asked.options?.map((option, place) => ({
            ...option,
            label: type === 'dropDown' ? option.label : `${place + 1}. ${option.label}`,
          })),
        }}
        disabled={type === 'textField'}
        onChange={() => {}}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  types: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  head: { flexDirection: 'row', alignItems: 'flex-start' },
  words: { flex: 1 },
  sign: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: -12,
    marginRight: -4,
  },
});
