/*
 * Loads and lists the outcomes of a course, in one of two kinds. The kind settles the action to
 * call, the field of the reply that holds the list, the words for an empty list and whether values
 * are HTML. It can be given by a tab, or taken from the route when the list is a screen of its
 * own.
 */
import { useRoute } from '@react-navigation/native';
import { toLoad, useLoad } from '@/api';
import { listIn } from '@/basics';
import { Card, EmptyState, Html, List, Screen, Text } from '@/components';
import { useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import type { AssignedCourse } from '../model/courses';
import { callOlder } from '../requests';

interface Outcome {
  uid: Id;
  /** Its code, as the institute shows it. */
  userid: string;
  /**
   * HTML for unit outcomes and plain text for course outcomes, where quotes and angle brackets
   * must show as they are.
   */
  value: string;
}

/** By the screens that show them. */
const kinds = {
  ViewCourseOutcome: {
    action: 'getCourseOutcome',
    list: 'outcome',
    empty: 'Course Outcome have not been added for this subject.',
    formatted: false,
  },
  ViewUnitOutcomeScreen: {
    action: 'getUnitAndPracticalOutcome',
    list: 'UOPrO',
    empty: 'Unit Outcome have not been added for this subject.',
    formatted: true,
  },
};

type Kind = keyof typeof kinds;

/**
 * Both kinds ask the same address with the same fields. They differ in the action and in where the
 * list sits: "outcome" for a course, "UOPrO" for units and practicals.
 */
const getOutcomes = ({ yearId }: Account, course: AssignedCourse, kind: Kind) =>
  toLoad(
    callOlder('fields'),
    'api-app/instructor/outcome.php',
    kinds[kind].action,
    { groupid: course.semesterId, acayr: yearId, subid: course.subjectId, sid: course.streamId },
    (reply) => listIn<Outcome>(reply[kinds[kind].list]),
    { refusedIfEmpty: true },
  );

export default function OutcomeScreen() {
  // The route name is used as the key of a kind, so this screen has to be registered under one of
  // those two names. Under another name the lookup in kinds would find nothing.
  return <Outcomes course={useParams<Kind>().item} of={useRoute().name as Kind} />;
}

/** What learners can do after a course, or after its units and practicals. */
export function Outcomes({ course, of }: { course: AssignedCourse; of: Kind }) {
  const outcomes = useLoad(getOutcomes(useAccount(), course, of));
  const { empty, formatted } = kinds[of];
  return (
    <Screen ownScroll>
      <List
        rows={outcomes.value ?? []}
        keyOf={({ uid }) => String(uid)}
        renderRow={({ userid, value }) => (
          <Card>
            <Text tone="quiet">{userid}</Text>
            {formatted ? <Html html={value} /> : <Text>{value}</Text>}
          </Card>
        )}
        loading={outcomes.loading}
        failed={outcomes.failed}
        refused={outcomes.refused}
        refreshing={outcomes.refreshing}
        refresh={() => void outcomes.refresh()}
        empty={<EmptyState icon="bullseye" text={empty} />}
      />
    </Screen>
  );
}
