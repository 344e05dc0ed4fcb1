import { EmptyState } from '@/components';

export default function TransferSessionNavigator() {
  return <EmptyState text="This module is not available yet." />;
}
