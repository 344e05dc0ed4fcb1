import { EmptyState } from '@/components/EmptyState';

export default function ComingSoon() {
  return <EmptyState text="This module is not available yet." />;
}
