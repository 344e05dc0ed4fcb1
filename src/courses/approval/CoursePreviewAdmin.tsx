/*
 * Lets an approver tick units of a course and approve them or ask for changes with a comment.
 * Ticks hold the units as they were seen; opening the dialog copies the valid ones into
 * `deciding`, and that copy is what gets checked and sent. A success clears the ticks and shows
 * the result, whereas units that changed meanwhile bring a message and a return to the course. The
 * comment is kept per course throughout.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { isDone, noConnection, type Reply, reload, useAction, useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
import { Button, Checkbox, DecisionDialog, ResultDialog, space } from '@/components';
import { useParams } from '@/navigation';
import { useAccount, useKept } from '@/storage';
import type { CourseUnit } from '../content';
import { CourseReview } from './CourseReview';
import {
  decideUnits,
  getReviewedCourse,
  haveMoved,
  isUnchanged,
  refuseChanged,
  reviewActions,
  type UnitDecision,
} from './requests';

/**
 * The keys are the actions sent to the portal, the values serve as both dialog title and button
 * label.
 */
const decisions = { approved: 'Approve', 'requested-for-change': 'Request for change' };

const words = {
  offline: noConnection.retryToast,
  // No toast when `changed` is set, because the failed handler of the action then opens a dialog
  // that names the units. Otherwise the wording depends on whether the reply has a status.
  failed: (_: unknown, { status, changed }: Reply) =>
    changed
      ? undefined
      : toast(
          status
            ? 'Could not update the status for select unit(s)'
            : 'Something went wrong, please try again later',
        ),
};

/**
 * Set while the dialog is open. The units are fixed at its opening, so a reload behind it doesn't
 * alter what is being decided.
 */
interface Deciding {
  action: UnitDecision['action'];
  /** As the approver has seen them. */
  units: CourseUnit[];
}

/** The course for its approver, who approves units of it or asks for changes. */
export default function CoursePreviewAdmin() {
  const { courseId } = useParams<'CoursePreviewAdminScreen'>();
  const account = useAccount();
  const load = useLoad(getReviewedCourse(account, courseId));
  const units = load.value?.units ?? [];
  /** In the order of ticking. Who changes a unit takes its tick away. */
  const [ticks, setTicks] = useState<CourseUnit[]>([]);
  // Derived on each render instead of being stored: a ticked unit that no longer matches the
  // loaded ones drops out by itself, and no tick counts before the course has loaded.
  const ticked = ticks.filter((unit) => isUnchanged(unit, units));
  const [deciding, setDeciding] = useState<Deciding>();
  const comment = useKept(account, `courseDecision.${courseId}`, '');
  const [decided, setDecided] = useState(false);

  const { run } = useAction<UnitDecision, void>({
    // Action and unit ids together name the decision, such as 'approved,u1,u2', so approving the
    // same units and asking for changes to them are told apart.
    rowOf: ({ action, units }) => [action, ...units.map(({ unitId }) => unitId)].join(),
    // Compares against the units in the decision, not the latest loaded ones, since those are what
    // the approver judged.
    before: ({ units }) => refuseChanged(account, courseId, units),
    ask: (decision) => decideUnits(account, courseId, decision),
    accept: isDone,
    // An empty object is enough as a reply, because done reads nothing from it; undefined stands
    // for a decision that haveMoved did not confirm.
    arrived: async (decision) => ((await haveMoved(account, courseId, decision)) ? {} : undefined),
    earlier: () => setDeciding(undefined),
    changes: reviewActions,
    done: () => {
      setTicks([]);
      setDecided(true);
    },
    // Somebody else may have decided meanwhile.
    failed: ({ changed }, decision, problem) => {
      // The reload comes before the check on `changed`, so a refusal without named units refreshes
      // the course too and leaves the dialog open.
      if (problem === 'refused') void reload(...reviewActions);
      if (!changed) return;
      // Puts the comment back into the kept value before the dialog goes, so it is there again
      // when the approver decides anew.
      comment.change(decision.comment);
      setDeciding(undefined);
      const message = `Changed since you saw the course: ${changed}. Please look at it again before you decide.`;
      void confirm({ title: 'The course has changed', message, no: '' });
    },
    words,
  });

  // Uses the filtered ticks, so units changed since they were ticked neither open the dialog nor
  // get into it.
  const open = (action: UnitDecision['action']) =>
    ticked.length > 0
      ? setDeciding({ action, units: ticked })
      : show(toast('Please select a Unit before moving forward.'));
  return (
    <>
      <CourseReview
        courseId={courseId}
        load={load}
        renderName={(name, unit) => {
          // The ticks without this unit serve both ways. With A and B ticked, B's row gets [A]; 1
          // is less than 2, so B shows as ticked. Unticking stores [A], and ticking appends the
          // unit as now loaded.
          const others = ticked.filter(({ unitId }) => unitId !== unit.unitId);
          return (
            <Checkbox
              strong
              label={name}
              value={others.length < ticked.length}
              onChange={(on) => setTicks(on ? [...others, unit] : others)}
            />
          );
        }}
        footer={
          units.length > 0 && (
            <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.small }}>
              <View style={{ flexGrow: 1 }}>
                <Button
                  full
                  kind="tint"
                  label="Request for change"
                  onPress={() => open('requested-for-change')}
                />
              </View>
              <View style={{ flexGrow: 1 }}>
                <Button full label="Approve" onPress={() => open('approved')} />
              </View>
            </View>
          )
        }
      />
      {deciding && (
        <DecisionDialog
          open
          title={decisions[deciding.action]}
          message={`${deciding.units.length} / ${units.length} units`}
          label="Comment"
          placeholder="Comment here"
          maxLength={300}
          note="Max character limit 300."
          typed={comment.value}
          onTyped={comment.change}
          decisions={[
            {
              label: decisions[deciding.action],
              decide: (typed) => run({ ...deciding, comment: typed }),
            },
          ]}
          onClose={(rest) => {
            // Whatever text the dialog hands back on closing replaces the kept comment.
            comment.change(rest);
            setDeciding(undefined);
          }}
        />
      )}
      <ResultDialog
        open={decided}
        text="Status updated successfully"
        closeAfter={2000}
        onClose={() => setDecided(false)}
      />
    </>
  );
}
