import { EmptyState } from '@/components/EmptyState';

export default function FacultyProfile() {
  return <EmptyState text="This module is not available yet." />;
}
