/*
 * Takes a teacher through the learners of one set, with each learner's answers and marks in two
 * tabs. The page component owns the loaded performances and students, while Learners keeps who is
 * shown and whether marks are typed but not saved. Saved grades and newer performances travel up
 * through onSaved and onNewer into performances.replace, and come back down as props.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { confirm, personName } from '@/basics';
import {
  Avatar,
  Card,
  colors,
  EmptyState,
  Icon,
  type IconName,
  Loaded,
  Screen,
  space,
  Tabs,
  Text,
  touchSize,
} from '@/components';
import { useParams } from '@/navigation';
import { typeOf } from '../assignment';
import { AnswerSheet } from './AnswerSheet';
import { subjectText } from './FacultyAssignmentList';
import { MarksEntry } from './MarksEntry';
import {
  type Grade,
  getPerformances,
  getStudents,
  type Performance,
  type Performances,
  type Student,
} from './requests';

/** What the learners of a set have handed in, one after the other. */
export default function AssignmentSetGradingTabs() {
  const { setDetails } = useParams<'AssignmentGrading'>();
  const performances = useLoad(getPerformances(setDetails));
  // Only the performances must be fresh before the page is shown; the students may still be those
  // of an earlier load.
  const students = useLoad(getStudents(setDetails));
  // Marks are never entered over those of an earlier visit.
  const both = {
    value:
      performances.isFresh && performances.value && students.value
        ? { performances: performances.value, students: students.value }
        : undefined,
    loading: performances.asking || students.loading,
    failed: performances.failed || students.failed,
    // Settles only when both have been asked again, since the page needs the two together.
    refresh: () => Promise.all([performances.refresh(), students.refresh()]),
  };
  return (
    <Loaded page load={both}>
      {({ performances: found, students: all }) => {
        // Keeps the order of the students and drops those without a performance. Learners relies
        // on this, because it looks up the performance of whoever is shown without checking for a
        // gap. Ids become text because they serve as keys.
        const learners = all.filter(({ id }) => found[String(id)]);
        if (learners.length === 0)
          return (
            <Screen>
              <EmptyState icon="users" text="Assignment not assigned to students yet" />
            </Screen>
          );
        // A saved grade is written into the loaded data at once, replacing only this learner's
        // entry. The comment of a grade is stored there as instructor_review.
        return (
          <Learners
            learners={learners}
            performances={found}
            onNewer={performances.replace}
            onSaved={(performance, { marks, comment, evaluation }) =>
              performances.replace({
                ...found,
                [String(performance.studentId)]: {
                  ...performance,
                  marks,
                  instructor_review: comment,
                  evaluation,
                },
              })
            }
          />
        );
      }}
    </Loaded>
  );
}

/**
 * The list must not be empty, and each learner in it needs an entry in performances under the id
 * as text; the casts in Learners depend on both.
 */
interface Props {
  learners: Student[];
  performances: Performances;
  onNewer: (performances: Performances) => void;
  onSaved: (performance: Performance, grade: Grade) => void;
}

function Learners({ learners, performances, onNewer, onSaved }: Props) {
  const { setDetails } = useParams<'AssignmentGrading'>();
  const { assignment, set } = setDetails;
  // Not the place: what is read anew while marks are typed may hold more learners.
  const [shown, setShown] = useState(learners[0]?.id);
  const [typed, setTyped] = useState(false);
  // findIndex gives -1 when the shown learner is missing after a reload; the first learner is then
  // shown instead of none.
  const at = Math.max(
    0,
    learners.findIndex(({ id }) => id === shown),
  );
  const learner = learners[at] as Student;
  const performance = performances[String(learner.id)] as Performance;

  // Takes a place in the present list but stores the id found there: Next on the first of three
  // learners calls move(1) and keeps the second one's id.
  const move = async (to: number) => {
    const question = { title: 'Leave without saving?', message: 'The marks you have entered are not saved.' };
    // Waits for the answer before anything changes, so Stay leaves both the learner and the typed
    // marks as they are.
    if (typed && !(await confirm({ ...question, yes: 'Leave', no: 'Stay' }))) return;
    // What was typed goes away with the tabs of the old learner, so the mark has to go too.
    // Otherwise the next step would ask about marks that nobody entered.
    setTyped(false);
    setShown(learners[to]?.id);
  };

  const answers = {
    name: 'answers',
    label: 'Answer Sheet',
    render: () => <AnswerSheet performance={performance} pattern={set.pattern} />,
  };
  const marks = {
    name: 'marks',
    label: 'Marks',
    // MarksEntry reports typing through setTyped, which arms the question in move. A saved grade
    // is tied here to the performance it was drawn with, so it lands on that learner.
    render: () => (
      <MarksEntry
        performance={performance}
        onTyped={setTyped}
        onNewer={onNewer}
        onSaved={(grade) => onSaved(performance, grade)}
      />
    ),
  };

  return (
    <View style={styles.all}>
      <View style={styles.head}>
        <Text tone="quiet">{subjectText(assignment)}</Text>
        <Text kind="strong">{[set.title, typeOf(set.pattern)].filter(Boolean).join(' | ')}</Text>
        <Card style={styles.learner}>
          <Avatar name={personName(learner.firstName, learner.lastName)} />
          <LearnerWords learner={learner} performance={performance} />
          <View style={styles.arrows}>
            <Arrow
              icon="chevron-left"
              label="Previous"
              disabled={at === 0}
              onPress={() => void move(at - 1)}
            />
            <Text>{`${at + 1} / ${learners.length}`}</Text>
            <Arrow
              icon="chevron-right"
              label="Next"
              disabled={at === learners.length - 1}
              onPress={() => void move(at + 1)}
            />
          </View>
        </Card>
      </View>
      <Tabs
        // Each learner starts with what is stored.
        key={String(learner.id)}
        // Answers that were given in the application stand beside their marks.
        tabs={set.pattern === 'exam' ? [marks, answers] : [answers, marks]}
      />
    </View>
  );
}

interface ArrowProps {
  icon: IconName;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The button holds only an icon, so the label is what names it for screen readers and for the
 * tests.
 */
const Arrow = ({ icon, label, disabled, onPress }: ArrowProps) => (
  <Pressable role="button" aria-label={label} disabled={disabled} onPress={onPress} style={styles.arrow}>
    <Icon name={icon} color={disabled ? colors.line : colors.blue} />
  </Pressable>
);

function LearnerWords({ learner, performance }: { learner: Student; performance: Performance }) {
  // Any evaluation counts as graded, even with 0 marks, and so do marks above 0 without one. Marks
  // of 0 with an empty evaluation show no line, since they may only mean that nobody has graded
  // yet.
  const graded = performance.evaluation || Number(performance.marks) > 0;
  return (
    <View style={styles.words}>
      <Text kind="strong" numberOfLines={2}>
        {personName(learner.firstName, learner.lastName)}
      </Text>
      {!!learner.rollno && <Text tone="quiet">{`Roll No : ${learner.rollno}`}</Text>}
      {!!graded && <Text tone="quiet">{`Obtained Marks : ${Number(performance.marks) || 0}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  head: { padding: space.page, gap: space.tiny },
  learner: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.small,
    rowGap: 0,
    marginTop: space.small,
    paddingVertical: space.small,
  },
  // The arrows go below a name that would be squeezed beside them.
  words: { flex: 1, minWidth: 110 },
  arrows: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  arrow: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
