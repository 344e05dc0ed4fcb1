/*
 * Shows the steps of one unit's approval as a timeline, with the course and the unit taken from
 * the route. Each step becomes an entry with a name, a time, a coloured status and, if one was
 * written, a comment. An action for which toneOf knows no colour is drawn in blue. An empty
 * history gets its own text in place of an empty card.
 */
import { useLoad } from '@/api';
import { capitalised, momentText, personName } from '@/basics';
import { Card, EmptyState, Loaded, Screen, Text, Timeline } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { toneOf } from '../UnitStatus';
import { getApprovalHistory } from '../unitHistory';

/** Every request for a unit's approval and every decision on it, with who took it and why. */
export default function ApprovalHistory() {
  const { courseId, unitId } = useParams<'ApprovalHistoryScreen'>();
  const load = useLoad(getApprovalHistory(useAccount(), courseId, unitId));
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load}>
        {(steps) =>
          steps.length === 0 ? (
            <EmptyState icon="history" text="History details for this unit is not available." />
          ) : (
            <Card>
              <Timeline
                entries={steps.map((step) => ({
                  title: personName(step.userFirstName, step.userLastName),
                  note: momentText(step.actionTimestamp),
                  status: { word: capitalised(step.action), tone: toneOf(step.action) ?? 'blue' },
                  children: !!step.comment && <Text>{step.comment}</Text>,
                }))}
              />
            </Card>
          )
        }
      </Loaded>
    </Screen>
  );
}
