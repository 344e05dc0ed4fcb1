import { EmptyState } from '@/components';

export default function StudentLeaveApprovalList() {
  return <EmptyState text="This module is not available yet." />;
}
