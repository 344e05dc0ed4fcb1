/*
 * Shows a fixed notice; no profile data is loaded here.
 */
import { EmptyState } from '@/components/EmptyState';

export default function StudentProfile() {
  return <EmptyState text="This module is not available yet." />;
}
