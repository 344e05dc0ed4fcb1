import { EmptyState } from '@/components/EmptyState';
import { useAccountLock } from '../accountLock';

export default function StudentHomeScreen() {
  useAccountLock();
  return <EmptyState text="This module is not available yet." />;
}
