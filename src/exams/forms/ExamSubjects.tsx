import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isDone, type Reply, readNow, together, useAction, useLoad } from '@/api';
import { commonFunction, isSameData, show, toast } from '@/basics';
import {
  Button,
  Card,
  Checkbox,
  EmptyState,
  Loaded,
  ProgressDialog,
  ResultDialog,
  Screen,
  Status,
  space,
  Text,
} from '@/components';
import { go, useForm } from '@/navigation';
import { useAccount } from '@/storage';
import type { ExamFormItem, FormView } from './examForms';
import { FormHeader } from './FormHeader';
import {
  type AssessmentType,
  type ExamFormDetails,
  type ExamSubject,
  getAssessmentTypes,
  getExamFormDetails,
  offeredTypes,
  sendExamForm,
  words,
} from './requests';
import {
  firstChoice,
  isFixed,
  type KnownForm,
  noChoice,
  problemOf,
  type SubjectChoice,
  sentChoice,
  subjectsIn,
  toggled,
  typesOf,
} from './subjectChoice';

interface Application {
  /** Nothing until the learner has chosen, or taken what the form chooses by itself. */
  choice?: SubjectChoice;
}

/** The subjects of a form with their assessment types: to choose and send, or to read what was sent. */
export function ExamSubjects({ form, view }: { form: ExamFormItem; view: FormView }) {
  const account = useAccount();
  const load = together({
    details: useLoad(getExamFormDetails(account, form)),
    types: useLoad(getAssessmentTypes(account, form)),
  });
  const known = load.value && { ...load.value.details, types: load.value.types };
  const application = useForm<Application>({
    start: { choice: undefined },
    check: ({ choice = noChoice }) => ({ choice: problemOf(form, choice) }),
    // Only so many may be taken.
    whole: { choice: (choice) => choice && subjectsIn(choice) },
  });
  const { choice = known ? firstChoice(form, known) : noChoice } = application.values;

  const [result, setResult] = useState<{ failed: boolean; message?: string }>();
  const end = (failed: boolean, { message }: Reply) => {
    application.saved();
    setResult({ failed, message });
  };
  /** What was sent from here or from another device. */
  const readSent = async () => {
    const { saved } = await readNow(getExamFormDetails(account, form));
    return { choice: sentChoice(saved) };
  };
  const submit = useAction({
    latest: async () => application.onTop(await readSent()),
    ask: ({ choice = noChoice }: Application) => sendExamForm(account, form, choice),
    arrived: async ({ choice = noChoice }) => {
      const sent = await readSent();
      const isThere = sent.choice && isSameData(subjectsIn(sent.choice), subjectsIn(choice));
      return isThere ? { message: 'Your exam form has been submitted.' } : undefined;
    },
    accept: isDone,
    changes: ['AssessmentGetExamForm', 'GetAssessmentExamFormResponseDetails'],
    done: (reply) => end(false, reply),
    failed: (reply, _, problem) => problem === 'refused' && end(true, reply),
    words: { offline: words.offline },
  });

  const choosing = view === 'choose';
  const button = choosing && known && known.subjects.length > 0 && (
    <Button
      full
      label="Submit"
      onPress={() => {
        application.change({ choice });
        application.submit(submit.run, (problem) => show(toast(problem, 'long')));
      }}
    />
  );
  return (
    <Screen footer={button} refreshing={load.refreshing} onRefresh={load.refresh}>
      <FormHeader form={form} />
      <Loaded load={load}>
        {({ details, types }) =>
          details.subjects.length === 0 ? (
            <EmptyState icon="file-alt" text="Form details are not available" />
          ) : (
            details.subjects.map((subject, at) => (
              <SubjectCard
                key={subject.subjectid}
                subject={subject}
                columns={details.columns}
                types={typesOnForm(subject, { ...details, types })}
                taken={choice.subjectData[subject.subjectid]}
                fixed={isFixed(form, choice, subject, at)}
                onToggle={
                  choosing
                    ? () => application.change({ choice: toggled(choice, subject, { ...details, types }) })
                    : undefined
                }
              />
            ))
          )
        }
      </Loaded>
      <ProgressDialog open={submit.running} text="Submitting Form..." />
      <ResultDialog
        open={result !== undefined}
        failed={result?.failed}
        title={result?.failed ? 'Fail' : 'Success'}
        text={result?.message}
        onClose={() => void go('ExamFormDashboard')}
      />
    </Screen>
  );
}

const typesOnForm = (subject: ExamSubject, known: KnownForm) =>
  offeredTypes(known.types, known).filter(({ id }) => typesOf(subject, known).includes(id));

interface CardProps {
  subject: ExamSubject;
  columns: ExamFormDetails['columns'];
  /** Those that come with it. */
  types: AssessmentType[];
  /** The assessment types that the learner takes in it; nothing when the subject isn't chosen. */
  taken?: string[];
  fixed: boolean;
  /** Without it the subject can only be read. */
  onToggle?: () => void;
}

function SubjectCard({ subject, columns, types, taken, fixed, onToggle }: CardProps) {
  const texts: Record<string, string> = {
    'Course Code': subject.course_code,
    'Course Name': subject.subject_name,
  };
  const name = columns.flatMap((column) => texts[column] || []).join(' ') || subject.subject_name;
  const kind = [
    columns.includes('Course Type') && commonFunction.toCamelCase(subject.subject_type),
    columns.includes('Course Choice') && commonFunction.toCamelCase(subject.subject_choice),
  ];
  return (
    <Card>
      {onToggle ? (
        <Checkbox label={name} value={taken !== undefined} disabled={fixed} onChange={onToggle} />
      ) : (
        <Text kind="strong">{name}</Text>
      )}
      <View style={[styles.below, onToggle && styles.indented]}>
        <Text tone="quiet" style={{ width: '100%' }}>
          {kind.filter(Boolean).join(' | ')}
        </Text>
        {types.map(({ id, name }) => {
          const on = taken?.includes(id);
          return <Status key={id} word={name} tone={on ? 'blue' : 'quiet'} icon={on ? 'check' : undefined} />;
        })}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  below: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  // Under the words beside the box.
  indented: { paddingLeft: 22 + space.medium },
});
