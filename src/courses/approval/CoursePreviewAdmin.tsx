import { useState } from 'react';
import { View } from 'react-native';
import { isDone, noConnection, reload, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Button, Checkbox, DecisionDialog, ResultDialog, space } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseReview } from './CourseReview';
import { decideUnits, getReviewedCourse, haveMoved, reviewActions, type UnitDecision } from './requests';

const decisions = { approved: 'Approve', 'requested-for-change': 'Request for change' };

const words = {
  offline: noConnection.retryToast,
  failed: (_: unknown, { status }: { status?: string }) =>
    toast(
      status
        ? 'Could not update the status for select unit(s)'
        : 'Something went wrong, please try again later',
    ),
};

/** The course for its approver, who approves units of it or asks for changes. */
export default function CoursePreviewAdmin() {
  const { courseId } = useParams<'CoursePreviewAdminScreen'>();
  const account = useAccount();
  const load = useLoad(getReviewedCourse(account, courseId));
  const [ticked, setTicked] = useState<string[]>([]);
  const [deciding, setDeciding] = useState<UnitDecision['action']>();
  const [typed, setTyped] = useState('');
  const [decided, setDecided] = useState(false);
  const units = load.value?.units ?? [];
  const unitIds = ticked.filter((id) => units.some(({ unitId }) => unitId === id));

  const { run } = useAction<UnitDecision>({
    rowOf: (decision) => [decision.action, ...decision.unitIds].join(),
    ask: (decision) => decideUnits(account, courseId, decision),
    accept: isDone,
    arrived: async (decision) => ((await haveMoved(account, courseId, decision)) ? {} : undefined),
    changes: reviewActions,
    done: () => {
      setTicked([]);
      setDecided(true);
    },
    // Somebody else may have decided meanwhile.
    failed: (_reply, _decision, problem) => {
      if (problem === 'refused') void reload(...reviewActions);
    },
    words,
  });

  const open = (action: UnitDecision['action']) =>
    unitIds.length > 0 ? setDeciding(action) : show(toast('Please select a Unit before moving forward.'));
  return (
    <>
      <CourseReview
        courseId={courseId}
        load={load}
        renderName={(name, id) => (
          <Checkbox
            strong
            label={name}
            value={ticked.includes(id)}
            onChange={(on) => setTicked(on ? [...ticked, id] : ticked.filter((one) => one !== id))}
          />
        )}
        footer={
          units.length > 0 && (
            <View style={{ flexDirection: 'row', gap: space.small }}>
              <View style={{ flex: 1 }}>
                <Button
                  full
                  kind="tint"
                  label="Request for change"
                  onPress={() => open('requested-for-change')}
                />
              </View>
              <View style={{ flex: 1 }}>
                <Button full label="Approve" onPress={() => open('approved')} />
              </View>
            </View>
          )
        }
      />
      {deciding && (
        <DecisionDialog
          open
          title={decisions[deciding]}
          message={`${unitIds.length} / ${units.length} units`}
          label="Comment"
          placeholder="Comment here"
          maxLength={300}
          note="Max character limit 300."
          typed={typed}
          decisions={[
            {
              label: decisions[deciding],
              decide: (comment) => run({ action: deciding, unitIds, comment, shown: units }),
            },
          ]}
          onClose={(rest) => {
            setTyped(rest);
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
