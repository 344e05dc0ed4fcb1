import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { acceptTrue, noConnection, Problem, readNow, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  Card,
  EmptyState,
  Loaded,
  ProgressDialog,
  Screen,
  space,
  Text,
  TextField,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { readAnswers } from '../answers';
import { Paper } from '../PaperView';
import { type PaperPart, type PaperQuestion, questionsIn } from '../paper';
import {
  isSameGrade,
  type MarksPerQuestion,
  marksProblem,
  movedTotal,
  plainNumber,
  storedMarks,
  totalOf,
} from './marks';
import {
  type Grade,
  getPaperToGrade,
  getPerformances,
  type Performance,
  type Performances,
  saveGrading,
} from './requests';

interface Props {
  performance: Performance;
  /** Whether something is typed that isn't saved. */
  onTyped: (typed: boolean) => void;
  /** What was handed in or graded since it was read. */
  onNewer: (performances: Performances) => void;
  onSaved: (grade: Grade) => void;
}

/** The marks of one learner: as a whole, or question by question. */
export function MarksEntry(props: Props) {
  const { setDetails } = useParams<'AssignmentGrading'>();
  const byQuestion = setDetails.set.pattern !== 'upload';
  const paper = useLoad({ ...getPaperToGrade(setDetails), when: byQuestion });
  if (!props.performance.performance) {
    return (
      <Screen>
        <EmptyState icon="file" text="Assignment is not submitted by student yet." />
      </Screen>
    );
  }
  if (!byQuestion) return <Entry {...props} paper={[]} />;
  return (
    <Loaded page load={paper}>
      {(parts) => <Entry {...props} paper={parts} />}
    </Loaded>
  );
}

interface Values {
  /** Of an assignment without questions. */
  total: string;
  comment: string;
  /** Only what is typed here: the others stay as a colleague may give them meanwhile. */
  marks: MarksPerQuestion;
}

/** What is stored, with what is typed here over it. */
function useGrade(performance: Performance, questions: PaperQuestion[]) {
  const { set } = useParams<'AssignmentGrading'>().setDetails;
  const whole = set.pattern === 'upload';
  const stored = storedMarks(performance.evaluation, questions);
  const storedTotal = whole ? plainNumber(performance.marks) : totalOf(performance.marks, stored);
  const form = useKeptForm<Values>({
    name: `marks.${set.unique_id}.${performance.studentId}`,
    keep: (typed) => typed,
    start: { marks: {}, total: storedTotal, comment: performance.instructor_review ?? '' },
  });
  const marksIn = (values: Values): MarksPerQuestion => ({ ...stored, ...values.marks });
  const totalIn = (values: Values) => (whole ? values.total : movedTotal(storedTotal, stored, values.marks));

  const gradeOf = (values: Values): Grade => {
    const marks = marksIn(values);
    const each = Object.fromEntries(questions.map(({ id }) => [id, { marks: marks[id] ?? '' }]));
    return {
      marks: totalIn(values),
      comment: values.comment,
      evaluation: whole ? 'graded' : JSON.stringify(questions.length > 0 ? each : null),
    };
  };
  return { form, marks: marksIn(form.values), total: totalIn(form.values), gradeOf };
}

const changed =
  'The answer or its marks have changed since you opened them. Please look again before you save.';

function Entry({ performance, paper, onTyped, onNewer, onSaved }: Props & { paper: PaperPart[] }) {
  const { setDetails } = useParams<'AssignmentGrading'>();
  const { assignment, set } = setDetails;
  const whole = set.pattern === 'upload';
  const questions = questionsIn(paper);
  const { form, marks, total, gradeOf } = useGrade(performance, questions);
  // A Type B assignment is answered by a file.
  const answers = set.pattern === 'exam' ? readAnswers(performance.performance, questions) : undefined;
  const { comment } = form.values;
  const { change } = form;
  const typed = form.changed;
  useEffect(() => onTyped(typed), [typed]);

  /** An attempt whose answer was lost is nobody else's. */
  const tried = useRef<Parameters<typeof isSameGrade>[0][]>([]);
  const save = useAction({
    // The learner may have handed in another file, or a colleague have graded this one.
    before: async (values: Values) => {
      const all = await readNow(getPerformances(setDetails));
      const now: Partial<Performance> = all[String(performance.studentId)] ?? {};
      const { marks, comment, evaluation } = gradeOf(values);
      tried.current.push({ marks, instructor_review: comment, evaluation });
      const isAsSeen = [performance, ...tried.current].some((one) => isSameGrade(now, one, questions));
      // Answers may come as a record instead of its text. What is handed in again may have another id.
      const workIn = (one: Partial<Performance>) => JSON.stringify([one.performance, one.unique_id]);
      if (isAsSeen && workIn(now) === workIn(performance)) return;
      // Where nothing came of this learner, what is typed stays on the screen.
      if (all[String(performance.studentId)]) onNewer(all);
      throw new Problem('refused', { message: changed });
    },
    // The same marks again change nothing.
    ask: (values: Values) => saveGrading(setDetails, performance, gradeOf(values)),
    mayRepeat: true,
    accept: acceptTrue,
    done: ({ message }, values) => {
      onSaved(gradeOf(values));
      form.reset();
      show(toast(message));
    },
    words: {
      offline: noConnection.wrongToast,
      failed: (message) => toast(message ?? 'Something went wrong, please try again.'),
    },
  });

  const takeTotal = (text: string) => {
    const problem = marksProblem(text, assignment.marks, false);
    if (problem) show(toast(problem));
    else change({ total: text });
  };
  const takeMarks = ({ id, marks: most }: PaperQuestion, text: string) => {
    const problem = marksProblem(text, most, true);
    if (problem) return show(toast(problem));
    change((now) => ({ marks: { ...now.marks, [id]: text } }));
  };

  return (
    <Screen
      footer={<Button full label="Save" loading={save.running} onPress={() => form.submit(save.run)} />}
    >
      {whole ? (
        <Card>
          <TextField
            label={`Obtained Marks (Total : ${Number(assignment.marks) || 0} Marks)`}
            placeholder="Enter Obtained Marks"
            keyboardType="decimal-pad"
            maxLength={10}
            value={total}
            onChange={takeTotal}
          />
        </Card>
      ) : (
        <>
          <Paper parts={paper} answers={answers} marks={marks} onMarks={takeMarks} />
          <View style={{ flexDirection: 'row', justifyContent: 'space-between', gap: space.medium }}>
            <Text kind="heading">Total</Text>
            <Text kind="amount">{`${total || 0} / ${Number(assignment.marks) || 0}`}</Text>
          </View>
        </>
      )}
      <TextField
        multiline
        label="Comments"
        placeholder="Enter Comments (If Any)"
        value={comment}
        onChange={(text) => change({ comment: text })}
      />
      <ProgressDialog open={save.running} text="Saving" />
    </Screen>
  );
}
