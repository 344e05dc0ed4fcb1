import { EmptyState } from '@/components/EmptyState';

export default function ModulesScreen() {
  return <EmptyState text="This module is not available yet." />;
}
