import { EmptyState } from '@/components';

export default function ComingSoon() {
  return <EmptyState text="This module is not available yet." />;
}
