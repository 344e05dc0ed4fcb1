import { Section, Text, Timeline } from '@/components';
import { approversOf } from '../approvals';
import { statusOf } from '../words';

/** Who decides, level by level, with what each has said. */
export function Approvers({
  request,
  byAdmin,
}: {
  request: Parameters<typeof approversOf>[0];
  byAdmin?: boolean;
}) {
  const approvers = approversOf(request);
  if (!byAdmin && approvers.length === 0) return null;
  return (
    <Section title="Approver Details">
      {byAdmin ? (
        <Text>Added By Admin</Text>
      ) : (
        <Timeline
          entries={approvers.map(({ name, status }) => ({
            title: name,
            status: status === 'yet to approve' ? { word: status, tone: 'amber' } : statusOf(status),
          }))}
        />
      )}
    </Section>
  );
}
