import { EmptyState } from '@/components/EmptyState';

export default function ParentHomeScreen() {
  return <EmptyState text="This module is not available yet." />;
}
