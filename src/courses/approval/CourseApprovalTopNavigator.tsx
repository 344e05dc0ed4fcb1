/*
 * Puts three lists of pending decisions in tabs; the two for collaboration share one component,
 * and the decider passed to it settles whether the sender's or the receiver's side is shown.
 */
import { Tabs } from '@/components';
import { CourseApproval } from './CourseApproval';
import { CollaborationList } from './collaboration/CollaborationList';

/** What waits for the user's decision: courses, and invitations to write one together. */
export default function CourseApprovalTopNavigator() {
  return (
    <Tabs
      tabs={[
        { name: 'CourseApproval', label: 'Course Approval', render: () => <CourseApproval /> },
        {
          name: 'CourseCollaboration',
          label: 'Sender Requests',
          render: () => <CollaborationList decider="senderAdmin" />,
        },
        {
          name: 'CourseCollaborationReceiver',
          label: 'Receiver Requests',
          render: () => <CollaborationList decider="receiverAdmin" />,
        },
      ]}
    />
  );
}
