import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, findRow, Problem, readNow, useAction, useLoad, useUploadProgress } from '@/api';
import { confirm, type Question, show, snackbar, textIn, toast } from '@/basics';
import {
  Button,
  OpenForm,
  PageTitle,
  ProgressBar,
  ProgressDialog,
  ResultDialog,
  Screen,
  space,
  Text,
  withoutFiles,
} from '@/components';
import { closeScreen, goBack, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { nameOf, questionsOn, type Values, wholeAnswers } from './answers';
import { CourseSelection } from './CourseSelection';
import { problemOf } from './checks';
import { courseProblem, courseWords, hiddenCourses, templateIn, ticksIn } from './courses';
import { QuestionField } from './QuestionField';
import { type ApplicationForm, type AssignedForm, type FormPage, isSubmitted } from './records';
import { formsAction, getDues, getForm, getForms, getSections, saveForm, words } from './requests';
import { asSaved, coursePageOf, startOfForm, toSave, withNews } from './saving';

const closedText = 'The form is no longer editable as its status has changed.';
const duesText = 'You are not permitted to submit the form as your fees are pending.';

const withoutAnswers: Question = {
  title: 'Save without your earlier answers?',
  message:
    'You have saved answers in this form before, but they can not be read here. What you save now takes their place.',
  yes: 'Save',
  no: 'Go Back',
  better: 'no',
};

/** A form of several pages that the institute has put together: each is saved before the next one opens. */
export default function ApplicationFormScreen() {
  const assigned = useParams<'ApplicationForm'>();
  const load = useLoad({
    ...getForm(useAccount(), assigned),
    done: ({ editable }) => {
      if (editable) return;
      show(toast(closedText));
      closeScreen('ApplicationForm');
    },
  });
  const open = load.value?.editable ? load.value : undefined;
  return (
    <OpenForm load={{ ...load, value: open }}>
      {(opened) => <Pages assigned={assigned} opened={opened} />}
    </OpenForm>
  );
}

function Pages({ assigned, opened }: { assigned: AssignedForm; opened: ApplicationForm }) {
  const account = useAccount();
  /** With the answers that were loaded or saved last. */
  const [form, setForm] = useState(opened);
  const [at, setAt] = useState(0);
  const [isOver, setOver] = useState(false);
  const page = form.pages[at];
  const isLast = at >= form.pages.length - 1;
  const coursePage = coursePageOf(form);

  const wasTold = useRef(false);
  const dues = useLoad({
    ...getDues(account, form.dueYears),
    done: (owes) => {
      if (!owes || !form.barsDues || wasTold.current) return;
      wasTold.current = true;
      show(snackbar(duesText, 'long'));
    },
  });
  const isBarred = isLast && form.barsDues && !dues.failed && dues.value === true;

  const problemsOn = (one: FormPage | undefined, values: Values) =>
    one
      ? questionsOn(form, one, values).map((question) => [
          nameOf(question),
          problemOf(question, values[nameOf(question)]),
        ])
      : [];
  const filling = useKeptForm<Values>({
    name: `admission form ${assigned.formAssignedId ?? assigned.id}`,
    keep: withoutFiles,
    stays: true,
    start: startOfForm(form),
    whole: { ...wholeAnswers(form), courses: courseWords },
    check: (values) => {
      // Whoever has to pay first keeps what is there, finished or not.
      if (isBarred) return {};
      const pages = isLast ? [page, ...form.pages] : [page];
      return Object.fromEntries(pages.flatMap((one) => problemsOn(one, values)));
    },
  });
  const { values } = filling;

  const template = templateIn(values);
  const sections = useLoad(getSections(account, template));
  const ticks = ticksIn(values, sections.value ?? []);
  const judgesCourses = coursePage !== undefined && !isBarred && (isLast || page === coursePage);
  // What is ticked can't be judged, or sent, before the sections are there.
  const needsSections = judgesCourses || page === coursePage || template !== form.templateId;
  const waitsForSections = template !== '' && needsSections && !sections.value;

  /** The form with the answers that the portal has by now: they go out all together. */
  const now = useRef(form);
  const latest = async () => {
    const read = await readNow(getForm(account, assigned));
    if (!read.editable) throw new Problem('refused', { message: closedText });
    now.current = withNews(form, read);
    return filling.onTop(startOfForm(now.current));
  };
  const sent = useRef(form);
  const { percent, watch } = useUploadProgress();
  const send = (status: 'Save' | 'Submit') => (answers: Values, _: unknown, signal: AbortSignal) => {
    const saving = toSave(
      now.current,
      answers,
      (id) => (id === template ? sections.value : undefined),
      status,
    );
    sent.current = asSaved(now.current, saving);
    return saveForm(account, assigned, saving, watch(saving.files, signal));
  };
  const keepSaved = () => {
    filling.saved();
    setForm(sent.current);
  };
  const keepSubmitted = () => {
    keepSaved();
    setOver(true);
  };

  const saving = useAction<Values>({
    latest,
    ask: send('Save'),
    accept: acceptStatus,
    // All answers each time.
    mayRepeat: true,
    changes: [formsAction],
    done: ({ message }) => {
      keepSaved();
      if (!isLast) return setAt(at + 1);
      show(toast(message || 'Saved.'));
      // The fees may have been paid elsewhere meanwhile.
      void dues.refresh();
    },
    words,
  });
  const submitting = useAction<Values>({
    latest,
    ask: send('Submit'),
    accept: acceptStatus,
    arrived: async () => {
      const row = await findRow(getForms(account), ({ id }) => id === assigned.id);
      return row && isSubmitted(row) ? {} : undefined;
    },
    changes: [formsAction],
    done: keepSubmitted,
    // It is closed now, with or without the latest changes.
    earlier: keepSubmitted,
    words,
  });

  /** The user has agreed, or there is nothing hidden that would be lost. */
  const mayReplace = useRef(false);
  const goOn = () => {
    if (waitsForSections) return void sections.refresh();
    const say = (problem: string) => show(snackbar(problem, 'long'));
    filling.submit(async (answers) => {
      const known = sections.value ?? [];
      const isJudged = judgesCourses && hiddenCourses(values, known).length === 0;
      const problem = isJudged && courseProblem(coursePage.title, known, ticks);
      if (problem) return say(problem);
      mayReplace.current ||= !form.hidesAnswers || (await confirm(withoutAnswers));
      if (!mayReplace.current) return;
      return (isLast && !isBarred ? submitting : saving).run(answers);
    }, say);
  };

  const isRunning = saving.running || submitting.running;
  return (
    <Screen
      // Each page starts at its top.
      key={at}
      footer={
        <View style={styles.buttons}>
          {at > 0 && (
            <View style={styles.button}>
              <Button full kind="tint" label="Previous" disabled={isRunning} onPress={() => setAt(at - 1)} />
            </View>
          )}
          <View style={styles.button}>
            <Button
              full
              label={isBarred ? 'Save' : isLast ? 'Submit' : 'Next'}
              loading={
                isRunning || (waitsForSections && sections.asking) || (isLast && form.barsDues && dues.asking)
              }
              onPress={goOn}
            />
          </View>
        </View>
      }
    >
      <PageTitle text={textIn(assigned.firstComponentName)} />
      <View style={{ gap: space.small }}>
        <Text tone="quiet">{`${at + 1} of ${form.pages.length} Sections`}</Text>
        <ProgressBar label="Sections" value={(at + 1) / form.pages.length} />
      </View>
      {isBarred && <Text tone="red">{duesText}</Text>}
      {!!page?.title && <Text kind="heading">{page.title}</Text>}
      {page?.courses ? (
        <CourseSelection
          courses={page.courses}
          sections={sections}
          values={values}
          onChange={(change) => filling.change(change)}
        />
      ) : (
        page &&
        questionsOn(form, page, values).map((question) => (
          <QuestionField
            key={question.key}
            question={question}
            stored={form.answers[question.key]}
            disabled={isRunning}
            {...filling.field(nameOf(question))}
          />
        ))
      )}
      <ProgressDialog
        open={isRunning}
        text={submitting.running ? 'Submitting ...' : 'Saving ...'}
        percent={percent}
        callOff={submitting.running ? submitting.callOff : saving.callOff}
      />
      <ResultDialog open={isOver} title="Form Submitted Successfully" onClose={() => void goBack()} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.medium },
  button: { flex: 1 },
});
