import { EmptyState } from '@/components/EmptyState';

export default function FacultyHomeScreen() {
  return <EmptyState text="This module is not available yet." />;
}
