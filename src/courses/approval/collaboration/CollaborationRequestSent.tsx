import { useState } from 'react';
import { useLoad } from '@/api';
import { Card, EmptyState, Loaded, ResultDialog, Screen, Text, Timeline } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { markOf } from './deciders';
import { Fact } from './Fact';
import { InviteForm } from './InviteForm';
import { type CollaborationRequest, getSentRequests } from './requests';

/** Invites colleagues to write a course together, and shows what has become of the invitations. */
export default function CollaborationRequestSent() {
  const { courseId } = useParams<'CollaborationRequestSentScreen'>();
  const load = useLoad(getSentRequests(useAccount(), courseId));
  const [sent, setSent] = useState<{ count: number; message?: string }>({ count: 0 });
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <InviteForm
        // Each invitation begins with an empty form.
        key={sent.count}
        courseId={courseId}
        onSent={(message) => setSent({ count: sent.count + 1, message })}
      />
      <Loaded load={load} count={1}>
        {(requests) =>
          requests.length === 0 ? (
            <EmptyState icon="user-friends" text="No collaboration request generated yet." />
          ) : (
            requests.map((request) => <SentRequest key={request.id} request={request} />)
          )
        }
      </Loaded>
      <ResultDialog
        open={sent.message !== undefined}
        text={sent.message}
        closeAfter={2000}
        onClose={() => setSent({ count: sent.count })}
      />
    </Screen>
  );
}

const steps = [
  ['Requester admin approval', 'senderAdmin'],
  ['Collaborator approval', 'receiver'],
  ['Collaborator admin approval', 'receiverAdmin'],
] as const;

const commentOf = (comment: string) =>
  comment ? <Text>{comment}</Text> : <Text tone="quiet">No comment text have been added</Text>;

const SentRequest = ({ request }: { request: CollaborationRequest }) => (
  <Card>
    <Fact label="Instructor name" text={request.invited.name} note={request.invited.institute} />
    <Timeline
      entries={[
        {
          title: 'Requested date',
          note: request.sentAt,
          children: commentOf(request.senderComment),
        },
        ...steps.map(([title, decider]) => {
          const { status, at, comment } = request[decider];
          return {
            title,
            note: at,
            status: markOf(status, 'Approval pending'),
            children: !!status && commentOf(comment),
          };
        }),
      ]}
    />
  </Card>
);
