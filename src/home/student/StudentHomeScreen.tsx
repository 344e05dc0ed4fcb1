import { EmptyState } from '@/components/EmptyState';

export default function StudentHomeScreen() {
  return <EmptyState text="This module is not available yet." />;
}
