import { EmptyState } from '@/components/EmptyState';

export default function ParentProfile() {
  return <EmptyState text="This module is not available yet." />;
}
